/*
 * Runs the whole onboarding flow, from the choice of the first step to the completion call,
 * against stubbed user state. renderFor supplies that state and returns setters with which a test
 * changes it midway, as the search or the system settings would. stepOnScreen tells the current
 * step by its text, and the logged native calls show the consent check, the alerts and the
 * reported errors.
 */
import { act, screen } from '@testing-library/react';
import type { CurrentLocationAccess, LocationPermissionRequestResult } from '@/core/location';
import type { MigrationCategory } from '@/core/migration';
import { ZAnalytics } from '@packages/analytics';
import { nativeCalls } from '@packages/platform/testing';
import { OnboardingFlow } from './onboarding-flow';
import { place, press, renderFor } from './testing';

const router = vi.hoisted(() => ({ push: vi.fn<(route: unknown) => void>() }));
vi.mock('expo-router', () => ({ default: { useRouter: () => router } }));

const completeOnboarding = vi.fn<(source?: string) => Promise<void>>();
/**
 * The fields move together: false gives the status 'denied' with canAskAgain still true.
 */
const mockPermissionRequest = (granted: boolean) =>
  vi.fn<() => Promise<LocationPermissionRequestResult>>().mockResolvedValue({
    granted,
    status: granted ? 'granted' : 'denied',
    canAskAgain: !granted,
    openedSettings: false,
  });

const steps = {
  location: 'Search for a city',
  existingGoodLocation: 'Get started',
  existingBadLocation: 'Share your location',
  notifications: 'Know before it happens',
};
/**
 * Takes the first entry whose text appears anywhere on the screen. The privacy step shows only a
 * spinner, so it has no entry and is what a screen without a match is taken for.
 */
const stepOnScreen = () =>
  Object.entries(steps).find(([, text]) => screen.queryByText(text, { exact: false }))?.[0] ?? 'privacy';

// The log, the fault setup and the completion mock are shared, so what one test leaves behind
// would count in the next.
beforeEach(() => {
  ZAnalytics.setLogger({ logEvent() {} });
  globalThis.phoneSetup = {};
  window.phone!.log.length = 0;
  completeOnboarding.mockReset().mockResolvedValue();
});

// Saved places alone do not make an existing user: two of them without a migration still lead to
// the location step. A migrated user without access needs at least one saved place for
// existingBadLocation, so the last row, with none, starts like a new user.
it.each<[MigrationCategory[], CurrentLocationAccess, number, string]>([
  [[], 'undetermined', 0, 'location'],
  [[], 'denied', 2, 'location'],
  [[], 'whenInUse', 0, 'notifications'],
  [['units'], 'always', 0, 'existingGoodLocation'],
  [['savedLocations'], 'denied', 1, 'existingBadLocation'],
  [['units'], 'denied', 0, 'location'],
])(
  'with %j migrated, access "%s" and %i saved places, shows the step %s',
  async (migrated, access, count, step) => {
    await renderFor(
      {
        migrated,
        location: { currentLocationAccess: access },
        places: { savedLocations: Array.from({ length: count }, (_, index) => place(index + 1)) },
      },
      <OnboardingFlow />,
    );
    expect(stepOnScreen()).toBe(step);
  },
);

it('offers only the search after a refusal, and advances once a place is saved', async () => {
  const requestPermission = mockPermissionRequest(false);
  const { setPlaces } = await renderFor({ location: { requestPermission } }, <OnboardingFlow />);
  await press('Use my location');
  expect(stepOnScreen()).toBe('location');
  await press('Use my location');
  // Two presses but one request: after the refusal the button no longer asks.
  expect(requestPermission).toHaveBeenCalledOnce();

  await press('Search for a city');
  expect(router.push).toHaveBeenCalledWith({ pathname: '/places', params: { mode: 'search' } });
  // The router is a mock, so no search opens. Saving place 7 here plays its result and makes the
  // list longer than it was at mount.
  await setPlaces({ savedLocations: [place(7)] });
  expect(stepOnScreen()).toBe('notifications');
});

it('advances when the picked place was already saved by an interrupted onboarding', async () => {
  const { setPlaces } = await renderFor({ places: { savedLocations: [place(7)] } }, <OnboardingFlow />);
  expect(stepOnScreen()).toBe('location');
  // The list has not grown since mount, so it is the selection that moves the flow on.
  await setPlaces({ selectedWoeid: 7 });
  expect(stepOnScreen()).toBe('notifications');
});

