export const ALERT_MODULE_NAME = 'alert';

/** An alert's type in analytics and share texts, such as "red-alert". */
export const alertTypeFromSeverity = (severity: string): string => `${severity.toLowerCase()}-alert`;
