/** How long a card takes to appear once its forecast is there. */
export const FORECAST_FADE_IN_MS = 120;
