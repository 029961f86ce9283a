import { createContext, use } from 'react';

/** Filled by the gate around the application. Without a gate there is nothing to wait for. */
export const MigrationContext = createContext({ complete: true });

/** Whether the data of the previous application has been taken over, so that stored records may be read. */
export const useMigrationComplete = (): boolean => use(MigrationContext).complete;
