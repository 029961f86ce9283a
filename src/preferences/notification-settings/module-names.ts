/** The analytics module, and screen name, of each type's settings. */
export const moduleNames = { daily: 'daily_notifications', severe: 'severe_notifications' } as const;
