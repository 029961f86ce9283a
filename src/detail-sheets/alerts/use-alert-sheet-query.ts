import { useLocalSearchParams } from 'expo-router';
import { GetAlertsDocument, GetLocationConditionDocument } from '@/graphql/documents';
import type { WeatherAlert } from '@/graphql/documents/alerts';
import { cacheFirst } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import type { PlaceParams, RouteParam } from '@/pager/route-place';
import { useSheetQueryInput } from '@/pager/use-sheet-query-input';

export type AlertSheetParams = PlaceParams & { alertIndex?: RouteParam; alertId?: RouteParam };

/** The alerts and the identity of the place that the current route is about. */
export function useAlertSheetQuery() {
  const params: AlertSheetParams = useLocalSearchParams();
  const { queryInput, isAmbientFallback } = useSheetQueryInput();
  const options = cacheFirst(queryInput);
  const { data, loading } = useWeatherQuery(GetAlertsDocument, options);
  const identity = useWeatherQuery(GetLocationConditionDocument, options);
  return {
    params,
    data,
    loading,
    queryInput,
    isAmbientFallback,
    location: identity.data?.zarvoWeatherData?.location,
    locationLoading: identity.loading,
  };
}

export type AlertSheetQuery = ReturnType<typeof useAlertSheetQuery>;

export const activeAlerts = (data: AlertSheetQuery['data']): WeatherAlert[] =>
  data?.zarvoWeatherData?.alerts?.active?.filter((alert) => alert !== null) ?? [];
