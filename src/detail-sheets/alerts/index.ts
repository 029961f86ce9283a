export { AlertIcon } from './alert-icon';
export { alertTypeFromSeverity } from './alert-type';
export { SEVERITY_TIER_COLORS } from './severity-colors';
