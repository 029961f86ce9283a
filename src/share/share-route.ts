import { router } from 'expo-router';
import type { WeatherQueryInput } from '@/graphql/query-input';
import type { ShareEntryPoint } from './share-types';
import { useIsSharingAvailable } from './use-is-sharing-available';
import { useSharePlace } from './use-share-place';

export type ShareRouteParams = { woeid: string } | { latitude: string; longitude: string };

export const openSharePreview = (params: ShareRouteParams, entryPoint: ShareEntryPoint) =>
  router.push({ pathname: '/share', params: { ...params, entryPoint } });

/**
 * The route parameters of a place's preview, or null when the place cannot be shared. By default a place counts as
 * shareable until the service says that it has no link, so the button does not pop in late. `requireLink` waits for
 * the link instead.
 */
export function useShareRouteParams(
  queryInput: WeatherQueryInput | null,
  { requireLink = false, cacheOnly = false } = {},
): ShareRouteParams | null {
  const input = useIsSharingAvailable() ? queryInput : null;
  const { linkUrl, isKnown } = useSharePlace(input, { cacheOnly });
  if (!input || (!linkUrl && (requireLink || isKnown))) return null;
  return 'woeid' in input
    ? { woeid: String(input.woeid) }
    : { latitude: String(input.latitude), longitude: String(input.longitude) };
}
