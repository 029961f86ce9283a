/** Degrees times this are radians. */
export const RADIANS = Math.PI / 180;
export const EARTH_RADIUS_KM = 6371;
export const DAY_SECONDS = 86_400;
export const YEAR_SECONDS = 365.2422 * DAY_SECONDS;
/** 1 January 2000, noon: from there the formulas for sun and moon count their days. */
export const EPOCH_2000 = 946_728_000;
/** 1 January 2026: the weather's noise counts time from there, so that its coordinates stay small and exact. */
export const WEATHER_EPOCH = Date.UTC(2026, 0, 1) / 1000;
