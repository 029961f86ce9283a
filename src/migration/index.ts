export { MigrationGate } from './migration-gate';
export { MIGRATION_FLAG_KEY } from './run-migration';
