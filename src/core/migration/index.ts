import { createContext, use } from 'react';

/** What is taken over from the previous application, in this order. */
export type MigrationCategory = 'savedLocations' | 'units' | 'notifications' | 'widgets';
export type MigrationSkipReason = 'existing-data' | 'no-legacy-data';

export type MigrationResult = {
  /** False on every launch after the one that looked for data of the previous application. */
  ran: boolean;
  migrated: MigrationCategory[];
  skipped: { category: MigrationCategory; reason: MigrationSkipReason }[];
  failed: { category: MigrationCategory; error: string }[];
};

export type MigrationState = {
  /** Until then stored records may still be written, so nobody reads them. */
  complete: boolean;
  /** Missing when the run has failed. */
  result?: MigrationResult | null;
  hasMigrated?: boolean;
};

/** Filled by the gate around the application. Without a gate there is nothing to wait for. */
export const MigrationContext = createContext<MigrationState>({ complete: true });

/** Whether the data of the previous application has been taken over, so that stored records may be read. */
export const useMigrationComplete = (): boolean => use(MigrationContext).complete;

/** What this launch has taken over. Null until that is complete, and when it has failed as a whole. */
export const useMigrationResult = (): MigrationResult | null => use(MigrationContext).result ?? null;

/** Whether this or an earlier launch has found data of the previous application. */
export const useHasMigrated = (): boolean => use(MigrationContext).hasMigrated ?? false;

/** Any text under this key says that the migration has run. */
export const MIGRATION_FLAG_KEY = '@zarvo-weather/migration:v1';
