import type { SavedLocation } from '@/core/places';

export type ManageLocationItem = { id: string; label: string; woeid: number };

export const toManageLocationItem = ({ woeid, name }: SavedLocation): ManageLocationItem => ({
  id: String(woeid),
  label: name,
  woeid,
});

/** Orders the items by a map from id to slot. Null unless the map fills each slot exactly once. */
export function reorderManageLocationsFromPositions(
  items: ManageLocationItem[],
  positions: Record<string, number> | undefined,
): ManageLocationItem[] | null {
  const reordered = items.flatMap((_, slot) => items.find(({ id }) => positions?.[id] === slot) ?? []);
  return items.length > 0 && reordered.length === items.length ? reordered : null;
}

/** The indexes between which a drag has moved an item. Equal when the positions do not fit the items. */
export function findManageLocationMove(
  items: ManageLocationItem[],
  id: string,
  positions: Record<string, number>,
): { from: number; to: number } {
  // The positions come from the UI thread and can lag behind `items`.
  const reordered = reorderManageLocationsFromPositions(items, positions) ?? items;
  const indexIn = (list: ManageLocationItem[]) => list.findIndex((item) => item.id === id);
  return { from: Math.max(0, indexIn(items)), to: Math.max(0, indexIn(reordered)) };
}