it('advances when location access is granted, and does not go back when it is revoked', async () => {
  const { setLocation } = await renderFor(
    { location: { requestPermission: mockPermissionRequest(true) } },
    <OnboardingFlow />,
  );
  await press('Use my location');
  expect(stepOnScreen()).toBe('notifications');
  // Access is looked at only while the flow is on its welcome step, so losing it later changes
  // nothing.
  await setLocation({ currentLocationAccess: 'denied' });
  expect(stepOnScreen()).toBe('notifications');
});

it('completes onboarding once, after the consent check', async () => {
  await renderFor(
    {
      migrated: ['units'],
      location: { currentLocationAccess: 'always' },
      onboarding: { completeOnboarding },
    },
    <OnboardingFlow />,
  );
  // Access is already 'always', yet the flow waits for this press: on existingGoodLocation, access
  // does not count as a newly found place.
  await press('Get started');
  expect(completeOnboarding.mock.calls).toEqual([['existing-good-location']]);
  expect(nativeCalls('checkConsentTrap')).toHaveLength(1);
  expect(nativeCalls('logHandledError')).toEqual([]);
});

it('completes onboarding when the consent check fails or times out', async () => {
  // With access granted and nothing migrated, the flow passes the location step at once and stands
  // on notifications. The completion source follows the step it was chosen to start on, hence
  // 'default'.
  const user = { location: { currentLocationAccess: 'always' as const }, onboarding: { completeOnboarding } };
  phoneSetup!.faults = { 'privacy.checkConsentTrap': { error: 'no network' } };
  const { unmount } = await renderFor(user, <OnboardingFlow />);
  await press('Not now');
  expect(completeOnboarding.mock.calls).toEqual([['default']]);
  unmount();

  // Fake timers must be in place before the press that leads to the watchdog being set.
  vi.useFakeTimers();
  phoneSetup!.faults = { 'privacy.checkConsentTrap': { hangs: true } };
  await renderFor(user, <OnboardingFlow />);
  await press('Not now');
  // One millisecond short of the 8000 ms watchdog the count is still 1, from the first half of the
  // test. The next millisecond makes it 2.
  await act(() => vi.advanceTimersByTimeAsync(7999));
  expect(completeOnboarding).toHaveBeenCalledTimes(1);
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect(completeOnboarding).toHaveBeenCalledTimes(2);
  vi.useRealTimers();

  // A rejected check and one that hangs are reported under different stages, in the order of the
  // two halves above.
  const attributes = (stage: string) => ({ attributes: { feature: 'consent-trap', stage } });
  expect(nativeCalls('logHandledError')).toMatchObject([
    attributes('onboarding'),
    attributes('onboarding_timeout'),
  ]);
});

it('shows an existing user the settings dialog when the system no longer prompts', async () => {
  const requestPermission = mockPermissionRequest(false);
  const location = { currentLocationAccess: 'denied', canAskAgain: false, requestPermission } as const;
  const places = { savedLocations: [place(7)] };
  const { setLocation } = await renderFor(
    { migrated: ['savedLocations'], location, places, onboarding: { completeOnboarding } },
    <OnboardingFlow />,
  );
  // With canAskAgain false, the press leads to an alert instead of a request.
  await press('Use my location');
  expect(nativeCalls('showAlert')).toHaveLength(1);
  expect(requestPermission).not.toHaveBeenCalled();

  // Plays a grant made in the system settings. The flow notices it without another press and runs
  // through the privacy step to completion.
  await setLocation({ currentLocationAccess: 'whenInUse' });
  expect(completeOnboarding.mock.calls).toEqual([['existing-bad-location']]);
});

it('stays on the step and reports the error when an existing user’s permission request fails', async () => {
  const requestPermission = vi.fn<() => Promise<never>>().mockRejectedValue(new Error('no service'));
  // A migration and one saved place, without good access, start the flow on existingBadLocation.
  const user = { migrated: ['savedLocations' as const], places: { savedLocations: [place(7)] } };
  await renderFor({ ...user, location: { requestPermission } }, <OnboardingFlow />);
  await press('Use my location');
  expect(stepOnScreen()).toBe('existingBadLocation');
  expect(nativeCalls('logHandledError')).toMatchObject([
    { attributes: { feature: 'location', stage: 'onboarding_existing_bad_location_permission_request' } },
  ]);
});

it('settles a unit change at once, as no forecast is mounted to refetch', async () => {
  const markUnitSystemRefreshSettled = vi.fn<(unitSystem: string) => void>();
  const { setUnits } = await renderFor({ units: { markUnitSystemRefreshSettled } }, <OnboardingFlow />);
  // The mock leaves the pending value in place, so the single call also shows that the effect does
  // not repeat for the same value.
  await setUnits({ pendingUnitSystem: 'METRIC' });
  expect(markUnitSystemRefreshSettled.mock.calls).toEqual([['METRIC']]);
});
