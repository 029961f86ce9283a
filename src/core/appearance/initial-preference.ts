import type { MigrationResult } from '@/core/migration';
import {
  type DisplayPreference,
  persistInitialDisplayPreference,
  readInitialDisplayPreference,
} from './display-preference';
import { reportFailure } from './report-failure';

/**
 * What holds while the user has saved no choice: the device's scheme for those who start with this version, and
 * dark, as it always was, for those who have used the application before. Decided once and kept.
 */
export async function decideInitialPreference(migration: MigrationResult | null): Promise<DisplayPreference> {
  const stored = await readInitialDisplayPreference().catch((error: unknown) => {
    reportFailure('hydrate-initial')(error);
    return undefined;
  });
  if (stored) return stored;

  const decided = migration?.ran ? 'system' : 'dark';
  // Without the record or the result this would be a guess, which must not last.
  if (stored === null && migration) {
    persistInitialDisplayPreference(decided).catch(reportFailure('persist-initial'));
  }
  return decided;
}
