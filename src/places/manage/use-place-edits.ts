import { useState } from 'react';
import type { SavedLocation } from '@/core/places';
import { moveLocation } from '@/core/places/saved-location-list';

const isSameOrder = (one: SavedLocation[], other: SavedLocation[]) =>
  one.length === other.length && one.every(({ woeid }, index) => woeid === other[index]?.woeid);

/** The pending list of manage mode. It follows `savedLocations` until the first edit. */
export function usePlaceEdits(savedLocations: SavedLocation[]) {
  const [edited, setEdited] = useState<SavedLocation[] | null>(null);
  /** Frozen at drag start, so that the rows cannot change mid-gesture. */
  const [dragSnapshot, setDragSnapshot] = useState<SavedLocation[] | null>(null);
  const places = dragSnapshot ?? edited ?? savedLocations;

  return {
    places,
    isDragging: dragSnapshot !== null,
    /** The WOEIDs to commit, or null when the edits changed nothing. */
    changedOrder: edited && !isSameOrder(edited, savedLocations) ? edited.map(({ woeid }) => woeid) : null,
    startDrag: () => setDragSnapshot(places),
    /** Also ends a drag in progress. */
    move: (from: number, to: number) => {
      setDragSnapshot(null);
      if (from !== to) setEdited(moveLocation(places, from, to));
    },
    remove: ({ woeid }: Pick<SavedLocation, 'woeid'>) =>
      setEdited(places.filter((place) => place.woeid !== woeid)),
  };
}
