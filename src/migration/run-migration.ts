import { config } from '@/core/config';
import {
  MIGRATION_FLAG_KEY,
  type MigrationCategory,
  type MigrationResult,
  type MigrationSkipReason,
} from '@/core/migration';
import { setVersionedStoragePayload, type VersionedStoragePayload } from '@/core/storage/versioned-payload';
import type { NotificationPreferences } from '@/notifications/notification-preferences-record';
import type { WidgetPlacement, WidgetPlacementMigrationResult } from '@/widgets/widget-bridge';
import { getItem, setItem } from '@packages/platform/key-value-store';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import { mapNotifications, mapSavedLocations, mapUnits, mapWidgetPlacements } from './legacy-mappers';
import type { LegacyPlaces, LegacySnapshot } from './legacy-snapshot';
import type { ReportMigrationEvent } from './migration-events';

/** Holds "1" when the migration found legacy data, else "0". */
export const HAD_LEGACY_DATA_FLAG_KEY = '@zarvo-weather/migration:has-migrated';

const DEFAULT_RESOLVE_TIMEOUT_MS = 4_000;

export type MigrationOptions = {
  /** Resolves with null when there is no legacy data. */
  read: () => Promise<LegacySnapshot | null>;
  /** Finds the names of the saved places. */
  resolveLocations?: (woeids: number[]) => Promise<LegacyPlaces>;
  resolveTimeoutMs?: number;
  writeWidgetPlacements?: (placements: WidgetPlacement[]) => Promise<WidgetPlacementMigrationResult>;
  analytics?: ReportMigrationEvent;
};

type Outcome = 'migrated' | MigrationSkipReason;

const isStored = async (key: string) => (await getItem(key)) !== null;

const writeHadLegacyData = (hadLegacyData: boolean) =>
  setItem(HAD_LEGACY_DATA_FLAG_KEY, hadLegacyData ? '1' : '0');

/** Never overwrites: an existing record is newer than the legacy data. */
async function importRecord(
  key: string,
  map: () => VersionedStoragePayload | null | Promise<VersionedStoragePayload | null>,
): Promise<Outcome> {
  if (await isStored(key)) return 'existing-data';
  const payload = await map();
  if (!payload) return 'no-legacy-data';
  await setVersionedStoragePayload(key, payload);
  return 'migrated';
}

function describeNotifications({ daily, severe }: NotificationPreferences) {
  const list = (locations: unknown[]) => `[${locations.join(',') || 'none'}]`;
  return {
    daily: daily.enabled ? `on@${daily.time} ${list(daily.locations)}` : 'off',
    severe: severe.enabled ? `on ${list(severe.locations)}` : 'off',
  };
}

/** One importer per category. They run in key order. */
function createImporters(
  snapshot: LegacySnapshot,
  {
    resolveLocations,
    resolveTimeoutMs = DEFAULT_RESOLVE_TIMEOUT_MS,
    writeWidgetPlacements,
    analytics,
  }: MigrationOptions,
): Record<MigrationCategory, () => Promise<Outcome>> {
  const savedWoeids = mapSavedLocations(snapshot).savedLocations.map(({ woeid }) => woeid);

  async function resolveNames() {
    if (!resolveLocations) return undefined;
    try {
      return await withTimeLimit('resolveLocations', resolveTimeoutMs, resolveLocations(savedWoeids));
    } catch (error) {
      analytics?.('migration_resolve_failed', { error: String(error) });
      return undefined;
    }
  }

  return {
    savedLocations: () =>
      importRecord(config.savedLocationsStorageKey, async () => {
        if (savedWoeids.length === 0) return null;
        const { version, savedLocations } = mapSavedLocations(snapshot, await resolveNames());
        return { version, savedLocations };
      }),

    units: () => importRecord(config.unitsPreferenceStorageKey, () => mapUnits(snapshot)),

    async notifications() {
      const payload = mapNotifications(snapshot, savedWoeids);
      const outcome = await importRecord(config.notificationPreferencesStorageKey, () => payload);
      if (payload && outcome === 'migrated')
        analytics?.('migration_notifications_mapped', describeNotifications(payload.preferences));
      return outcome;
    },

    async widgets() {
      if (!writeWidgetPlacements) return 'no-legacy-data';
      const placements = mapWidgetPlacements(snapshot, savedWoeids);
      const isEmpty = placements.length === 0;
      const counts = isEmpty ? { kept: 0, lost: 0 } : await writeWidgetPlacements(placements);
      analytics?.('migration_widgets', counts);
      return isEmpty ? 'no-legacy-data' : 'migrated';
    },
  };
}

/** A run that was interrupted may have stored the marker but not this flag. */
async function backfillHadLegacyData({ read, analytics }: MigrationOptions) {
  if (await isStored(HAD_LEGACY_DATA_FLAG_KEY)) return;
  try {
    const hadLegacyData = (await read()) !== null;
    await writeHadLegacyData(hadLegacyData);
    analytics?.('has_legacy_data_backfilled', { hadLegacyData });
  } catch {
    // The next launch tries again.
  }
}

/**
 * Imports the previous application's data, once per installation: failed categories are not retried. Rejects only
 * when the marker or the had-legacy-data flag cannot be read or written.
 */
export async function runMigration(options: MigrationOptions): Promise<MigrationResult> {
  const result: MigrationResult = { ran: true, migrated: [], skipped: [], failed: [] };
  if (await isStored(MIGRATION_FLAG_KEY)) {
    await backfillHadLegacyData(options);
    return { ...result, ran: false };
  }

  const { read, analytics } = options;
  analytics?.('migration_started');
  const snapshot = await read().catch((error: unknown) => {
    analytics?.('migration_failed', { stage: 'read', error: String(error) });
    return null;
  });

  const importers = snapshot ? Object.entries(createImporters(snapshot, options)) : [];
  for (const [name, importCategory] of importers) {
    const category = name as MigrationCategory;
    try {
      const outcome = await importCategory();
      if (outcome === 'migrated') result.migrated.push(category);
      else result.skipped.push({ category, reason: outcome });
    } catch (error) {
      result.failed.push({ category, error: String(error) });
    }
  }

  await setVersionedStoragePayload(MIGRATION_FLAG_KEY, { version: 1 });
  await writeHadLegacyData(snapshot !== null);
  analytics?.('migration_completed', {
    migrated: result.migrated,
    skipped: result.skipped.map(({ category, reason }) => `${category}:${reason}`),
    failed: result.failed.map(({ category }) => category),
  });
  return result;
}
