import { ApolloProvider } from '@apollo/client/react';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { router } from 'expo-router';
import { ModuleImpressionProvider } from '@/analytics';
import { type DeviceLocation, LocationContext } from '@/core/location';
import { OutageContext, type OutageState } from '@/core/outage';
import { createStore } from '@/core/store';
import { stubLayout } from '@/core/testing';
import { respondFrom, createTestClient } from '@/graphql/testing';
import { RadarTimeProvider } from '@/radar/radar-clock';
import '@/i18n/set-up';
import { ZAnalytics } from '@packages/analytics';
import { LorixGestureProvider } from '@packages/design-system';
import { RadarSnapshot } from './radar-snapshot';

const NOW = Date.UTC(2026, 3, 14, 12, 2);
const T = NOW / 1000 - 120;

const radar = (...frames: ({ timestamp: string; urlTemplate: string } | null)[]) =>
  respondFrom({ zarvoWeatherMap: { radarTiles: { coverage: { referenceTime: String(T) }, frames } } });
const frame = (time: number) => ({ timestamp: String(time), urlTemplate: `/radar/${time}/{z}/{x}/{y}.png` });
const allFrames = radar(frame(T - 300), frame(T), null, frame(T + 600));

const berlin = { latitude: 52.52, longitude: 13.405 };
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

type Options = Parameters<typeof RadarSnapshot>[0] & { device?: typeof berlin };

async function openCard({ device, ...props }: Options) {
  // Far below the window.
  let top = 5000;
  stubLayout(() => new DOMRect(0, top, 360, 270));
  const service = createTestClient(allFrames);
  const fetch = vi.fn<(address: string) => Promise<Response>>(async () => Response.json({ features: [] }));
  vi.stubGlobal('fetch', fetch);
  const location = createStore({ location: device ? { coords: device } : null } as DeviceLocation);
  const tree = (armed: boolean, outage: OutageState = 'none') => (
    <ApolloProvider client={service.client}>
      <OutageContext value={outage}>
        <LocationContext value={location}>
          <RadarTimeProvider>
            <LorixGestureProvider>
              <ModuleImpressionProvider armed={armed} isActivePage>
                <RadarSnapshot {...props} />
              </ModuleImpressionProvider>
            </LorixGestureProvider>
          </RadarTimeProvider>
        </LocationContext>
      </OutageContext>
    </ApolloProvider>
  );
  const view = render(tree(true));
  await wait(200);
  return {
    ...service,
    fetch,
    scrollTo: async (newTop: number) => {
      top = newTop;
      await wait(300);
    },
    setArmed: (armed: boolean) => view.rerender(tree(armed)),
    setOutage: (outage: OutageState) => view.rerender(tree(true, outage)),
    image: (url: string) => view.container.querySelector(`img[src*="${url}"]`),
    imageUrls: () => [...view.container.querySelectorAll('img')].map((image) => image.getAttribute('src')!),
  };
}

const texts = () => screen.queryAllByText(/location/).map((element) => element.textContent);

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
});
afterEach(() => {
  cleanup();
  // Flushes Reanimated's pending frame. Left on the fake clock, it would block all later ones.
  vi.advanceTimersByTime(20);
  vi.useRealTimers();
});

