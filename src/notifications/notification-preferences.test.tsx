import { act, render, renderHook } from '@testing-library/react';
import { StrictMode } from 'react';
import { config } from '@/core/config';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { MigrationContext } from '@/core/migration';
import { type SavedLocations, SavedLocationsContext } from '@/core/places';
import { stubStore } from '@/core/storage/testing';
import { createStore } from '@/core/store';
import { switchApplication } from '@packages/platform/testing';
import {
  type NotificationPreferences,
  NotificationPreferencesProvider,
  useNotificationPreferences,
} from './notification-preferences';
import { DEFAULT_NOTIFICATION_PREFERENCES as defaults } from './notification-preferences-record';

vi.mock('@/core/launch-checkpoints');

let store: ReturnType<typeof stubStore>;
const key = config.notificationPreferencesStorageKey;
const recordOf = (preferences: object) => JSON.stringify({ version: 1, preferences });

const chosen = {
  severe: { enabled: true, severities: ['extreme'], locations: ['current', 7] },
  daily: { enabled: true, time: '07:15', locations: [7, 9] },
};

/** Renders the provider with the places 7 and 9 saved. */
async function renderProvider({ isListComplete = true, isMigrated = true } = {}) {
  const withPlaces = (...woeids: number[]) => ({
    savedLocations: woeids.map((woeid) => ({ woeid, name: '', contextLabel: '' })),
  });
  const places = createStore({ ...withPlaces(7, 9), isListComplete } as SavedLocations);
  let latest!: NotificationPreferences;
  function Reader() {
    latest = useNotificationPreferences();
    return null;
  }
  const tree = (complete: boolean) => (
    <StrictMode>
      <MigrationContext value={{ complete }}>
        <SavedLocationsContext value={places}>
          <NotificationPreferencesProvider>
            <Reader />
          </NotificationPreferencesProvider>
        </SavedLocationsContext>
      </MigrationContext>
    </StrictMode>
  );
  const { rerender } = render(tree(isMigrated));
  await act(async () => {});
  return {
    current: () => latest,
    change: (operation: (context: NotificationPreferences) => void) => act(async () => operation(latest)),
    save: (...woeids: number[]) => act(async () => places.set(withPlaces(...woeids))),
    completeMigration: () => act(async () => rerender(tree(true))),
  };
}

const returnToForeground = () =>
  act(async () => {
    switchApplication('hidden');
    switchApplication('visible');
  });

beforeEach(() => {
  store = stubStore();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

it('waits for the migration, then hydrates and persists every change', async () => {
  store.texts.set(key, recordOf(chosen));
  const { current, change, completeMigration } = await renderProvider({ isMigrated: false });
  expect(current()).toMatchObject({ isHydrated: false, preferences: defaults });
  expect(store.writes()).toEqual([]);

  await completeMigration();
  expect(current()).toMatchObject({ isHydrated: true, preferences: chosen });
  const { severe, daily } = current().preferences;

  await change((context) => {
    context.toggleLocation('daily', 'current');
    context.toggleLocation('daily', 7);
    context.setTypeEnabled('daily', false);
    context.setDailyTime('18:45');
  });
  expect(current().preferences.daily).toEqual({ enabled: false, time: '18:45', locations: [9, 'current'] });
  expect(current().preferences.severe).toBe(severe);
  await change((context) => context.setSeverities(['moderate', 'extreme']));
  expect(current().preferences.severe.locations).toBe(severe.locations);
  expect(daily.locations).toEqual([7, 9]);
  expect(store.texts.get(key)).toBe(recordOf(current().preferences));
});

it.each([
  ['missing', undefined],
  ['of another version', JSON.stringify({ version: 2, preferences: chosen })],
  ['truncated', recordOf(chosen).slice(0, -9)],
])('falls back to the defaults when the stored record is %s', async (_, text) => {
  if (text) store.texts.set(key, text);
  const { current } = await renderProvider();
  expect(current().isHydrated).toBe(true);
  expect(store.texts.get(key)).toBe(recordOf(defaults));
});

it('drops a place that is no longer saved, unless the saved list is incomplete', async () => {
  store.texts.set(key, recordOf(chosen));
  const { current, save } = await renderProvider();
  const before = current().preferences;
  await save(9, 7, 8);
  expect(current().preferences).toBe(before);
  await save(9);
  expect(current().preferences.severe.locations).toEqual(['current']);
  expect(current().preferences.daily.locations).toEqual([9]);
  expect(store.texts.get(key)).toBe(recordOf(current().preferences));

  store.texts.set(key, recordOf(chosen));
  const incomplete = await renderProvider({ isListComplete: false });
  await incomplete.save();
  expect(incomplete.current().preferences).toEqual(chosen);
});

it('writes nothing until the record can be read, and keeps what the user has changed meanwhile', async () => {
  store.texts.set(key, recordOf(chosen));
  // Strict Mode runs the effect twice.
  store.failReads(4);
  vi.mocked(markLaunchCheckpoint).mockClear();
  const { current, change } = await renderProvider();
  expect(current().isHydrated).toBe(false);
  expect(markLaunchCheckpoint).toHaveBeenCalledWith('notification_preferences_hydrated');
  await returnToForeground();
  await change((context) => context.setDailyTime('20:00'));
  expect(current()).toMatchObject({ isHydrated: false, preferences: { daily: { time: '20:00' } } });
  expect(store.texts.get(key)).toBe(recordOf(chosen));

  await returnToForeground();
  const merged = { ...chosen, daily: { ...chosen.daily, time: '20:00' } };
  expect(current()).toMatchObject({ isHydrated: true, preferences: merged });
  expect(store.texts.get(key)).toBe(recordOf(merged));
});

it('reads the record again before the first change is written', async () => {
  store.texts.set(key, recordOf(chosen));
  store.failReads(2);
  const { change } = await renderProvider();
  await change((context) => context.setTypeEnabled('severe', false));
  const merged = { ...chosen, severe: { ...chosen.severe, enabled: false } };
  expect(store.writes()).toEqual([recordOf(merged)]);
});

it('keeps a change that cannot be written, and writes it with the next', async () => {
  const { current, change } = await renderProvider();
  store.failWrites();
  await change((context) => context.setTypeEnabled('severe', true));
  expect(current().preferences.severe.enabled).toBe(true);
  await change((context) => context.setTypeEnabled('daily', true));
  expect(store.texts.get(key)).toBe(recordOf(current().preferences));
});

it('throws outside its provider', () => {
  expect(() => renderHook(useNotificationPreferences)).toThrow(
    'useNotificationPreferences must be used within a NotificationPreferencesProvider',
  );
});
