/*
 * Drives the severe settings screen, and through it the shared layout, by pressing controls as a
 * user would. The preferences provider is the real one, while permission, location access, saved
 * places, analytics and the background location calls are stubs. Each test mounts through
 * renderDetail, which stores a record, renders the tree and returns the spies. Results are read
 * from the accessible state of the controls, the calls on the spies and the preferences that a
 * probe prints into the page.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { type CurrentLocationAccess, type DeviceLocation, LocationContext } from '@/core/location';
import { type SavedLocations, SavedLocationsContext } from '@/core/places';
import { createStore } from '@/core/store';
import { fullWindow } from '@/core/testing';
import '@/i18n/set-up';
import {
  type LocationKey,
  NotificationPermissionContext,
  type NotificationPermissionStatus,
  useNotificationPreferences,
} from '@/notifications';
import { NotificationPreferencesProvider } from '@/notifications/notification-preferences';
import { writePersistedNotificationPreferences } from '@/notifications/notification-preferences-record';
import { SevereNotificationDetail } from './severe-notification-detail';

const background = vi.hoisted(() => ({
  getBackgroundPermission: vi.fn(),
  requestBackgroundPermission: vi.fn(),
}));
vi.mock('@packages/platform/location', () => background);
const analytics = vi.hoisted(() => ({
  logTap: vi.fn(),
  logNotificationEnabledTap: vi.fn(),
  logLocationNotificationTap: vi.fn(),
  logLocationAccessTap: vi.fn(),
}));
vi.mock('@/analytics', () => analytics);
vi.mock('expo-router', () => ({ default: { useRouter: () => ({}) } }));

type Setting = {
  status?: NotificationPermissionStatus;
  access?: CurrentLocationAccess;
  enabled?: boolean;
  locations?: LocationKey[];
};

/**
 * An output element has the implicit role 'status', which is how severe() finds the printed JSON.
 * It sits under the same provider as the screen, so it shows what the screen's presses changed.
 */
function Probe() {
  return <output>{JSON.stringify(useNotificationPreferences().preferences.severe)}</output>;
}
const severe = () => JSON.parse(screen.getByRole('status').textContent);

async function renderDetail({
  status = 'granted',
  access = 'always',
  enabled = true,
  locations = [],
}: Setting) {
  // Written before the render so that the provider loads this record; severe starts with only
  // 'extreme' chosen, which later expectations rely on.
  await writePersistedNotificationPreferences({
    severe: { enabled, locations, severities: ['extreme'] },
    daily: { enabled: false, locations: [], time: '08:00' },
  });
  const permission = { status, request: vi.fn(), openSettings: vi.fn() };
  const location = {
    currentLocationAccess: access,
    requestPermission: vi.fn(),
    openLocationSettings: vi.fn(),
  };
  const places = { isHydrated: true, savedLocations: [{ woeid: 1, name: 'Oslo' }] } as SavedLocations;
  render(
    <SafeAreaProvider initialMetrics={fullWindow}>
      <LocationContext value={createStore(location as unknown as DeviceLocation)}>
        <SavedLocationsContext value={createStore(places)}>
          <NotificationPreferencesProvider>
            <NotificationPermissionContext value={createStore(permission) as never}>
              <SevereNotificationDetail />
              <Probe />
            </NotificationPermissionContext>
          </NotificationPreferencesProvider>
        </SavedLocationsContext>
      </LocationContext>
    </SafeAreaProvider>,
  );
  // Lets pending promises and the state updates they cause settle before a test looks at the page.
  await act(async () => {});
  return { ...permission, ...location };
}

const control = (role: string, name: string) => screen.getByRole(role, { name });
/**
 * The async act also flushes promise work started by the handler, except promises a test holds
 * open itself.
 */
const press = (role: string, name: string) => act(async () => void fireEvent.click(control(role, name)));
const stateOf = (element: HTMLElement) => ({
  isOn: element.getAttribute('aria-checked') === 'true',
  isDisabled: element.getAttribute('aria-disabled') === 'true',
});
const MASTER = 'Severe weather notifications';

// The hoisted spies are shared, so calls and return values from one test must not reach the next.
beforeEach(() => void vi.resetAllMocks());

it.each([
  ['undetermined', 'Allow', 'request'],
  ['denied', 'Open settings', 'openSettings'],
] as const)('with the permission %s everything is off but the banner', async (status, label, action) => {
  const spies = await renderDetail({ status });
  expect(stateOf(control('switch', MASTER))).toEqual({ isOn: false, isDisabled: true });
  expect(screen.queryByText('Add a location.')).toBeNull();

  await press('checkbox', 'Moderate');
  await press('switch', 'Oslo');
  await press('button', label);

  expect(spies[action]).toHaveBeenCalledOnce();
  // Presses on the disabled controls change nothing, and the stored enabled stays true although
  // the switch shows off.
  expect(severe()).toEqual({ enabled: true, locations: [], severities: ['extreme'] });
});

