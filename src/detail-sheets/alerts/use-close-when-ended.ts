import { router, useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { activeAlerts } from './active-alerts';
import type { AlertSheetQuery } from './use-alert-sheet-query';

/** Closes the alert sheets when all alerts that they have shown for their place have ended. */
export function useCloseWhenEnded({ data, queryInput }: AlertSheetQuery) {
  const isOnTop = useIsFocused();
  const place = JSON.stringify(queryInput);
  const [shownPlace, setShownPlace] = useState<string>();
  const hasAlerts = activeAlerts(data).length > 0;
  if (hasAlerts && shownPlace !== place) setShownPlace(place);
  // Without any data, the alerts may only have failed to load in a new language.
  const haveEnded = !hasAlerts && shownPlace === place && !!data?.zarvoWeatherData;
  useEffect(() => {
    if (haveEnded && isOnTop) router.dismissAll();
  }, [haveEnded, isOnTop]);
}
