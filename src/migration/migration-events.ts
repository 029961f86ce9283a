import type { MigrationCategory } from '@/core/migration';
import { logMessage, type TelemetrySeverity } from '@/core/telemetry';
import type { WidgetPlacementMigrationResult } from '@/widgets/widget-bridge';

/** The detail of each event, by event name. */
type MigrationEvents = {
  migration_started: undefined;
  migration_failed: { stage: 'read'; error: string };
  migration_resolve_failed: { error: string };
  migration_notifications_mapped: { daily: string; severe: string };
  migration_widgets: Partial<WidgetPlacementMigrationResult>;
  /** A skipped category is written with its reason, as "units:existing-data". */
  migration_completed: { migrated: MigrationCategory[]; skipped: string[]; failed: MigrationCategory[] };
  has_legacy_data_backfilled: { hadLegacyData: boolean };
};

export type ReportMigrationEvent = <Name extends keyof MigrationEvents>(
  name: Name,
  ...detail: MigrationEvents[Name] extends undefined ? [] : [MigrationEvents[Name]]
) => void;

type Message = [text: string, severity?: TelemetrySeverity, detail?: object];

const messages: { [Name in keyof MigrationEvents]: (detail: MigrationEvents[Name]) => Message[] } = {
  migration_started: () => [],
  migration_failed: (detail) => [['migration_failed', 'error', detail]],
  migration_resolve_failed: (detail) => [['migration_resolve_failed', 'error', detail]],
  migration_notifications_mapped: ({ daily, severe }) => [
    [`migration: legacy notifications cleared — daily=${daily} severe=${severe}`],
  ],
  migration_widgets: ({ kept = 0, lost = 0 }) => {
    if (kept === 0 && lost === 0) return [['migration_widgets: none']];
    return Object.entries({ kept, lost })
      .filter(([, count]) => count > 0)
      .map(([outcome, count]) => [`migration_widgets: ${outcome} ${count}`]);
  },
  migration_completed: (detail) => [
    ['migration_completed', 'info', detail],
    ...detail.migrated.map((category): Message => [`migration: ${category} migrated`]),
    ...detail.skipped.map((entry): Message => [`migration: ${entry.replace(':', ' skipped — ')}`]),
    ...detail.failed.map((category): Message => [`migration: ${category} failed`, 'error']),
  ],
  has_legacy_data_backfilled: ({ hadLegacyData }) => [
    [`has_legacy_data_backfilled: ${hadLegacyData ? 'yes' : 'no'}`],
  ],
};

export const reportMigrationEvent: ReportMigrationEvent = (name, ...[detail]) => {
  const label = name === 'migration_completed' ? '[legacy-migration] ✅' : '[legacy-migration]';
  console.log(label, name, detail ? JSON.stringify(detail) : '');
  for (const [text, severity, attributes] of messages[name](detail as never)) {
    logMessage(text, severity ?? 'info', attributes && { detail: JSON.stringify(attributes) });
  }
};
