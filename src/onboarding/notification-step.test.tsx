/*
 * Drives the notification step through its container and checks what reaches the preferences.
 * showStep renders it with stubbed preferences and a stubbed permission request, and hands back
 * the changes recorded so far. The tests then tick rows and press buttons by their visible names
 * and compare the record.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import type { NotificationPermissionStatus, NotificationPreferences } from '@/notifications';
import { NotificationOnboardingStepContainer } from './notification-step-container';
import { place, press, renderFor } from './testing';

/**
 * The async act flushes the state updates and promises that follow the click before the test goes
 * on.
 */
const tick = (name: string) => act(async () => void fireEvent.click(screen.getByRole('checkbox', { name })));

type Setting = Parameters<typeof renderFor>[0] & {
  status?: NotificationPermissionStatus;
  daily?: (number | 'current')[];
};

/** Renders the step and records its preference changes in order. */
async function showStep({ status = 'granted', daily = [], ...user }: Setting = {}) {
  const changes: unknown[][] = [];
  const onComplete = vi.fn<() => void>();
  const preferences: Partial<NotificationPreferences> = {
    preferences: {
      severe: { enabled: false, severities: [], locations: [] },
      daily: { enabled: false, time: '08:00', locations: daily },
    },
    // Both stubs append their argument lists to one array, so the order between enabling a type
    // and toggling its location is checked too. The preferences passed in do not change as a
    // result.
    setTypeEnabled: (...change) => changes.push(change),
    toggleLocation: (...change) => changes.push(change),
  };
  const request = vi.fn<() => Promise<NotificationPermissionStatus>>().mockResolvedValue(status);
  await renderFor(
    { ...user, preferences, permission: { request } },
    <NotificationOnboardingStepContainer layout="compact" onComplete={onComplete} />,
  );
  return { changes, onComplete, request };
}

// With 7 selected, the match wins over the later 9. A selectedWoeid of 8 matches neither saved
// place, so the last one, 9, is expected.
it.each<[string, Setting, number | 'current' | null]>([
  ['the current location', { location: { currentLocationAccess: 'whenInUse' } }, 'current'],
  ['the selected place', { places: { savedLocations: [place(7), place(9)], selectedWoeid: 7 } }, 7],
  ['the last place', { places: { savedLocations: [place(7), place(9)], selectedWoeid: 8 } }, 9],
  ['no place', {}, null],
])('enables both types for %s', async (_, setting, location) => {
  const { changes, onComplete } = await showStep(setting);
  await press('Allow notifications');
  // For place 7 the full record is ['severe', true], ['severe', 7], ['daily', true], ['daily', 7].
  // Without a place only the two enabling calls remain.
  const forPlace = (type: string) => (location === null ? [] : [[type, location]]);
  expect(changes).toEqual([['severe', true], ...forPlace('severe'), ['daily', true], ...forPlace('daily')]);
  expect(onComplete).toHaveBeenCalledOnce();
});

it('disables an unticked type, and keeps locations that were chosen before', async () => {
  // The daily type already holds 3, so no toggle to 'current' is expected, although location
  // access would offer it.
  const { changes } = await showStep({ daily: [3], location: { currentLocationAccess: 'always' } });
  await tick('Warnings and advisories');
  await press('Allow notifications');
  expect(changes).toEqual([
    ['severe', false],
    ['daily', true],
  ]);
});

it('completes without changes after a denial or "Not now", and cannot allow an empty selection', async () => {
  const { changes, onComplete, request } = await showStep({ status: 'denied' });
  await press('Allow notifications');
  expect(onComplete).toHaveBeenCalledTimes(1);

  await tick('Warnings and advisories');
  await tick('Daily forecast');
  await press('Allow notifications');
  // Still the one request from the first press: with both rows unticked the button is disabled.
  expect(request).toHaveBeenCalledTimes(1);
  await press('Not now');
  expect(onComplete).toHaveBeenCalledTimes(2);
  expect(changes).toEqual([]);
});
