export type Coordinates = { latitude: number; longitude: number };

/** Halves go up, also below zero. */
function round(degrees: number, places: number) {
  const factor = 10 ** places;
  // Adding zero turns a negative zero into the plain one.
  return Math.round(degrees * factor) / factor + 0;
}

/** Four decimals are about ten metres. */
export const normalizeCoordinates = (latitude: number, longitude: number, places = 4): Coordinates => ({
  latitude: round(latitude, places),
  longitude: round(longitude, places),
});

const toPlaceText = ({ latitude, longitude }: Coordinates) =>
  `${latitude.toFixed(3)},${longitude.toFixed(3)}`;

/** Whether two positions agree to three decimals, about a hundred metres. */
export const isSameLocation = (a: Coordinates, b: Coordinates): boolean => toPlaceText(a) === toPlaceText(b);
