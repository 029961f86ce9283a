export type SavedLocation = {
  /** The weather service's identifier of the place, unique in the list. */
  woeid: number;
  name: string;
  /** A fuller name, where there is one. */
  displayName?: string;
  /** What places the name, such as its state and country. */
  contextLabel: string;
  centroidLatitude?: number;
  centroidLongitude?: number;
};

const byWoeid = (locations: SavedLocation[]) =>
  new Map(locations.map((location) => [location.woeid, location]));

/** Of several entries for a place the first gives the position and the last the members. */
export const onePerPlace = (locations: SavedLocation[]): SavedLocation[] => [...byWoeid(locations).values()];

/** The stored places, then the ones that only the holder has. What the holder knows of a place is newer. */
export const mergeLocations = (stored: SavedLocation[], held: SavedLocation[]): SavedLocation[] =>
  onePerPlace([...stored, ...held]);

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

/** Replaces saved places by newer forms of them, each at its position. */
export function renewLocations(locations: SavedLocation[], newer: SavedLocation[]): SavedLocation[] {
  const renewed = byWoeid(newer);
  return locations.some(({ woeid }) => renewed.has(woeid))
    ? locations.map((location) => renewed.get(location.woeid) ?? location)
    : locations;
}
