/** The alerts, as analytics knows them. */
export const ALERT_MODULE_NAME = 'alert';

/** The name of an alert in analytics and in its share texts: "red-alert". */
export const alertTypeFromSeverity = (severity: string): string => `${severity.toLowerCase()}-alert`;
