import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useEffect, useEffectEvent, useState } from 'react';
import { useLocation } from '@/core/location';
import { useRetries } from '@/core/use-retries';
import { GetAlertsDocument } from '@/graphql/documents';
import { cacheFirst } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import type { RouteParam } from '@/pager/route-place';
import type { SheetQueryInput } from '@/pager/use-sheet-query-input';
import { type AlertsData, activeAlerts } from './active-alerts';

type Place = Pick<SheetQueryInput, 'queryInput' | 'nextQueryInput'>;
type Source = { queryInput: Place['queryInput']; fetchPolicy: WatchQueryFetchPolicy };

/**
 * The alerts of a sheet and their place. The cached list can lack what the sheet was opened for: a tapped warning may be
 * newer, or concern a place to which the device has moved since. The alerts are then requested, again after each move,
 * until they arrive or the device's position is up to date. From then on the sheet of a certain alert keeps its place,
 * and any other follows the forecast.
 */
export function useAlerts(alertId: RouteParam, { queryInput, nextQueryInput }: Place) {
  const { isUpdating } = useLocation();
  const [settled, setSettled] = useState<Source & { search: string }>();
  const isListed = (data: AlertsData) =>
    activeAlerts(data).some(({ id }) => alertId === undefined || id === alertId);

  const woeid = nextQueryInput && 'woeid' in nextQueryInput ? nextQueryInput.woeid : undefined;
  const search = JSON.stringify([alertId, alertId === undefined ? queryInput : woeid]);
  const isSearching = settled?.search !== search;

  const cached = useWeatherQuery(GetAlertsDocument, { ...cacheFirst(queryInput), fetchPolicy: 'cache-only' });
  const found: Source = isListed(cached.data)
    ? { queryInput, fetchPolicy: 'cache-first' }
    : { queryInput: nextQueryInput, fetchPolicy: 'network-only' };
  const source = isSearching ? found : settled;
  const { data, error, loading, variables, refetch } = useWeatherQuery(GetAlertsDocument, {
    ...cacheFirst(source.queryInput),
    fetchPolicy: source.fetchPolicy,
  });

  const requestNewer = useEffectEvent(() => {
    if (source.queryInput && source.fetchPolicy === 'network-only' && !loading) void refetch();
  });
  // Apollo requests another place by itself, but not the same one for another alert.
  useEffect(() => requestNewer(), [search]);

  useRetries(error && !isListed(data) && search, () => void refetch());

  const mayStillMove = isUpdating && woeid === undefined;
  const isPending = isSearching && !isListed(data) && (loading || mayStillMove);
  if (isSearching && source.queryInput && !isPending) setSettled({ search, ...source });
  return { data, error, loading: loading || isPending, variables, queryInput: source.queryInput };
}
