import { type PropsWithChildren, useEffect, useState } from 'react';
import { MigrationContext, type MigrationState } from '@/core/migration';
import { migrate } from './migrate';

let migration: Promise<MigrationState> | undefined;

/** Once per process: StrictMode and a remount share the first run. */
const migrateOnce = () => (migration ??= migrate());

/** Publishes the migration's state, which providers wait for before they hydrate. Never blocks rendering. */
export function MigrationGate({ children }: PropsWithChildren) {
  const [state, setState] = useState<MigrationState>({ complete: false });

  useEffect(() => {
    void migrateOnce().then(setState);
  }, []);

  return <MigrationContext value={state}>{children}</MigrationContext>;
}
