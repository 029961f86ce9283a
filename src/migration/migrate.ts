import type { MigrationState } from '@/core/migration';
import { logHandledError, logMessage } from '@/core/telemetry';
import { migrateWidgetPlacements } from '@/widgets/widget-bridge';
import { getItem } from '@packages/platform/key-value-store';
import { readLegacyAndroidData } from '@packages/platform/legacy-data';
import { withRetries } from '@packages/platform/with-retries';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import { buildDevFallbackSnapshot } from './dev-fallback';
import { createLegacyAndroidReader, type LegacyAndroidReader } from './legacy-android';
import { reportMigrationEvent } from './migration-events';
import { HAD_LEGACY_DATA_FLAG_KEY, runMigration } from './run-migration';

/** The migration runs only once, so a transient failure would lose the legacy data for good. */
const READ_PAUSES_MS = [300, 300];

// The providers hydrate only after the migration, so a native call that hangs would keep the splash up.
const READ_LIMIT_MS = 30_000;
const WIDGETS_LIMIT_MS = 5_000;

async function readAndReport() {
  const reading = withRetries(readLegacyAndroidData, READ_PAUSES_MS);
  const data = await withTimeLimit('readLegacyData', READ_LIMIT_MS, reading).catch((error: unknown) => {
    // The reader takes a failure for "no data" and the run completes: only this report shows the loss.
    logHandledError(error, { feature: 'migration', stage: 'read' });
    throw error;
  });
  // Malformed data must not throw here: the reader rejects it, and the run reports that.
  const found = data
    ? `${Object.keys(data.prefs ?? {}).length} prefs, ${data.locations?.length ?? 0} locations`
    : 'null';
  logMessage(`migration_read: android ${found} source=${data ? data.source : 'n/a'}`);
  return data;
}

const createReader = () =>
  createLegacyAndroidReader({
    readData: readAndReport,
    devFallback: buildDevFallbackSnapshot({
      dictionaryJson: process.env.EXPO_PUBLIC_LEGACY_DICTIONARY,
      trial: process.env.EXPO_PUBLIC_LEGACY_TRIAL,
      legacyAppVersion: process.env.EXPO_PUBLIC_LEGACY_VERSION,
    }),
    // Switch on locally to migrate the fallback. A device without legacy data must never get sample places.
    isDev: false,
  });

async function readHasMigrated() {
  try {
    return (await getItem(HAD_LEGACY_DATA_FLAG_KEY)) === '1';
  } catch (error) {
    logMessage(`has_migrated_flag_read_failed: ${String(error)}`, 'error');
    return false;
  }
}

/** Runs the migration against the native modules and telemetry. Never rejects. */
export async function migrate(): Promise<MigrationState> {
  // Created on first use: launches after the first never evaluate the readers.
  let reader: LegacyAndroidReader | undefined;
  const getReader = () => (reader ??= createReader());

  const result = await runMigration({
    read: () => getReader().read(),
    resolveLocations: (woeids) => getReader().resolveLocations(woeids),
    writeWidgetPlacements: (placements) =>
      withTimeLimit('migrateWidgetPlacements', WIDGETS_LIMIT_MS, migrateWidgetPlacements(placements)),
    analytics: reportMigrationEvent,
  }).catch((error: unknown) => {
    logMessage(`migration_unhandled: ${String(error)}`, 'error');
    return null;
  });
  return { complete: true, result, hasMigrated: await readHasMigrated() };
}
