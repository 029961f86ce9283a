import { config } from '@/core/config';
import { MIGRATION_FLAG_KEY } from '@/core/migration';
import { readPersistedSavedLocations } from '@/core/places';
import { stubStore } from '@/core/storage/testing';
import { readPersistedUnitSystem } from '@/core/units';
import { readPersistedNotificationPreferences } from '@/notifications/notification-preferences-record';
import type { LegacySnapshot } from './legacy-snapshot';
import { HAD_LEGACY_DATA_FLAG_KEY, type MigrationOptions, runMigration } from './run-migration';

let store: ReturnType<typeof stubStore>;

const emptySnapshot: LegacySnapshot = {
  meta: { platform: 'android', source: 'test' },
  units: {},
  savedLocations: { woeids: [] },
  location: {},
};
const snapshot: LegacySnapshot = {
  ...emptySnapshot,
  units: { temperature: 'celsius', speed: 'miles' },
  savedLocations: { woeids: [44418, 2459115] },
  notifications: {
    dailyMorningEnabled: true,
    dailyEveningEnabled: false,
    dailyMorningTime: '07:05',
    dailyEveningTime: '18:00',
    severeEnabled: false,
  },
  widgets: { placements: [{ appWidgetId: 12, woeid: 44418, showPhotoBackground: true }] },
};
const recordKeys = [
  config.savedLocationsStorageKey,
  config.unitsPreferenceStorageKey,
  config.notificationPreferencesStorageKey,
];

function createOptions(part: Partial<MigrationOptions> = {}) {
  const events: unknown[][] = [];
  const options: MigrationOptions = {
    read: async () => snapshot,
    resolveLocations: async () => new Map([[44418, { woeid: 44418, name: 'London' }]]),
    writeWidgetPlacements: async () => ({ kept: 1, lost: 0 }),
    analytics: (name, ...detail) => events.push([name, ...detail]),
    ...part,
  };
  return { options, events };
}

const flags = () => [store.texts.get(MIGRATION_FLAG_KEY), store.texts.get(HAD_LEGACY_DATA_FLAG_KEY)];

beforeEach(() => {
  store = stubStore();
});

it('imports every category once, in the format that the providers read', async () => {
  const { options, events } = createOptions();
  expect(await runMigration(options)).toEqual({
    ran: true,
    migrated: ['savedLocations', 'units', 'notifications', 'widgets'],
    skipped: [],
    failed: [],
  });
  expect(await readPersistedSavedLocations()).toMatchObject([
    { woeid: 44418, name: 'London' },
    { woeid: 2459115, name: '' },
  ]);
  expect(await readPersistedUnitSystem()).toBe('UK_HYBRID');
  expect(await readPersistedNotificationPreferences()).toMatchObject({
    daily: { enabled: true, time: '07:00', locations: ['current'] },
    severe: { enabled: false },
  });
  expect(flags()).toEqual(['{"version":1}', '1']);
  expect(events).toEqual([
    ['migration_started'],
    ['migration_notifications_mapped', { daily: 'on@07:00 [current]', severe: 'off' }],
    ['migration_widgets', { kept: 1, lost: 0 }],
    [
      'migration_completed',
      { migrated: ['savedLocations', 'units', 'notifications', 'widgets'], skipped: [], failed: [] },
    ],
  ]);

  const before = new Map(store.texts);
  const read = vi.fn<MigrationOptions['read']>();
  const second = createOptions({ read });
  expect(await runMigration(second.options)).toEqual({ ran: false, migrated: [], skipped: [], failed: [] });
  expect(store.texts).toEqual(before);
  expect(second.events).toEqual([]);
  expect(read).not.toHaveBeenCalled();
});

