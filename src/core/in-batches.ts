const PLACES_AT_A_TIME = 4;

/** For a request to every saved place: the service takes a few at a time. */
export const inBatches = <Place>(places: readonly Place[]): Place[][] =>
  Array.from({ length: Math.ceil(places.length / PLACES_AT_A_TIME) }, (_, index) =>
    places.slice(index * PLACES_AT_A_TIME, (index + 1) * PLACES_AT_A_TIME),
  );
