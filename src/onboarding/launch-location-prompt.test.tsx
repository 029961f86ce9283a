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

const fix = { coords: { latitude: 1, longitude: 2 }, timestamp: 0 } as never;
const onboarded = { isComplete: true };
const onePlace = { savedLocations: [place(7)] };

const start = ({ location, onboarding, ...user }: Parameters<typeof renderFor>[0] = {}) =>
  renderFor(
    {
      ...user,
      onboarding: { ...onboarded, ...onboarding },
      location: { requestPermission: () => requestPermission(), ...location },
    },
    <Prompt />,
  );

beforeEach(() => {
  router.replace.mockClear();
  requestPermission.mockReset().mockResolvedValue(refused);
});

it.each<[string, Parameters<typeof renderFor>[0], boolean]>([
  ['the permission is undecided', {}, true],
  ['there is a saved place', { places: onePlace }, true],
  ['onboarding is incomplete', { onboarding: { isComplete: false } }, false],
  [
    'onboarding ended with a city on an earlier launch',
    { onboarding: { suppressLaunchLocationPrompt: true } },
    false,
  ],
  [
    'onboarding has just ended with a city',
    { places: onePlace, onboarding: { completedInSession: true, completedSource: 'default' } },
    false,
  ],
  [
    'an existing user has just completed onboarding',
    { onboarding: { completedInSession: true, completedSource: 'existing-bad-location' } },
    false,
  ],
  ['access is denied', { location: { currentLocationAccess: 'denied' } }, false],
  ['the system no longer prompts', { location: { canAskAgain: false } }, false],
  ['there is a fix', { location: { location: fix } }, false],
  ['the location is loading', { location: { isLoading: true } }, false],
  ['the saved places have not hydrated', { places: { isHydrated: false } }, false],
])('when %s: prompts %3$s', async (_, user, isPrompted) => {
  await start(user);
  expect(requestPermission).toHaveBeenCalledTimes(isPrompted ? 1 : 0);
});

it('opens the search after a refusal when no place is saved, and prompts only once', async () => {
  const { setLocation } = await start();
  await setLocation({ isLoading: true });
  await setLocation({ isLoading: false });
  expect(requestPermission).toHaveBeenCalledOnce();
  expect(router.replace.mock.calls).toEqual([[{ pathname: '/places', params: { mode: 'search' } }]]);
});

it('opens the search after a failure too, but not when the settings opened or a place is saved', async () => {
  requestPermission.mockRejectedValueOnce(new Error('no service'));
  await start();
  expect(router.replace).toHaveBeenCalledTimes(1);

  requestPermission.mockResolvedValueOnce({ ...refused, openedSettings: true });
  await start();
  await start({ places: onePlace });
  expect(router.replace).toHaveBeenCalledTimes(1);
});

it('waits until the route is focused, and ignores a result that arrives after unmount', async () => {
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
