export type Coordinates = { latitude: number; longitude: number };

/** Rounds halves toward positive infinity, as `Math.round` does. */
function round(degrees: number, decimals: number) {
  const factor = 10 ** decimals;
  // `+ 0` turns -0 into 0.
  return Math.round(degrees * factor) / factor + 0;
}

/** Four decimals are about ten metres. */
export const normalizeCoordinates = (latitude: number, longitude: number, decimals = 4): Coordinates => ({
  latitude: round(latitude, decimals),
  longitude: round(longitude, decimals),
});

const METRES_PER_DEGREE = 111_320;

/** In metres. A flat-earth distance, which is exact enough over a few kilometres. */
export function measureDistance(from: Coordinates, to: Coordinates): number {
  const north = (to.latitude - from.latitude) * METRES_PER_DEGREE;
  const east =
    (to.longitude - from.longitude) * METRES_PER_DEGREE * Math.cos((from.latitude * Math.PI) / 180);
  return Math.hypot(north, east);
}

const toComparisonKey = ({ latitude, longitude }: Coordinates) =>
  `${latitude.toFixed(3)},${longitude.toFixed(3)}`;

/** Whether two positions agree to three decimals, about a hundred metres. */
export const isSameLocation = (a: Coordinates, b: Coordinates): boolean =>
  toComparisonKey(a) === toComparisonKey(b);
