/*
 * Runs the whole radar screen against a test GraphQL client, a fake clock and a fake map. The fake
 * map draws nothing but records its props, so tests read the camera, the layers and the gesture
 * setting from its last render, and play the native side by calling its callbacks. `open` must
 * come first in each test, as it renders the screen and brings it past loading.
 */
import { ApolloProvider } from '@apollo/client/react';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { useImperativeHandle } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { logTap, useScreenView } from '@/analytics';
import { type Coordinates, type DeviceLocation, LocationContext } from '@/core/location';
import { createStore } from '@/core/store';
import { createTestClient } from '@/graphql/testing';
import '@/i18n/set-up';
import type { MapSteadyEvent } from '@packages/platform/map-types';
import type { MapViewProps } from '@packages/platform/map-view';
import { RadarTimeProvider } from '../radar-clock';
import type { RadarParams } from './radar-params';
import { RadarScreen } from './radar-screen';
import { NOW, radarResponse, wait } from './testing';

/**
 * `vi.mock` factories are hoisted above the imports, so the mocks they use must be hoisted too.
 */
const fake = vi.hoisted(() => ({
  onRender: vi.fn<(props: MapViewProps) => void>(),
  getZoom: vi.fn<() => Promise<number | undefined>>(),
}));
vi.mock('@packages/platform/map-view', () => ({
  MapView: function FakeMapView(props: MapViewProps) {
    // The map view asks this handle for the zoom after each steady event, so a test sets the zoom
    // through `fake.getZoom`.
    useImperativeHandle(props.ref, () => ({ getZoom: fake.getZoom }));
    fake.onRender(props);
    return null;
  },
}));
// Only the two functions under observation are replaced; the rest of the module stays real.
vi.mock('@/analytics', async (original) => ({
  ...(await original<object>()),
  logTap: vi.fn(),
  useScreenView: vi.fn(),
}));
vi.mock('@/core/features', () => ({ useAdsEnabled: () => false }));
vi.mock('@/core/use-close-screen', () => ({ useCloseScreen: () => () => {} }));

const seattle = { latitude: 47.61, longitude: -122.33 };
const tacoma = { latitude: 47.25, longitude: -122.44 };

/**
 * Throws if the map has never rendered.
 */
const map = () => fake.onRender.mock.lastCall![0];
const visibleCount = () => map().rasters.filter(({ visible }) => visible).length;
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const stepBack = () => fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowLeft' });

type Options = Partial<RadarParams> & { device?: Coordinates; respond?: ReturnType<typeof radarResponse> };

/**
 * By default the route points to Seattle and the device has no position. `params` is spread last,
 * so a test can override the route, even with null.
 */
async function open({ device, respond = radarResponse(), ...params }: Options = {}) {
  const location = createStore({ location: device ? { coords: device } : null } as DeviceLocation);
  render(
    <ApolloProvider client={createTestClient(respond).client}>
      <SafeAreaInsetsContext value={{ top: 24, bottom: 0, left: 0, right: 0 }}>
        <LocationContext value={location}>
          <RadarTimeProvider>
            <RadarScreen routeCoordinates={seattle} showUserLocation={false} {...params} />
          </RadarTimeProvider>
        </LocationContext>
      </SafeAreaInsetsContext>
    </ApolloProvider>,
  );
  await wait(100);
  // Reports the tiles as loaded. Without coordinates the map never renders, hence the optional
  // call.
  act(() => fake.onRender.mock.lastCall?.[0].onIdle());
}

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  vi.clearAllMocks();
});
// Unmounting first clears the clock's interval, so it does not fire among the pending timers.
// These must run before the real timers return.
afterEach(() => {
  cleanup();
  vi.runOnlyPendingTimers();
  vi.useRealTimers();
});