describe('the radar card', () => {
  it('requests nothing until it comes near the viewport', async () => {
    const { requests, scrollTo, imageUrls } = await openCard({ coordinates: berlin });
    await scrollTo(window.innerHeight * 1.25 + 1);
    expect(requests).toEqual([]);
    expect(imageUrls()).toEqual([]);

    await scrollTo(window.innerHeight * 1.25 - 1);
    expect(requests.map(({ body }) => body.variables)).toEqual([
      expect.objectContaining({ zoom: 7, timestampFrom: T - 4800, timestampTo: T + 4200 }),
    ]);
    const [basemap, ...tiles] = imageUrls();
    expect(basemap).toContain('/static/13.4,52.5,7/360x270@2x');
    expect(tiles).toHaveLength(4);
    expect(tiles[0]).toBe(`/radar/${T}/7/68/41.png`);
  });

  it('keeps its frame and does not refetch while off screen', async () => {
    const { requests, scrollTo, setArmed, respondWith, imageUrls } = await openCard({ coordinates: berlin });
    await scrollTo(100);
    await scrollTo(5000);
    await wait(10 * 60_000);
    setArmed(false);
    await scrollTo(100);
    expect(requests).toHaveLength(1);
    expect(imageUrls()).toHaveLength(5);

    respondWith(() => new Response(null, { status: 500 }));
    setArmed(true);
    await wait(300);
    expect(requests.map(({ body }) => body.variables.timestampTo)).toEqual([T + 4200, T + 4800]);
    // What was the forecast for ten minutes ahead is now the weather.
    expect(imageUrls()).toContain(`/radar/${T + 600}/7/68/41.png`);
  });

  it('retries a failed base map, and at once when an outage ends', async () => {
    const { scrollTo, setOutage, image } = await openCard({ coordinates: berlin });
    const basemap = () => image('/static/');
    await scrollTo(100);
    fireEvent.error(basemap()!);
    expect(basemap()).toBeNull();
    await wait(15_000);
    fireEvent.error(basemap()!);
    setOutage('no-internet');
    expect(basemap()).toBeNull();
    setOutage('none');
    const loaded = basemap()!;
    fireEvent.load(loaded);
    await wait(10 * 60_000);
    expect(basemap()).toBe(loaded);
  });

  it('retries a failed tile, but not out of view, and never shows an older frame in its place', async () => {
    const { respondWith, scrollTo, imageUrls, image } = await openCard({ coordinates: berlin });
    const tile = (time: number) => `/radar/${time}/7/68/41.png`;
    await scrollTo(100);
    fireEvent.load(image(tile(T))!);
    respondWith(() => new Response(null, { status: 500 }));
    await wait(10 * 60_000);
    // The frame that was shown stays until the next one has loaded.
    expect(imageUrls()).toEqual(expect.arrayContaining([tile(T), tile(T + 600)]));
    fireEvent.error(image(tile(T + 600))!);
    await wait(15_000);
    expect(imageUrls()).not.toContain(tile(T));
    fireEvent.error(image(tile(T + 600))!);
    await wait(29_000);
    expect(image(tile(T + 600))).toBeNull();
    await scrollTo(5000);
    await wait(60_000);
    expect(image(tile(T + 600))).toBeNull();

    await scrollTo(100);
    const loaded = image(tile(T + 600))!;
    fireEvent.load(loaded);
    await wait(60_000);
    expect(image(tile(T + 600))).toBe(loaded);
  });

  it('wraps tiles around the 180th meridian', async () => {
    const { scrollTo, imageUrls } = await openCard({ coordinates: { latitude: 0, longitude: 179.9 } });
    await scrollTo(100);
    expect(imageUrls().slice(1)).toEqual(
      ['127/63', '127/64', '0/63', '0/64'].map((tile) => `/radar/${T}/7/${tile}.png`),
    );
  });

  it('geocodes a place with coarse coordinates once it is near, and opens the radar there', async () => {
    const found = { features: [{ center: [13.0891, 51.9922] }] };
    const { fetch, scrollTo, imageUrls } = await openCard({
      coordinates: { latitude: 52, longitude: 13 },
      geocodeQuery: 'Jüterbog',
    });
    expect(fetch).not.toHaveBeenCalled();
    fetch.mockResolvedValue(Response.json(found));
    await scrollTo(100);
    expect(imageUrls()).toContainEqual(expect.stringContaining('/static/13.1,52,7/'));

    const push = vi.spyOn(router, 'push').mockReturnValue();
    const logEvent = vi.fn<(event: { params: object }) => void>();
    ZAnalytics.setLogger({ logEvent });
    fireEvent.click(screen.getByRole('button'));
    expect(logEvent.mock.calls[0]![0].params).toMatchObject({
      zEventDescription: 'fullscreen_tap',
      zLinkElementType: 'fullscreen',
    });
    expect(push).toHaveBeenCalledExactlyOnceWith({
      pathname: '/radar',
      params: { latitude: '51.9922', longitude: '13.0891', showUserLocation: 'false' },
    });
  });

  it('shows the coarse coordinates while geocoding fails, and a message for a place without any', async () => {
    const noConnection = new TypeError('Network request failed');
    const place = { coordinates: { latitude: 54, longitude: 12 }, geocodeQuery: 'Rostock' };
    const coarse = await openCard(place);
    coarse.fetch.mockRejectedValue(noConnection);
    await coarse.scrollTo(100);
    expect(coarse.imageUrls()).toContainEqual(expect.stringContaining('/static/12,54,7/'));
    coarse.fetch.mockResolvedValue(Response.json({ features: [{ center: [12.1, 54.1] }] }));
    await wait(15_000);
    expect(coarse.imageUrls()).toContainEqual(expect.stringContaining('/static/12.1,54.1,7/'));
    cleanup();

    const unknown = await openCard({ geocodeQuery: 'Wismar', device: berlin });
    unknown.fetch.mockRejectedValue(noConnection);
    await unknown.scrollTo(100);
    expect(texts()).toEqual(["Couldn't find this location."]);
  });

  it.each([
    ['without a place', {}, ['We need your location to show you weather results.']],
    [
      'for a name that the geocoder does not find',
      { coordinates: { latitude: 71, longitude: -157 }, geocodeQuery: 'Nowhere' },
      ["Couldn't find this location."],
    ],
  ])('shows a message %s', async (_, props, message) => {
    const { scrollTo } = await openCard(props);
    await scrollTo(100);
    expect(texts()).toEqual(message);
    expect(screen.queryByRole('button')).toBeNull();
  });

  it.each([
    ['inside the viewport', berlin, true],
    ['outside the viewport', { latitude: 48, longitude: 13.4 }, false],
  ])('the user dot for a position %s', async (_, device, isMarked) => {
    const { scrollTo } = await openCard({ coordinates: berlin, device, showUserLocation: true });
    await scrollTo(100);
    expect(screen.queryByTestId('radar-user-dot') !== null).toBe(isMarked);
  });
});
