/** The fade of a card that replaces its skeleton. */
export const FORECAST_FADE_IN_MS = 120;
