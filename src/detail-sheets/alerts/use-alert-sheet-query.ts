import { useLocalSearchParams } from 'expo-router';
import { GetAlertsDocument, GetLocationConditionDocument } from '@/graphql/documents';
import { cacheFirst } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import type { PlaceParams, RouteParam } from '@/pager/route-place';
import { useSheetQueryInput } from '@/pager/use-sheet-query-input';
import { useAlertPlace } from './use-alert-place';

export type AlertSheetParams = PlaceParams & { alertIndex?: RouteParam; alertId?: RouteParam };

/** The alerts and the identity of the place that the current route is about. */
export function useAlertSheetQuery() {
  const params: AlertSheetParams = useLocalSearchParams();
  const { isAmbientFallback, ...place } = useSheetQueryInput();
  const { queryInput, isPending } = useAlertPlace(params.alertId, place);
  const options = cacheFirst(isPending ? null : queryInput);
  const { data, loading } = useWeatherQuery(GetAlertsDocument, options);
  const identity = useWeatherQuery(GetLocationConditionDocument, options);
  return {
    params,
    data,
    loading: loading || isPending,
    queryInput,
    isAmbientFallback,
    location: identity.data?.zarvoWeatherData?.location,
    locationLoading: identity.loading,
  };
}

export type AlertSheetQuery = ReturnType<typeof useAlertSheetQuery>;
