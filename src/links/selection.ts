import type { SavedLocation } from '@/core/places';
import { type DeepLinkAttribution, type DeepLinkSource, isNotificationSource } from './parse/attribution';
import { type DeepLinkIntent, getTargetWoeid } from './parse/deep-link';

export type ParsedLink = { intent: DeepLinkIntent; attribution: DeepLinkAttribution };

export type DeepLinkSelection =
  | { kind: 'current' }
  /** With a `record`, the place is still to be saved. */
  | { kind: 'saved'; woeid: number; record?: SavedLocation }
  | { kind: 'unsupported' };

const current: DeepLinkSelection = { kind: 'current' };

/** Whether the user opened a page of the web site, as opposed to a notification that carried its URL. */
const isWebLink = (source: DeepLinkSource, selectionSource: DeepLinkSource): boolean =>
  selectionSource === 'universal-link' && !isNotificationSource(source);

/** A web link saves its place unless the device is there, so only it is worth a request or a wait for the position. */
export const mustKnowCurrentPlace = ({ intent, attribution }: ParsedLink): boolean =>
  getTargetWoeid(intent) !== undefined &&
  isWebLink(attribution.source, attribution.selectionSource ?? attribution.source);

/** The forecast page that a link selects, and whether it saves the place. The order of the rules matters. */
export function resolveDeepLinkSelection(
  { intent: { target }, attribution }: ParsedLink,
  savedLocations: readonly Pick<SavedLocation, 'woeid'>[],
  currentPlaceWoeid: number | null = null,
): DeepLinkSelection {
  const { source, selectionSource = source, autoSaveLocation: record } = attribution;
  const [first] = savedLocations;
  const fallback: DeepLinkSelection = first ? { kind: 'saved', woeid: first.woeid } : current;
  if (!target) return fallback;
  if (target.kind === 'current') return current;

  const { woeid } = target;
  const isCurrentPlace = woeid === currentPlaceWoeid;
  if (isCurrentPlace && isWebLink(source, selectionSource)) return current;
  if (savedLocations.some((place) => place.woeid === woeid)) return { kind: 'saved', woeid };
  if (selectionSource === 'universal-link')
    return record?.woeid === woeid ? { kind: 'saved', woeid, record } : { kind: 'unsupported' };
  // A daily forecast for a place that is not saved was subscribed to for the current location.
  return isCurrentPlace || selectionSource === 'daily-notification' ? current : fallback;
}
