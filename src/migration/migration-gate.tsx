import { type PropsWithChildren, useEffect, useState } from 'react';
import { MigrationContext, type MigrationState } from '@/core/migration';
import { migrate } from './migrate';

let migration: Promise<MigrationState> | undefined;

/** However often the gate is mounted, the application migrates once in its life. */
const migrateOnce = () => (migration ??= migrate());

/** Tells everything inside when stored records may be read. It draws its children at once. */
export function MigrationGate({ children }: PropsWithChildren) {
  const [state, setState] = useState<MigrationState>({ complete: false });

  useEffect(() => {
    void migrateOnce().then(setState);
  }, []);

  return <MigrationContext value={state}>{children}</MigrationContext>;
}
