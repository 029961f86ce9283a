import { useEffect, useEffectEvent } from 'react';
import { useWeatherLocation } from '@/core/location';
import { useIsServiceOut } from '@/core/outage';
import { useRetries } from '@/core/use-retries';
import { useCurrentLanguage } from '@/i18n';
import { currentLocationPage } from '@/pager/forecast-pages';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import type { ForecastQueryContext } from './query-context';
import { useForecastRequests } from './use-forecast-requests';

/**
 * After a move of the device, fetches the weather of the new position and then changes the current location over to it,
 * so that its page never mixes two places and never goes blank.
 */
export function useLocationChange(
  options: Pick<ForecastQueryContext, 'unitSystem' | 'clickthroughConditionsEnabled'>,
) {
  const { location, nextLocation, showLocation } = useWeatherLocation();
  const requests = useForecastRequests();
  const language = useCurrentLanguage();
  const isOut = useIsServiceOut();

  async function fetchNext() {
    const context = { ...options, language, location: nextLocation };
    if (isOut && !(await requests.probe([currentLocationPage], context))) return false;
    return requests.fetchPlace(currentLocationPage, context);
  }

  async function change() {
    if (location === nextLocation) return;
    const hasWeatherToKeep = requests.hasWeather(currentLocationPage, { ...options, language, location });
    if (!hasWeatherToKeep || (await fetchNext())) showLocation(nextLocation);
  }

  const onMove = useEffectEvent(() => void change());
  useEffect(() => onMove(), [nextLocation, isOut]);
  useEffect(() => onReturnToForeground(() => onMove()), []);
  useRetries(location !== nextLocation && nextLocation, () => void change());
}
