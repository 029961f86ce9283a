import type { LocationPermissionRequestResult } from '@/core/location';
import { useLaunchLocationPrompt } from './launch-location-prompt';
import { place, renderFor } from './testing';

const router = vi.hoisted(() => ({ replace: vi.fn<(route: unknown) => void>(), isFocused: true }));
vi.mock('expo-router', () => {
  const hooks = { useRouter: () => router, useIsFocused: () => router.isFocused };
  return { default: hooks, ...hooks };
});

const refused = { granted: false, openedSettings: false } as LocationPermissionRequestResult;
const requestPermission = vi.fn<() => Promise<LocationPermissionRequestResult>>();

function Prompt() {
  useLaunchLocationPrompt();
  return null;
}

const somewhere = { coords: { latitude: 1, longitude: 2 }, timestamp: 0 } as never;
const later = { isComplete: true };
const onePlace = { savedLocations: [place(7)] };

const start = ({ location, onboarding, ...user }: Parameters<typeof renderFor>[0] = {}) =>
  renderFor(
    {
      ...user,
      onboarding: { ...later, ...onboarding },
      location: { requestPermission: () => requestPermission(), ...location },
    },
    <Prompt />,
  );

beforeEach(() => {
  router.replace.mockClear();
  requestPermission.mockReset().mockResolvedValue(refused);
});

it.each<[string, Parameters<typeof renderFor>[0], boolean]>([
  ['nothing is decided', {}, true],
  ['there is a saved place', { places: onePlace }, true],
  ['the first run is not over', { onboarding: { isComplete: false } }, false],
  ['a place was picked instead, earlier', { onboarding: { suppressLaunchLocationPrompt: true } }, false],
  [
    'a place was picked instead, just now',
    { places: onePlace, onboarding: { completedInSession: true, completedSource: 'default' } },
    false,
  ],
  [
    'an existing user has just been asked',
    { onboarding: { completedInSession: true, completedSource: 'existing-bad-location' } },
    false,
  ],
  ['the user has refused', { location: { currentLocationAccess: 'denied' } }, false],
  ['the system no longer asks', { location: { canAskAgain: false } }, false],
  ['there is a location', { location: { location: somewhere } }, false],
  ['the location is on its way', { location: { isLoading: true } }, false],
  ['the saved places are not known', { places: { isHydrated: false } }, false],
])('when %s: asks %3$s', async (_, user, isAsked) => {
  await start(user);
  expect(requestPermission).toHaveBeenCalledTimes(isAsked ? 1 : 0);
});

it('leads to the search for want of any place, and asks only once', async () => {
  const { setLocation } = await start();
  await setLocation({ isLoading: true });
  await setLocation({ isLoading: false });
  expect(requestPermission).toHaveBeenCalledOnce();
  expect(router.replace.mock.calls).toEqual([[{ pathname: '/places', params: { mode: 'search' } }]]);
});

it('leads there after a failure too, but not from the settings or past a saved place', async () => {
  requestPermission.mockRejectedValueOnce(new Error('no service'));
  await start();
  expect(router.replace).toHaveBeenCalledTimes(1);

  requestPermission.mockResolvedValueOnce({ ...refused, openedSettings: true });
  await start();
  await start({ places: onePlace });
  expect(router.replace).toHaveBeenCalledTimes(1);
});

it('waits until the forecast is in front, and forgets an answer that comes too late', async () => {
  router.isFocused = false;
  const { setLocation, unmount } = await start();
  expect(requestPermission).not.toHaveBeenCalled();

  const request = Promise.withResolvers<LocationPermissionRequestResult>();
  requestPermission.mockReturnValue(request.promise);
  router.isFocused = true;
  await setLocation({ canAskAgain: false });
  await setLocation({ canAskAgain: true });
  expect(requestPermission).toHaveBeenCalledOnce();
  unmount();
  request.resolve(refused);
  await request.promise;
  expect(router.replace).not.toHaveBeenCalled();
});
