/*
 * Runs the real provider against a fake phone and a fake browser geolocation. A test describes the
 * phone in `device` and `phoneSetup`, mounts with `renderProvider`, then moves time, visibility or
 * a pending fix along and reads the newest value through `get`. `device` is read at the moment of
 * each request, so changing it midway acts like a change on the phone. Timers are fake, so
 * promises settle only inside the helpers that advance them or within an async `act`.
 */
import { act, render, renderHook, screen } from '@testing-library/react';
import { StrictMode } from 'react';
import '@/i18n/set-up';
import { switchApplication, nativeCalls } from '@packages/platform/testing';
import { type DeviceLocation, LocationProvider, useLocation } from './device-location';
import { showLocationPermissionDialog } from './location-permission-dialog';

/**
 * `ageMs` is counted back from the moment the fix is delivered; without it the fix is brand new.
 */
type Fix = { latitude: number; longitude: number; accuracy: number; ageMs?: number };

const MINUTE_MS = 60_000;
const london = { latitude: 51.507351, longitude: -0.12776, accuracy: 20 };
/**
 * Differs from `london` in the fifth decimal only. Both latitudes round to 51.5074, so the two
 * count as the same place.
 */
const nearby = { ...london, latitude: 51.50739 };
const paris = { latitude: 48.8566, longitude: 2.3522, accuracy: 20 };

/** The fake device. A "slow" fix stays pending until the test calls `sendPosition`. */
let device: { permission: PermissionState; known?: Fix; current?: Fix | 'slow' };
/**
 * Answers the latest geolocation request. Each new request overwrites it, so a test that needs an
 * earlier one must keep a copy.
 */
let sendPosition: (fix: Fix) => void;
const query = vi.fn(async () => ({ state: device.permission }));

const toPosition = ({ ageMs = 0, ...coords }: Fix) =>
  ({ coords, timestamp: Date.now() - ageMs }) as unknown as GeolocationPosition;

function getCurrentPosition(
  succeed: PositionCallback,
  fail: PositionErrorCallback,
  { timeout, maximumAge = Infinity }: PositionOptions = {},
) {
  sendPosition = (fix) => succeed(toPosition(fix));
  // A zero timeout asks for the cached position, so it is answered from `known`; other requests
  // get `current`.
  const fix = timeout === 0 ? device.known : device.current;
  if (fix === 'slow') return;
  // A fix older than `maximumAge` fails just like a missing one.
  if (fix && (fix.ageMs ?? 0) <= maximumAge) sendPosition(fix);
  else fail({ message: 'no position' } as GeolocationPositionError);
}

// These properties are fixed once for the whole file, so tests vary `device` and `query` instead
// of replacing them.
Object.defineProperties(navigator, {
  permissions: { value: { query } },
  geolocation: { value: { getCurrentPosition } },
});

async function renderProvider() {
  let location!: DeviceLocation;
  function Reader() {
    // Each render overwrites the variable, so `get` returns what a consumer saw last.
    location = useLocation();
    return null;
  }
  const view = render(
    <StrictMode>
      <LocationProvider>
        <Reader />
      </LocationProvider>
    </StrictMode>,
  );
  // Copied before pending promises settle, to show the very first state.
  const atMount = { ...location };
  await act(async () => vi.advanceTimersByTimeAsync(0));
  return { atMount, get: () => location, unmount: view.unmount };
}

const show = (state: 'hidden' | 'visible') =>
  act(async () => {
    // The provider refreshes only on the way from hidden to visible, so a test that wants a
    // refresh calls this twice.
    switchApplication(state);
    await vi.advanceTimersByTimeAsync(0);
  });

const wait = (ms: number) => act(async () => vi.advanceTimersByTimeAsync(ms));
const reportedStages = () => nativeCalls('logHandledError').map(({ attributes }) => attributes.stage);

beforeEach(() => {
  vi.useFakeTimers();
  device = { permission: 'granted', known: london, current: nearby };
  // The previous test may have left the application hidden.
  switchApplication('visible');
  window.phoneSetup = {};
  window.phone!.log.length = 0;
});
afterEach(() => vi.useRealTimers());

