/** Radians per degree. */
export const RADIANS = Math.PI / 180;
export const EARTH_RADIUS_KM = 6371;
export const DAY_SECONDS = 86_400;
export const YEAR_SECONDS = 365.2422 * DAY_SECONDS;
/** J2000 (1 January 2000, noon UTC), the epoch of the solar and lunar formulas. */
export const EPOCH_2000 = 946_728_000;
/** The time origin of the weather noise, recent so that its coordinates stay small and precise. */
export const WEATHER_EPOCH = Date.UTC(2026, 0, 1) / 1000;
