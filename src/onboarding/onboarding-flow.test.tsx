import { act, screen } from '@testing-library/react';
import type { CurrentLocationAccess, LocationPermissionRequestResult } from '@/core/location';
import type { MigrationCategory } from '@/core/migration';
import { told } from '@platform/testing';
import { OnboardingFlow } from './onboarding-flow';
import { place, press, renderFor } from './testing';

const router = vi.hoisted(() => ({ push: vi.fn<(route: unknown) => void>() }));
vi.mock('expo-router', () => ({ default: { useRouter: () => router } }));

const completeOnboarding = vi.fn<(source?: string) => Promise<void>>();
const answer = (granted: boolean) =>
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
const stepOnScreen = () =>
  Object.entries(steps).find(([, text]) => screen.queryByText(text, { exact: false }))?.[0] ?? 'privacy';

beforeEach(() => {
  globalThis.phoneSetup = {};
  window.phone!.log.length = 0;
  completeOnboarding.mockReset().mockResolvedValue();
});

it.each<[MigrationCategory[], CurrentLocationAccess, number, string]>([
  [[], 'undetermined', 0, 'location'],
  [[], 'denied', 2, 'location'],
  [[], 'whenInUse', 0, 'notifications'],
  [['units'], 'always', 0, 'existingGoodLocation'],
  [['savedLocations'], 'denied', 1, 'existingBadLocation'],
  [['units'], 'denied', 0, 'location'],
])(
  'welcomes somebody who brings %j, access "%s" and %i places: %s',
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

it('leads somebody who refuses the location to the search, and on with a saved place', async () => {
  const requestPermission = answer(false);
  const { setPlaces } = await renderFor({ location: { requestPermission } }, <OnboardingFlow />);
  await press('Use my location');
  expect(stepOnScreen()).toBe('location');
  await press('Use my location');
  expect(requestPermission).toHaveBeenCalledOnce();

  await press('Search for a city');
  expect(router.push).toHaveBeenCalledWith({ pathname: '/places', params: { mode: 'search' } });
  await setPlaces({ savedLocations: [place(7)] });
  expect(stepOnScreen()).toBe('notifications');
});

it('goes on with a place that an interrupted first run has saved already', async () => {
  const { setPlaces } = await renderFor({ places: { savedLocations: [place(7)] } }, <OnboardingFlow />);
  expect(stepOnScreen()).toBe('location');
  await setPlaces({ selectedWoeid: 7 });
  expect(stepOnScreen()).toBe('notifications');
});

it('goes on when the location is allowed, and stays there when that ends', async () => {
  const { setLocation } = await renderFor(
    { location: { requestPermission: answer(true) } },
    <OnboardingFlow />,
  );
  await press('Use my location');
  expect(stepOnScreen()).toBe('notifications');
  await setLocation({ currentLocationAccess: 'denied' });
  expect(stepOnScreen()).toBe('notifications');
});

it('completes the first run once, when the privacy service has come to its end', async () => {
  await renderFor(
    {
      migrated: ['units'],
      location: { currentLocationAccess: 'always' },
      onboarding: { completeOnboarding },
    },
    <OnboardingFlow />,
  );
  await press('Get started');
  expect(completeOnboarding.mock.calls).toEqual([['existing-good-location']]);
  expect(told('checkConsentTrap')).toHaveLength(1);
  expect(told('logHandledError')).toEqual([]);
});

it('lets nobody wait for a privacy service that fails or keeps silent', async () => {
  const user = { location: { currentLocationAccess: 'always' as const }, onboarding: { completeOnboarding } };
  phoneSetup!.troubles = { 'privacy.checkConsentTrap': { error: 'no network' } };
  const { unmount } = await renderFor(user, <OnboardingFlow />);
  await press('Not now');
  expect(completeOnboarding.mock.calls).toEqual([['default']]);
  unmount();

  vi.useFakeTimers();
  phoneSetup!.troubles = { 'privacy.checkConsentTrap': { neverAnswers: true } };
  await renderFor(user, <OnboardingFlow />);
  await press('Not now');
  await act(() => vi.advanceTimersByTimeAsync(7999));
  expect(completeOnboarding).toHaveBeenCalledTimes(1);
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect(completeOnboarding).toHaveBeenCalledTimes(2);
  vi.useRealTimers();

  const attributes = (stage: string) => ({ attributes: { feature: 'consent-trap', stage } });
  expect(told('logHandledError')).toMatchObject([attributes('onboarding'), attributes('onboarding_timeout')]);
});

it('explains the settings to an existing user whom the system no longer asks', async () => {
  const requestPermission = answer(false);
  const location = { currentLocationAccess: 'denied', canAskAgain: false, requestPermission } as const;
  const places = { savedLocations: [place(7)] };
  const { setLocation } = await renderFor(
    { migrated: ['savedLocations'], location, places, onboarding: { completeOnboarding } },
    <OnboardingFlow />,
  );
  await press('Use my location');
  expect(told('showAlert')).toHaveLength(1);
  expect(requestPermission).not.toHaveBeenCalled();

  await setLocation({ currentLocationAccess: 'whenInUse' });
  expect(completeOnboarding.mock.calls).toEqual([['existing-bad-location']]);
});

it('stays with an existing user whose request fails, and reports that', async () => {
  const requestPermission = vi.fn<() => Promise<never>>().mockRejectedValue(new Error('no service'));
  const user = { migrated: ['savedLocations' as const], places: { savedLocations: [place(7)] } };
  await renderFor({ ...user, location: { requestPermission } }, <OnboardingFlow />);
  await press('Use my location');
  expect(stepOnScreen()).toBe('existingBadLocation');
  expect(told('logHandledError')).toMatchObject([
    { attributes: { feature: 'location', stage: 'onboarding_existing_bad_location_permission_request' } },
  ]);
});