it('flies back to a chosen place at every press, wherever the device is', async () => {
  await open({ device: tacoma });
  expect(useScreenView).toHaveBeenLastCalledWith(
    expect.objectContaining({
      key: 'false',
      params: { zLocationStatus: 'user_selected', zAuthState: 'declared' },
    }),
  );
  stepBack();
  // Scrubbing makes every frame load: 13 slots, which is six steps of ten minutes to either side
  // of now.
  expect(visibleCount()).toBe(13);

  press('Back to map location');
  press('Back to map location');
  expect(map()).toMatchObject({
    camera: { ...seattle, flightKey: 2 },
    showsPuck: false,
    gesturesEnabled: true,
  });
  // Flying back limits loading to the selected frame and its two neighbours again, but keeps the
  // selection at ten minutes ago.
  expect(visibleCount()).toBe(3);
  expect(screen.getByText('10 min ago')).toBeTruthy();
  expect(logTap).not.toHaveBeenCalled();
});

it('starts at the route’s coordinates, and warms up again when it locates the device', async () => {
  await open({ device: tacoma, showUserLocation: true });
  expect(map()).toMatchObject({
    camera: { ...seattle, flightKey: 0 },
    showsPuck: true,
    puckPosition: tacoma,
  });
  stepBack();

  press('Back to current location');
  // The new centre needs new tiles, so gestures and the scrubber are withdrawn until the screen
  // has warmed up again.
  expect(map()).toMatchObject({ camera: { ...tacoma, flightKey: 1 }, gesturesEnabled: false });
  expect(screen.queryByRole('slider')).toBeNull();
  await wait(100);
  expect(screen.getByText('Radar now')).toBeTruthy();
});

it('falls back to the device without coordinates in the route', async () => {
  await open({ routeCoordinates: null, device: tacoma });
  expect(map().camera).toMatchObject(tacoma);
});

it('has no map and keeps loading without any coordinates', async () => {
  await open({ routeCoordinates: null });
  press('Back to map location');
  await wait(10_000);
  // The map view returns null without a centre, so even ten seconds later nothing has reported
  // tiles as ready.
  expect(fake.onRender).not.toHaveBeenCalled();
  expect(screen.getByLabelText('Loading radar frames')).toBeTruthy();
});

it('hides the scrubber when there is only one frame', async () => {
  await open({ respond: radarResponse(0, 0) });
  expect(map().rasters).toMatchObject([{ visible: true }]);
  expect(screen.queryByText('Radar now')).toBeNull();
});

// The order of the calls matters, because each successful reading becomes the zoom that the next
// one is compared with. It starts at 6, and a change of up to 0.01 does not count as a zoom.
it('logs a drag or a zoom, by comparison with the last known zoom', async () => {
  await open();
  async function tapsAfter(zoom: number | Error, lastGestureType: string, reason = 'steady') {
    vi.mocked(logTap).mockClear();
    fake.getZoom.mockImplementation(() =>
      zoom instanceof Error ? Promise.reject(zoom) : Promise.resolve(zoom),
    );
    // The handler awaits the zoom but returns nothing to wait for, so the async `act` lets it
    // finish before the taps are read.
    await act(async () => map().onSteady({ reason, lastGestureType } as MapSteadyEvent));
    return vi.mocked(logTap).mock.calls.map(([tap]) => tap.eventDescription);
  }
  expect(await tapsAfter(6.005, 'pan')).toEqual(['drag_tap']);
  expect(await tapsAfter(6, 'pinch')).toEqual([]);
  expect(await tapsAfter(7.3, 'pinch', 'timeout')).toEqual([]);
  expect(await tapsAfter(new Error('no map'), 'pan')).toEqual([]);
  // The timeout and the failed reading left the last known zoom at 6, so 7.3 is a zoom even though
  // the gesture was a pan. The repeat at 7.3 is then only a drag.
  expect(await tapsAfter(7.3, 'pan')).toEqual(['zoom_tap']);
  expect(await tapsAfter(7.3, 'pan')).toEqual(['drag_tap']);
  press('Back to map location');
  // The flight back reset the last known zoom from 7.3 to 6. Otherwise this drag would be logged
  // as a zoom.
  expect(await tapsAfter(6, 'pan')).toEqual(['drag_tap']);
});
