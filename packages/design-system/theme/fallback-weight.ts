/** The `fontWeight` that a ramp's text passes on to the fallback font, for characters that its own font lacks. */
export const fallbackWeight = (rampWeight: number): number => rampWeight;
