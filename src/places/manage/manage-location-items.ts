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
