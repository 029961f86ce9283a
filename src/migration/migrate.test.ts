import { stubStore } from '@/core/storage/testing';
import type { LegacyAndroidData } from '@packages/platform/legacy-data';
import { nativeCalls } from '@packages/platform/testing';
import { migrate } from './migrate';
import { reportMigrationEvent } from './migration-events';

const legacyData: LegacyAndroidData = vi.hoisted(() => {
  const data = {
    prefs: { TEMP_UNIT: 0, key_widget_locations: '12:44418' },
    locations: [{ woeid: 44418, isCurrentLocation: 0, city: 'London' }],
    source: 'files',
  };
  // The native modules are looked up when they are imported.
  globalThis.phoneSetup = { legacyData: data, widgets: {} };
  return data;
});

let store: ReturnType<typeof stubStore>;

const READ = 'legacy-data.readLegacyData';
const HAND_OVER = 'widget-bridge.migrateWidgetPlacements';
const messages = () =>
  nativeCalls('logMessage').map(({ text, severity }) =>
    severity === 'info' ? text : `${severity}: ${text}`,
  );

/** Resolves with the migration's state and its duration under fake timers. */
async function migrateWithin(limitMs: number) {
  const startedAt = Date.now();
  let tookMs: number | undefined;
  const migration = migrate().finally(() => (tookMs = Date.now() - startedAt));
  await vi.advanceTimersByTimeAsync(limitMs);
  expect(tookMs).toBeDefined();
  return { ...(await migration), tookMs };
}

beforeEach(() => {
  vi.useFakeTimers();
  store = stubStore();
  globalThis.phone!.log.length = 0;
  globalThis.phoneSetup = { legacyData, widgets: { migrateWidgetPlacements: { kept: 0, lost: 1 } } };
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => vi.useRealTimers());

it('imports the legacy data once and reports each category', async () => {
  const categories = ['savedLocations', 'units', 'widgets'];
  expect(await migrateWithin(0)).toMatchObject({
    complete: true,
    result: { ran: true, migrated: categories },
    hasMigrated: true,
  });
  expect(nativeCalls('readLegacyData')).toHaveLength(1);
  expect(messages()).toEqual([
    'migration_read: android 2 prefs, 1 locations source=files',
    'migration_widgets: lost 1',
    'migration_completed',
    ...categories.map((category) => `migration: ${category} migrated`),
    'migration: notifications skipped — no-legacy-data',
  ]);

  expect(await migrateWithin(0)).toMatchObject({ result: { ran: false, migrated: [] }, hasMigrated: true });
  expect(nativeCalls('readLegacyData')).toHaveLength(1);
});

it('retries the read after a transient failure', async () => {
  globalThis.phoneSetup!.faults = { [READ]: { error: 'busy' } };
  const migration = migrate();
  await vi.advanceTimersByTimeAsync(599);
  expect(nativeCalls('readLegacyData')).toHaveLength(2);
  globalThis.phoneSetup!.faults = {};
  await vi.advanceTimersByTimeAsync(1);
  expect((await migration).result?.migrated).toContain('savedLocations');
});

it.each([
  ['is absent', undefined, 0, 1],
  ['cannot be read in three tries', { error: 'no database' }, 600, 3],
  ['never arrives', { hangs: true }, 30_000, 1],
])('completes when the legacy data %s', async (_, fault, tookMs, tries) => {
  globalThis.phoneSetup = fault ? { legacyData, faults: { [READ]: fault } } : {};
  expect(await migrateWithin(30_000)).toEqual({
    complete: true,
    result: { ran: true, migrated: [], skipped: [], failed: [] },
    hasMigrated: false,
    tookMs,
  });
  expect(nativeCalls('readLegacyData')).toHaveLength(tries);
  expect([...store.texts.values()]).toEqual(['{"version":1}', '0']);
  expect(nativeCalls('logHandledError')).toMatchObject(
    fault ? [{ attributes: { feature: 'migration', stage: 'read' } }] : [],
  );
});

it('reports malformed legacy data, and completes', async () => {
  globalThis.phoneSetup = { legacyData: { source: 'files' } as LegacyAndroidData };
  expect(await migrateWithin(0)).toMatchObject({ result: { ran: true, migrated: [] }, hasMigrated: false });
  expect(messages()).toContain('error: migration_failed');
});

it('completes with the other categories imported when the widget bridge hangs', async () => {
  globalThis.phoneSetup!.faults = { [HAND_OVER]: { hangs: true } };
  const { result, tookMs } = await migrateWithin(5_000);
  expect(result).toMatchObject({
    migrated: ['savedLocations', 'units'],
    failed: [{ category: 'widgets', error: 'Error: migrateWidgetPlacements timed out after 5000ms' }],
  });
  expect(tookMs).toBe(5_000);
  expect(messages()).toContain('error: migration: widgets failed');
});

it.each([
  ['read', () => store.failReads(9)],
  ['write', () => store.failWrites(9)],
])('completes when the store cannot %s', async (_, fail) => {
  fail();
  expect(await migrateWithin(0)).toMatchObject({ complete: true, result: null, hasMigrated: false });
  expect(messages()).toContain('error: migration_unhandled: Error: disk error');
});

it.each([
  [{ kept: 2, lost: 1 }, ['migration_widgets: kept 2', 'migration_widgets: lost 1']],
  [{ kept: 0, lost: 0 }, ['migration_widgets: none']],
  [{}, ['migration_widgets: none']],
])('logs the widget counts %o', (detail, expected) => {
  reportMigrationEvent('migration_widgets', detail);
  expect(messages()).toEqual(expected);
});
