export { AlertIcon } from './alert-icon';
export { ALERT_MODULE_NAME, alertTypeFromSeverity } from './alert-type';
export { SEVERITY_TIER_COLORS } from './severity-colors';