it('starts with the last known position and goes on to a fresh one', async () => {
  // With the fresh fix held back, what shows up first can only be the cached one.
  device.current = 'slow';
  const { atMount, get } = await renderProvider();
  expect(atMount).toMatchObject({
    location: null,
    isLoading: true,
    hasCurrentLocation: true,
    currentLocationAccess: 'unknown',
  });
  expect(get()).toMatchObject({
    location: { coords: { latitude: 51.5074, longitude: -0.1278 } },
    isLoading: false,
    currentLocationAccess: 'whenInUse',
    locationAccuracy: 'precise',
  });

  // The fresh position counts even where it is the same place: it is newer and more accurate.
  await act(async () => sendPosition({ ...nearby, accuracy: 5 }));
  expect(get().location?.coords.accuracy).toBe(5);
});

it('rounds to one decimal under an approximate grant', async () => {
  window.phoneSetup = { location: { accuracy: 'coarse', isBackgroundGranted: true } };
  // There is no `current`, so the fresh request fails. The cached fix stays without an error, and
  // 51.507351 becomes 51.5.
  device = { permission: 'granted', known: { ...london, accuracy: 9000 } };
  const { get } = await renderProvider();
  expect(get()).toMatchObject({
    location: { coords: { latitude: 51.5, longitude: -0.1 } },
    currentLocationAccess: 'always',
    locationAccuracy: 'approximate',
  });
});

it('takes an old position when no fresh one comes within ten seconds', async () => {
  device = { permission: 'granted', known: { ...paris, ageMs: 31 * MINUTE_MS }, current: 'slow' };
  const { get } = await renderProvider();
  // Kept now, because the fallback to the cached position makes a new request and overwrites
  // `sendPosition`.
  const sendLate = sendPosition;
  await wait(9_999);
  expect(get()).toMatchObject({ location: null, isLoading: true, hasCurrentLocation: true });

  await wait(1);
  expect(get()).toMatchObject({ location: { coords: { latitude: 48.8566 } }, isLoading: false });
  // The fresh fix arrives after the limit and must not replace the fallback.
  await act(async () => sendLate(london));
  expect(get().location?.coords.latitude).toBe(48.8566);
});

// An undetermined permission has no error message: the user has not been asked yet, so nothing has
// failed.
it.each([
  ['the device has no position', { permission: 'granted' }, 'Error fetching location', 'whenInUse'],
  ['access is denied', { permission: 'denied' }, 'Permission to access location was denied', 'denied'],
  ['the permission is undetermined', { permission: 'prompt' }, null, 'undetermined'],
] as const)('has no position when %s', async (_, deviceState, errorMsg, currentLocationAccess) => {
  device = deviceState;
  const { get } = await renderProvider();
  expect(get()).toMatchObject({
    location: null,
    isLoading: false,
    errorMsg,
    currentLocationAccess,
    permissionDenied: currentLocationAccess === 'denied',
    hasCurrentLocation: false,
  });
});

it('reports a permission that cannot be read, and recovers on the return to the foreground', async () => {
  // Two rejections, one for each of the starts under StrictMode.
  query.mockRejectedValueOnce(new Error('service died')).mockRejectedValueOnce(new Error('service died'));
  const { get } = await renderProvider();
  expect(get()).toMatchObject({ errorMsg: 'Error fetching location', currentLocationAccess: 'undetermined' });
  expect(reportedStages()).toContain('permission_check');

  await show('hidden');
  expect(get().location).toBeNull();
  await show('visible');
  expect(get()).toMatchObject({ errorMsg: null, location: { coords: { latitude: 51.5074 } } });
});

it('keeps the position object at the same place, and replaces it after a move', async () => {
  const { get, unmount } = await renderProvider();
  const held = get().location;
  // The first round has a cached fix only, the second a fresh one only. Either way a fix at the
  // same place must keep the object, which `toBe` checks by identity.
  for (const deviceState of [{ known: nearby, current: 'slow' }, { current: nearby }] as const) {
    device = { permission: 'granted', ...deviceState };
    await show('hidden');
    await show('visible');
    expect(get().location).toBe(held);
  }

  device.current = paris;
  // Already visible, so this is no return from the background and the move goes unnoticed until
  // the next one.
  await show('visible');
  expect(get().location).toBe(held);
  await show('hidden');
  await show('visible');
  expect(get().location?.coords.latitude).toBe(48.8566);

  unmount();
  // Forgets the calls made while mounted, so that a listener surviving the unmount would show.
  query.mockClear();
  await show('hidden');
  await show('visible');
  expect(query).not.toHaveBeenCalled();
});

