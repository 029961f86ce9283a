import type { OperationVariables } from '@apollo/client';
import { useEffect, useState } from 'react';
import { GetDailyForecastDocument } from '@/graphql/documents';
import { useHasEnded } from '@/graphql/response-age';
import { getAppState, onAppStateChange } from '@packages/platform/app-state';
import { LATEST_RESPONSE_MS } from '../prefetch/weather-requests';

/**
 * Whether the stored day has ended and the response about the next one may still come. Without a card in its place, the
 * rest of the sheet would move up, and down again a second later.
 */
export function useIsTodayAwaited(variables: OperationVariables): boolean {
  const hasEnded = useHasEnded(GetDailyForecastDocument, variables);
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    if (!hasEnded) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    function wait() {
      clearTimeout(timer);
      // A day that ends in the background is requested on the return to the foreground.
      if (getAppState() === 'active') timer = setTimeout(() => setIsLate(true), LATEST_RESPONSE_MS);
    }
    wait();
    const unsubscribe = onAppStateChange(wait);
    return () => {
      clearTimeout(timer);
      unsubscribe();
      setIsLate(false);
    };
  }, [hasEnded]);
  return hasEnded && !isLate;
}
