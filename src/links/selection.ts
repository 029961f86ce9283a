import type { SavedLocation } from '@/core/places';
import { type DeepLinkSource, isWebLink } from './attribution';
import type { DeepLinkIntent } from './deep-link';

export type DeepLinkSelection =
  | { kind: 'current' }
  | { kind: 'saved'; woeid: number }
  | { kind: 'unsupported' };

const current: DeepLinkSelection = { kind: 'current' };

/** The forecast page that a link selects. The order of the rules matters. */
export function resolveDeepLinkSelection(
  { target }: DeepLinkIntent,
  savedLocations: readonly Pick<SavedLocation, 'woeid'>[],
  currentPlaceWoeid: number | null = null,
  selectionSource: DeepLinkSource = 'other',
  linkSource: DeepLinkSource = selectionSource,
): DeepLinkSelection {
  const [first] = savedLocations;
  const fallback: DeepLinkSelection = first ? { kind: 'saved', woeid: first.woeid } : current;
  if (!target) return fallback;
  if (target.kind === 'current') return current;

  const isCurrentPlace = target.woeid === currentPlaceWoeid;
  if (isCurrentPlace && isWebLink(linkSource, selectionSource)) return current;
  if (savedLocations.some(({ woeid }) => woeid === target.woeid))
    return { kind: 'saved', woeid: target.woeid };
  if (selectionSource === 'universal-link') return { kind: 'unsupported' };
  // A daily forecast for a place that is not saved was subscribed to for the current location.
  return isCurrentPlace || selectionSource === 'daily-notification' ? current : fallback;
}
