import type { OperationVariables } from '@apollo/client';
import { use, useEffect, useState } from 'react';
import { useIsServiceOut } from '@/core/outage';
import { GetDailyForecastDocument } from '@/graphql/documents';
import { useHasEnded } from '@/graphql/response-age';
import { getAppState, onAppStateChange } from '@packages/platform/app-state';
import { PageActivityContext } from '../page/page-activity';
import { LATEST_RESPONSE_MS } from '../prefetch/weather-requests';

/**
 * Whether the cached day has ended and the response about the next one is not late yet. Today's card then keeps its
 * place, which avoids two layout shifts.
 */
export function useIsTodayAwaited(variables: OperationVariables): boolean {
  const hasEnded = useHasEnded(GetDailyForecastDocument, variables);
  const isOut = useIsServiceOut();
  const isDue = hasEnded && !isOut;
  const { isActivePage } = use(PageActivityContext);
  const [isLate, setIsLate] = useState(false);
  if (isLate && !isDue) setIsLate(false);

  useEffect(() => {
    if (!isDue || !isActivePage) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    function wait() {
      clearTimeout(timer);
      // Nothing is requested in the background.
      if (getAppState() === 'active') timer = setTimeout(() => setIsLate(true), LATEST_RESPONSE_MS);
    }
    wait();
    const unsubscribe = onAppStateChange(wait);
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, [isDue, isActivePage]);
  return hasEnded && !isLate;
}
