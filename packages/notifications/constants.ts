// The sending backend uses the same values.
export const SEVERE_ANDROID_CHANNEL_ID = 'severe-alerts';
export const DAILY_ANDROID_CHANNEL_ID = 'daily-forecasts';
export const DAILY_NOTIFICATION_TYPE = 'daily';
export const DAILY_CATEGORY = 'ZARVO_WEATHER_DAILY_FORECAST';
export const FIRESTORE_DATABASE_ID = 'brackwell';
