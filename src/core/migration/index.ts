import { createContext, use } from 'react';

/** What is imported from the previous application, in this order. */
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
  /** Until then the migration may still write stored records, so providers must not read them. */
  complete: boolean;
  /** Missing when the run has failed. */
  result?: MigrationResult | null;
  hasMigrated?: boolean;
};

/** Provided by `MigrationGate`. Without one there is nothing to wait for. */
export const MigrationContext = createContext<MigrationState>({ complete: true });

/** Whether stored records may be read. */
export const useMigrationComplete = (): boolean => use(MigrationContext).complete;

/** Null until the migration is complete, and when it failed as a whole. */
export const useMigrationResult = (): MigrationResult | null => use(MigrationContext).result ?? null;

/** Whether this or an earlier launch has found data of the previous application. */
export const useHasMigrated = (): boolean => use(MigrationContext).hasMigrated ?? false;

/** Any value under this key means that the migration has run. */
export const MIGRATION_FLAG_KEY = '@zarvo-weather/migration:v1';
