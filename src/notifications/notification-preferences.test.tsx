import { act, render, renderHook } from '@testing-library/react';
import { StrictMode } from 'react';
import { config } from '@/core/config';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { MigrationContext } from '@/core/migration';
import { type SavedLocations, SavedLocationsContext } from '@/core/places';
import { stubStore } from '@/core/storage/testing';
import { createStore } from '@/core/store';
import { switchApplication } from '@platform/testing';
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

/** Shows the preferences of a user who has saved the places 7 and 9. */
async function startHolder({ isListComplete = true, isMigrated = true } = {}) {
  const withPlaces = (...woeids: number[]) => ({
    savedLocations: woeids.map((woeid) => ({ woeid, name: '', contextLabel: '' })),
  });
  const places = createStore({ ...withPlaces(7, 9), isListComplete } as SavedLocations);
  let held!: NotificationPreferences;
  function Reader() {
    held = useNotificationPreferences();
    return null;
  }
  const draw = (complete: boolean) => (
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
  const { rerender } = render(draw(isMigrated));
  await act(async () => {});
  return {
    held: () => held,
    change: (operation: (holder: NotificationPreferences) => void) => act(async () => operation(held)),
    save: (...woeids: number[]) => act(async () => places.set(withPlaces(...woeids))),
    completeMigration: () => act(async () => rerender(draw(true))),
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

it('waits for the migration, then follows the record and writes every change', async () => {
  store.texts.set(key, recordOf(chosen));
  const { held, change, completeMigration } = await startHolder({ isMigrated: false });
  expect(held()).toMatchObject({ isHydrated: false, preferences: defaults });
  expect(store.writes()).toEqual([]);

  await completeMigration();
  expect(held()).toMatchObject({ isHydrated: true, preferences: chosen });
  const { severe, daily } = held().preferences;

  await change((holder) => {
    holder.toggleLocation('daily', 'current');
    holder.toggleLocation('daily', 7);
    holder.setTypeEnabled('daily', false);
    holder.setDailyTime('18:45');
  });
  expect(held().preferences.daily).toEqual({ enabled: false, time: '18:45', locations: [9, 'current'] });
  expect(held().preferences.severe).toBe(severe);
  await change((holder) => holder.setSeverities(['moderate', 'extreme']));
  expect(held().preferences.severe.locations).toBe(severe.locations);
  expect(daily.locations).toEqual([7, 9]);
  expect(store.texts.get(key)).toBe(recordOf(held().preferences));
});

it.each([
  ['none', undefined],
  ['one of another version', JSON.stringify({ version: 2, preferences: chosen })],
  ['a damaged one', recordOf(chosen).slice(0, -9)],
])('starts with the defaults instead of a record: %s', async (_, text) => {
  if (text) store.texts.set(key, text);
  const { held } = await startHolder();
  expect(held().isHydrated).toBe(true);
  expect(store.texts.get(key)).toBe(recordOf(defaults));
});

it('forgets a place with the saved place, but not while saved places may be missing', async () => {
  store.texts.set(key, recordOf(chosen));
  const { held, save } = await startHolder();
  const before = held().preferences;
  await save(9, 7, 8);
  expect(held().preferences).toBe(before);
  await save(9);
  expect(held().preferences.severe.locations).toEqual(['current']);
  expect(held().preferences.daily.locations).toEqual([9]);
  expect(store.texts.get(key)).toBe(recordOf(held().preferences));

  store.texts.set(key, recordOf(chosen));
  const incomplete = await startHolder({ isListComplete: false });
  await incomplete.save();
  expect(incomplete.held().preferences).toEqual(chosen);
});

it('writes nothing until the record can be read, and keeps what the user has changed meanwhile', async () => {
  store.texts.set(key, recordOf(chosen));
  // Strict mode reads twice.
  store.failReads(4);
  vi.mocked(markLaunchCheckpoint).mockClear();
  const { held, change } = await startHolder();
  expect(held().isHydrated).toBe(false);
  expect(markLaunchCheckpoint).toHaveBeenCalledWith('notification_preferences_hydrated');
  await returnToForeground();
  await change((holder) => holder.setDailyTime('20:00'));
  expect(held()).toMatchObject({ isHydrated: false, preferences: { daily: { time: '20:00' } } });
  expect(store.texts.get(key)).toBe(recordOf(chosen));

  await returnToForeground();
  const merged = { ...chosen, daily: { ...chosen.daily, time: '20:00' } };
  expect(held()).toMatchObject({ isHydrated: true, preferences: merged });
  expect(store.texts.get(key)).toBe(recordOf(merged));
});

it('reads the record again before the first change is written', async () => {
  store.texts.set(key, recordOf(chosen));
  store.failReads(2);
  const { change } = await startHolder();
  await change((holder) => holder.setTypeEnabled('severe', false));
  const merged = { ...chosen, severe: { ...chosen.severe, enabled: false } };
  expect(store.writes()).toEqual([recordOf(merged)]);
});

it('keeps a change that cannot be written, and writes it with the next', async () => {
  const { held, change } = await startHolder();
  store.failWrites();
  await change((holder) => holder.setTypeEnabled('severe', true));
  expect(held().preferences.severe.enabled).toBe(true);
  await change((holder) => holder.setTypeEnabled('daily', true));
  expect(store.texts.get(key)).toBe(recordOf(held().preferences));
});

it('says what is missing outside its provider', () => {
  expect(() => renderHook(useNotificationPreferences)).toThrow(
    'useNotificationPreferences must be used within a NotificationPreferencesProvider',
  );
});
