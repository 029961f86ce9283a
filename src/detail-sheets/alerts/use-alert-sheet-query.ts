import { useLocalSearchParams } from 'expo-router';
import { GetLocationConditionDocument } from '@/graphql/documents';
import { uncountedSuccess } from '@/graphql/link-chain/outage-links';
import { cacheFirst } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import type { PlaceParams, RouteParam } from '@/pager/route-place';
import { useSheetQueryInput } from '@/pager/use-sheet-query-input';
import { useAlerts } from './use-alerts';

export type AlertSheetParams = PlaceParams & { alertIndex?: RouteParam; alertId?: RouteParam };

/** The alerts and the identity of the place that the current route is about. */
export function useAlertSheetQuery() {
  const params: AlertSheetParams = useLocalSearchParams();
  const { isAmbientFallback, ...place } = useSheetQueryInput();
  const alerts = useAlerts(params.alertId, place);
  const identity = useWeatherQuery(GetLocationConditionDocument, {
    ...cacheFirst(alerts.queryInput),
    // A tapped warning can open before the forecast has loaded.
    context: uncountedSuccess,
  });
  return {
    ...alerts,
    params,
    isAmbientFallback,
    location: identity.data?.zarvoWeatherData?.location,
    locationLoading: identity.loading,
  };
}

export type AlertSheetQuery = ReturnType<typeof useAlertSheetQuery>;
