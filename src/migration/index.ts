export { MigrationGate } from './migration-gate';
