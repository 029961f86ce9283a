import { useState } from 'react';
import type { SavedLocation } from '@/core/places';
import { moveLocation } from '@/core/places/saved-location-list';

const isSameOrder = (one: SavedLocation[], other: SavedLocation[]) =>
  one.length === other.length && one.every(({ woeid }, index) => woeid === other[index]?.woeid);

/** The saved places while the user edits them. Before the first edit they follow what is saved elsewhere. */
export function usePlaceEdits(savedLocations: SavedLocation[]) {
  const [edited, setEdited] = useState<SavedLocation[] | null>(null);
  /** The list as it was when the drag under way began: under a finger nothing may change. */
  const [held, setHeld] = useState<SavedLocation[] | null>(null);
  const places = held ?? edited ?? savedLocations;

  return {
    places,
    isDragging: held !== null,
    /** The identifiers of the places to save. Null when the edits have changed nothing. */
    changedOrder: edited && !isSameOrder(edited, savedLocations) ? edited.map(({ woeid }) => woeid) : null,
    startDrag: () => setHeld(places),
    /** Ends a drag, too, if there is one. */
    move: (from: number, to: number) => {
      setHeld(null);
      if (from !== to) setEdited(moveLocation(places, from, to));
    },
    remove: (removed: SavedLocation) => setEdited(places.filter((place) => place !== removed)),
  };
}
