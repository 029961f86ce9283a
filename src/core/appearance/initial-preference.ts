import type { MigrationResult } from '@/core/migration';
import {
  type DisplayPreference,
  persistInitialDisplayPreference,
  readInitialDisplayPreference,
} from './display-preference';
import { reportFailure } from './report-failure';

/**
 * The preference while none is saved: "system" on the launch that ran the migration, that is after an install, and
 * "dark" for users of earlier versions, which had no other theme. Decided once and persisted.
 */
export async function decideInitialPreference(migration: MigrationResult | null): Promise<DisplayPreference> {
  const stored = await readInitialDisplayPreference().catch((error: unknown) => {
    reportFailure('hydrate-initial')(error);
    return undefined;
  });
  if (stored) return stored;

  const decided = migration?.ran ? 'system' : 'dark';
  // After a failed read or a failed migration this is only a guess, so it is not persisted.
  if (stored === null && migration) {
    persistInitialDisplayPreference(decided).catch(reportFailure('persist-initial'));
  }
  return decided;
}
