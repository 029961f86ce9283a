import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { activeAlerts } from './active-alerts';
import type { AlertSheetQuery } from './use-alert-sheet-query';

/** Closes the alert sheets when their place has no alerts, or no longer any. */
export function useCloseWhenEnded({ data, error, loading, variables }: AlertSheetQuery) {
  // The exported `router` belongs to the newest React root, whose screens an older one must leave alone.
  const router = useRouter();
  const isOnTop = useIsFocused();
  const list = JSON.stringify(variables);
  const [shownList, setShownList] = useState<string>();
  const hasAlerts = activeAlerts(data).length > 0;
  if (hasAlerts && shownList !== list) setShownList(list);
  // After an error, only alerts that were there before are known to have ended.
  const isKnown = !error || shownList === list;
  const hasNone = !hasAlerts && !loading && Boolean(data?.zarvoWeatherData) && isKnown;
  useEffect(() => {
    if (hasNone && isOnTop) router.dismissAll();
  }, [hasNone, isOnTop, router]);
}
