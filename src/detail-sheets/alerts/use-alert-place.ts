import { useState } from 'react';
import { useLocation } from '@/core/location';
import { GetAlertsDocument } from '@/graphql/documents';
import { cacheFirst } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import type { RouteParam } from '@/pager/route-place';
import type { SheetQueryInput } from '@/pager/use-sheet-query-input';
import { type AlertsData, activeAlerts } from './active-alerts';

type Place = Pick<SheetQueryInput, 'queryInput' | 'nextQueryInput'>;

/**
 * The place whose alerts a sheet shows. A notification can name an alert that is newer than the cached list, or that
 * concerns a place to which the device has moved since. The alerts are then requested, again after each move, until the
 * named one arrives or the device's position is up to date. From then on the sheet keeps its place.
 */
export function useAlertPlace(alertId: RouteParam, { queryInput, nextQueryInput }: Place) {
  const { isUpdating } = useLocation();
  const [settled, setSettled] = useState<{ search: string; queryInput: Place['queryInput'] }>();
  const isListed = (data: AlertsData) => activeAlerts(data).some(({ id }) => id === alertId);

  const woeid = nextQueryInput && 'woeid' in nextQueryInput ? nextQueryInput.woeid : undefined;
  const search = alertId === undefined ? undefined : JSON.stringify([alertId, woeid]);
  const isSearching = search !== undefined && settled?.search !== search;

  const cached = useWeatherQuery(GetAlertsDocument, { ...cacheFirst(queryInput), fetchPolicy: 'cache-only' });
  const isMissing = isSearching && !isListed(cached.data);
  const latest = useWeatherQuery(GetAlertsDocument, {
    ...cacheFirst(isMissing ? nextQueryInput : null),
    fetchPolicy: 'network-only',
  });
  const mayStillMove = isUpdating && woeid === undefined;
  const isPending = isMissing && !isListed(latest.data) && (latest.loading || mayStillMove);

  const place = isMissing ? nextQueryInput : queryInput;
  if (isSearching && place && !isPending) setSettled({ search, queryInput: place });
  return { queryInput: settled && settled.search === search ? settled.queryInput : place, isPending };
}