it('never overwrites an existing record, even a corrupt one', async () => {
  for (const key of recordKeys) store.texts.set(key, '');
  const { options, events } = createOptions();
  expect(await runMigration(options)).toMatchObject({
    migrated: ['widgets'],
    skipped: ['savedLocations', 'units', 'notifications'].map((category) => ({
      category,
      reason: 'existing-data',
    })),
  });
  expect(recordKeys.map((key) => store.texts.get(key))).toEqual(['', '', '']);
  expect(events.at(-1)?.[1]).toMatchObject({
    skipped: ['savedLocations:existing-data', 'units:existing-data', 'notifications:existing-data'],
  });
});

it('skips categories without legacy data', async () => {
  const { options, events } = createOptions({ read: async () => emptySnapshot });
  const { migrated, skipped } = await runMigration(options);
  expect(migrated).toEqual([]);
  expect(skipped.map(({ reason }) => reason)).toEqual(Array(4).fill('no-legacy-data'));
  expect(events).toContainEqual(['migration_widgets', { kept: 0, lost: 0 }]);
  expect(flags()).toEqual(['{"version":1}', '1']);
});

it('continues after a category fails', async () => {
  store.failWrites();
  const writeWidgetPlacements = async () => Promise.reject(new Error('no launcher'));
  const { options } = createOptions({ writeWidgetPlacements });
  expect(await runMigration(options)).toMatchObject({
    migrated: ['units', 'notifications'],
    failed: [
      { category: 'savedLocations', error: 'Error: disk error' },
      { category: 'widgets', error: 'Error: no launcher' },
    ],
  });
  expect(flags()).toEqual(['{"version":1}', '1']);
});

it.each([
  ['there is no legacy data', async () => null, []],
  [
    'the read fails',
    async () => Promise.reject(new Error('no database')),
    [['migration_failed', { stage: 'read', error: 'Error: no database' }]],
  ],
])('stores the marker when %s', async (_, read, failures) => {
  const { options, events } = createOptions({ read });
  expect(await runMigration(options)).toEqual({ ran: true, migrated: [], skipped: [], failed: [] });
  expect(flags()).toEqual(['{"version":1}', '0']);
  expect(events.slice(1, -1)).toEqual(failures);
});

it('runs with only the `read` option', async () => {
  expect(await runMigration({ read: async () => snapshot })).toMatchObject({
    migrated: ['savedLocations', 'units', 'notifications'],
    skipped: [{ category: 'widgets', reason: 'no-legacy-data' }],
    failed: [],
  });
});

it.each([
  [undefined, 4_000],
  [50, 50],
])(
  'saves places without names when resolving exceeds the time-out (%s)',
  async (resolveTimeoutMs, limitMs) => {
    vi.useFakeTimers();
    const { options, events } = createOptions({
      resolveLocations: () => new Promise(() => {}),
      resolveTimeoutMs,
    });
    const run = runMigration(options);
    await vi.advanceTimersByTimeAsync(limitMs);
    vi.useRealTimers();

    expect((await run).migrated).toContain('savedLocations');
    expect(store.texts.get(config.savedLocationsStorageKey)).toBe(
      '{"version":2,"savedLocations":[{"woeid":44418},{"woeid":2459115}]}',
    );
    expect(events).toContainEqual([
      'migration_resolve_failed',
      { error: `Error: resolveLocations timed out after ${limitMs}ms` },
    ]);
  },
);

it('backfills the had-legacy-data flag after an interrupted run', async () => {
  store.texts.set(MIGRATION_FLAG_KEY, '{"version":1}');
  const unreadable = createOptions({ read: async () => Promise.reject(new Error('no database')) });
  expect(await runMigration(unreadable.options)).toMatchObject({ ran: false });
  expect(flags()).toEqual(['{"version":1}', undefined]);

  const { options, events } = createOptions();
  expect(await runMigration(options)).toMatchObject({ ran: false, migrated: [] });
  expect(flags()).toEqual(['{"version":1}', '1']);
  expect(events).toEqual([['has_legacy_data_backfilled', { hadLegacyData: true }]]);
});
