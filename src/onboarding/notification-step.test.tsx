import { act, fireEvent, screen } from '@testing-library/react';
import type { NotificationPermissionStatus, NotificationPreferences } from '@/notifications';
import { NotificationOnboardingStepContainer } from './notification-step-container';
import { place, press, renderFor } from './testing';

const tick = (name: string) => act(async () => void fireEvent.click(screen.getByRole('checkbox', { name })));

type Setting = Parameters<typeof renderFor>[0] & {
  answer?: NotificationPermissionStatus;
  daily?: (number | 'current')[];
};

/** Shows the step, and notes in order what it does to the preferences. */
async function showStep({ answer = 'granted', daily = [], ...user }: Setting = {}) {
  const changes: unknown[][] = [];
  const onComplete = vi.fn<() => void>();
  const preferences: Partial<NotificationPreferences> = {
    preferences: {
      severe: { enabled: false, severities: [], locations: [] },
      daily: { enabled: false, time: '08:00', locations: daily },
    },
    setTypeEnabled: (...change) => changes.push(change),
    toggleLocation: (...change) => changes.push(change),
  };
  const request = vi.fn<() => Promise<NotificationPermissionStatus>>().mockResolvedValue(answer);
  await renderFor(
    { ...user, preferences, permission: { request } },
    <NotificationOnboardingStepContainer layout="compact" onComplete={onComplete} />,
  );
  return { changes, onComplete, request };
}

it.each<[string, Setting, number | 'current' | null]>([
  ['the current location', { location: { currentLocationAccess: 'whenInUse' } }, 'current'],
  ['the selected place', { places: { savedLocations: [place(7), place(9)], selectedWoeid: 7 } }, 7],
  ['the last place', { places: { savedLocations: [place(7), place(9)], selectedWoeid: 8 } }, 9],
  ['no place', {}, null],
])('switches the notifications on for %s', async (_, setting, location) => {
  const { changes, onComplete } = await showStep(setting);
  await press('Allow notifications');
  const forPlace = (type: string) => (location === null ? [] : [[type, location]]);
  expect(changes).toEqual([['severe', true], ...forPlace('severe'), ['daily', true], ...forPlace('daily')]);
  expect(onComplete).toHaveBeenCalledOnce();
});

it('writes what is not ticked as off, and leaves places that were chosen before', async () => {
  const { changes } = await showStep({ daily: [3], location: { currentLocationAccess: 'always' } });
  await tick('Warnings and advisories');
  await press('Allow notifications');
  expect(changes).toEqual([
    ['severe', false],
    ['daily', true],
  ]);
});

it('goes on without notifications, by choice and after a refusal', async () => {
  const { changes, onComplete, request } = await showStep({ answer: 'denied' });
  await press('Allow notifications');
  expect(onComplete).toHaveBeenCalledTimes(1);

  await tick('Warnings and advisories');
  await tick('Daily forecast');
  await press('Allow notifications');
  expect(request).toHaveBeenCalledTimes(1);
  await press('Not now');
  expect(onComplete).toHaveBeenCalledTimes(2);
  expect(changes).toEqual([]);
});
