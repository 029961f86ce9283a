import type { WeatherQueryInput } from '@/graphql/query-input';

// Sharing has its place on the forecast screen already. Each of these stand-ins gives way to what the feature
// exports under the same name.

/** The place to share, as the parameters of a route. */
export type ShareRouteParams = { woeid: string } | { latitude: string; longitude: string };

/** Null where there is nothing to share: then no share button shows. */
export const useShareRouteParams = (_place: WeatherQueryInput | null): ShareRouteParams | null => null;

export function logShareMenuTap() {}

export function openSharePreview(_params: ShareRouteParams, _entryPoint: 'forecast_button') {}