it('clears the position when access is revoked, and drops a fix in flight', async () => {
  device.current = 'slow';
  const { get } = await renderProvider();
  expect(get().location).not.toBeNull();

  device.permission = 'denied';
  await show('hidden');
  await show('visible');
  const denied = { location: null, errorMsg: 'Permission to access location was denied' };
  expect(get()).toMatchObject(denied);
  // Answers a request made while access was still granted; its result must not bring a position
  // back.
  await act(async () => sendPosition(paris));
  expect(get()).toMatchObject(denied);
});

it('requests access and then a fix, even while location services are off', async () => {
  // A request by the user may ask to switch location on, so it skips the check for enabled
  // services.
  window.phoneSetup = { location: { areServicesEnabled: false } };
  device = { permission: 'prompt', current: 'slow' };
  const { get } = await renderProvider();

  let result: unknown;
  await act(
    async () =>
      void get()
        .requestPermission()
        .then((value) => (result = value)),
  );
  expect(get().isLoading).toBe(true);
  // Changed before the pending request is answered, so the steps after it see granted access and
  // get a fix at once.
  device = { permission: 'granted', current: paris };
  await act(async () => sendPosition(paris));

  expect(result).toEqual({ status: 'granted', granted: true, canAskAgain: true, openedSettings: false });
  expect(get()).toMatchObject({ isLoading: false, location: { coords: { latitude: 48.8566 } } });
});

it('prompts once for two presses, and again after the outcome', async () => {
  device = { permission: 'prompt', current: 'slow' };
  const { get } = await renderProvider();
  const request = () => get().requestPermission();
  const prompts = () => nativeCalls('requestForegroundPermission').length;

  let outcomes: unknown;
  // Both presses come before the first outcome, so they share one request and one result.
  await act(async () => void Promise.all([request(), request()]).then((results) => (outcomes = results)));
  expect(prompts()).toBe(1);
  device = { permission: 'prompt' };
  await act(async () => sendPosition(paris));
  const dismissed = { status: 'undetermined', granted: false, canAskAgain: true, openedSettings: false };
  expect(outcomes).toEqual([dismissed, dismissed]);

  // The earlier request has settled, so this press starts a new one.
  await act(request);
  expect(prompts()).toBe(2);
});

it('ends the loading of a permission request with the last known position', async () => {
  device = { permission: 'prompt' };
  const { get } = await renderProvider();
  // The fresh fix never comes, so only the cached one can end the loading.
  device = { permission: 'granted', known: london, current: 'slow' };
  await act(async () => void get().requestPermission());
  expect(get()).toMatchObject({ isLoading: false, location: { coords: { latitude: 51.5074 } } });
});

it('opens the settings when the system prompt is no longer available', async () => {
  device = { permission: 'denied' };
  window.phoneSetup = { faults: { 'system.openAppSettings': { error: 'no settings' } } };
  const { get } = await renderProvider();
  // Drops the calls made while mounting, so the log can be compared as a whole.
  window.phone!.log.length = 0;

  const result = await act(() => get().requestPermission());
  // `openedSettings` is true although opening fails: the request does not wait for the settings,
  // and that failure is not logged either.
  expect(result).toEqual({ status: 'denied', granted: false, canAskAgain: false, openedSettings: true });
  expect(window.phone!.log).toEqual([{ service: 'system', call: 'openAppSettings' }]);
  expect(get()).toMatchObject({ canAskAgain: false, permissionDenied: true, isLoading: false });
});

it('leads from the dialog to the settings, and reports when they do not open', async () => {
  window.phoneSetup = { faults: { 'system.openAppSettings': { error: 'no settings' } } };
  showLocationPermissionDialog();
  expect(screen.getByRole('heading').textContent).toBe('Turn on location');
  await act(async () => screen.getByText('Open settings').click());
  expect(reportedStages()).toEqual(['open_settings']);
});

it('throws outside its provider', () => {
  // React also logs an error thrown in render, which would clutter the output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => renderHook(useLocation)).toThrow('useLocation must be used within a LocationProvider');
});
