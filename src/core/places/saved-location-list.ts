export type SavedLocation = {
  /** The weather service's identifier of the place, unique in the list. */
  woeid: number;
  name: string;
  /** A fuller name, where there is one. */
  displayName?: string;
  /** Disambiguates the name, such as its state and country. */
  contextLabel: string;
  centroidLatitude?: number;
  centroidLongitude?: number;
};

const byWoeid = (locations: SavedLocation[]) =>
  new Map(locations.map((location) => [location.woeid, location]));

/** Of duplicate entries, the first gives the position and the last the fields. */
export const uniqueByWoeid = (locations: SavedLocation[]): SavedLocation[] => [
  ...byWoeid(locations).values(),
];

/** The stored places, then those saved before hydration, whose fields are newer and win. */
export const mergeLocations = (stored: SavedLocation[], inMemory: SavedLocation[]): SavedLocation[] =>
  uniqueByWoeid([...stored, ...inMemory]);

/** Leaves a place that is saved already as it is. */
export const addLocation = (locations: SavedLocation[], added: SavedLocation): SavedLocation[] =>
  locations.some(({ woeid }) => woeid === added.woeid) ? locations : [...locations, added];

export function moveLocation(locations: SavedLocation[], from: number, to: number): SavedLocation[] {
  if (from === to || !(from in locations) || !(to in locations)) return locations;
  const moved = [...locations];
  moved.splice(to, 0, ...moved.splice(from, 1));
  return moved;
}

/** The saved places among the given ones, in the given order. */
export function pickLocations(locations: SavedLocation[], woeids: number[]): SavedLocation[] {
  const saved = byWoeid(locations);
  return woeids.flatMap((woeid) => saved.get(woeid) ?? []);
}

/** Replaces saved places with updated versions, each at its position. */
export function updateLocations(locations: SavedLocation[], newer: SavedLocation[]): SavedLocation[] {
  const updated = byWoeid(newer);
  return locations.some(({ woeid }) => updated.has(woeid))
    ? locations.map((location) => updated.get(location.woeid) ?? location)
    : locations;
}