it.each<[CurrentLocationAccess, LocationKey[], LocationKey[]]>([
  ['whenInUse', [], ['current']],
  ['denied', [], []],
  ['always', [1], [1]],
])('switched on with access %s, the locations %j become %j', async (access, locations, expected) => {
  // Starts switched off. The expected lists show that 'current' is added when nothing is chosen
  // and access is 'whenInUse', not when it is denied, and that an existing choice is kept.
  await renderDetail({ access, locations, enabled: false });
  await press('switch', MASTER);
  expect(severe()).toMatchObject({ enabled: true, locations: expected });
});

it('logs the action of a tap, not the previous state', async () => {
  // Oslo and 'extreme' start chosen, so their press logs a removal; the other two start unchosen
  // and log an addition.
  await renderDetail({ locations: [1] });
  await press('switch', 'Oslo');
  await press('switch', 'Current location');
  await press('checkbox', 'Extreme');
  await press('checkbox', 'Moderate');

  expect(analytics.logLocationNotificationTap.mock.calls).toEqual([
    ['severe_notifications', 'unfollow', 'Oslo'],
    ['severe_notifications', 'follow', 'current'],
  ]);
  expect(analytics.logTap.mock.calls).toMatchObject([
    [{ linkText: 'extreme-off', customParams: { zLinkPosition: 1 } }],
    [{ linkText: 'moderate-on', customParams: { zLinkPosition: 3 } }],
  ]);
});

it('shows a validation message until a location and a severity are selected', async () => {
  await renderDetail({});
  const message = () => screen.queryByRole('alert')?.textContent;
  // Extreme is the only severity at the start, so this press leaves both requirements unmet; each
  // later press meets one.
  await press('checkbox', 'Extreme');
  expect(message()).toBe('Add a location and select at least one severity.');
  await press('switch', 'Oslo');
  expect(message()).toBe('Select at least one severity.');
  await press('checkbox', 'Moderate');
  expect(message()).toBeUndefined();
});

it.each<[CurrentLocationAccess, LocationKey[], boolean, string | undefined]>([
  ['unknown', ['current'], false, undefined],
  ['undetermined', [], true, 'Use my location'],
  ['denied', ['current'], true, 'Open settings'],
  ['denied', [], true, undefined],
  ['whenInUse', ['current'], false, 'Open settings'],
  ['whenInUse', [], false, undefined],
  ['always', ['current'], false, undefined],
])(
  'with access %s and %j the current location is blocked: %s, and offers %s',
  async (access, locations, isBlocked, offer) => {
    await renderDetail({ access, locations });
    // Only 'current' is ever put in the locations here, so a non-empty list means that it is
    // chosen.
    expect(stateOf(control('switch', 'Current location'))).toEqual({
      isOn: locations.length > 0 && !isBlocked,
      isDisabled: isBlocked,
    });
    // Permission is granted, so the banner with its own 'Open settings' button is absent and the
    // query can match one button at most.
    expect(screen.queryByRole('button', { name: /Use my location|Open settings/ })?.textContent).toBe(offer);
  },
);

// Each read is a function, so the rejected promise is created only when the permission is asked
// for. A failed read ends like one that can no longer prompt, in the settings.
it.each([
  ['can still prompt', async () => ({ canAskAgain: true }), { prompts: 1, settings: 0 }],
  ['no longer prompts', async () => ({ canAskAgain: false }), { prompts: 0, settings: 1 }],
  ['fails', () => Promise.reject(new Error('no service')), { prompts: 0, settings: 1 }],
])('asks for background access where the system %s', async (_, read, { prompts, settings }) => {
  background.getBackgroundPermission.mockImplementation(read);
  const { openLocationSettings } = await renderDetail({ access: 'whenInUse', locations: ['current'] });
  await press('button', 'Open settings');
  expect(background.requestBackgroundPermission).toHaveBeenCalledTimes(prompts);
  expect(openLocationSettings).toHaveBeenCalledTimes(settings);
});

it('asks for background access once for two presses', async () => {
  // Kept pending so that the second press arrives while the first read is still running.
  const read = Promise.withResolvers<{ canAskAgain: boolean }>();
  background.getBackgroundPermission.mockReturnValue(read.promise);
  await renderDetail({ access: 'whenInUse', locations: ['current'] });
  await press('button', 'Open settings');
  await press('button', 'Open settings');
  await act(async () => read.resolve({ canAskAgain: true }));
  expect(background.requestBackgroundPermission).toHaveBeenCalledOnce();
});

it.each([
  [true, ['current']],
  [false, []],
])('two presses on "Use my location" with granted %s leave %j', async (granted, locations) => {
  const { requestPermission } = await renderDetail({ access: 'undetermined' });
  // Held open across both presses. Were each press to toggle the place after the grant, the second
  // would remove what the first added and the list would end empty.
  const prompt = Promise.withResolvers();
  requestPermission.mockReturnValue(prompt.promise);
  await press('button', 'Use my location');
  await press('button', 'Use my location');
  await act(async () => prompt.resolve({ granted }));
  expect(severe().locations).toEqual(locations);
});
