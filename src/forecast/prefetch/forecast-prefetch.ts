import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { DeviceLocation } from '@/core/location';
import { useIsServiceOut, useOutageState } from '@/core/outage';
import type { SavedLocation } from '@/core/places';
import { type UnitSystem, useUnitsPreference } from '@/core/units';
import { useRetries } from '@/core/use-retries';
import { STALE_MS } from '@/graphql/response-age';
import { useCurrentLanguage } from '@/i18n';
import type { ForecastPage } from '@/pager/forecast-pages';
import { getAppState } from '@packages/platform/app-state';
import { runWhenIdle } from '@packages/platform/idle';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import { type ForecastQueryContext, inputOf } from './query-context';
import { type ForecastRequests, useForecastRequests } from './use-forecast-requests';
import { useProbeAfterFailure } from './use-probe-after-failure';
import type { FetchOptions } from './weather-requests';

const MINUTE_MS = 60_000;
const STALE_ON_RETURN_MS = 5 * MINUTE_MS;
/** Many outages are only a network that is still connecting. */
const FIRST_OUTAGE_RETRY_MS = 3000;
/** Longest wait for idle time before the prefetch starts. */
const LATEST_START_MS = 100;
/** In the background: its own failure, which can come half a minute later, must not start another probe. */
const staleInBackground = { maxAgeMs: STALE_MS, isBackground: true };

type ForecastPrefetchOptions = {
  forecastPages: ForecastPage[];
  location: DeviceLocation['location'];
  savedLocations: SavedLocation[];
  currentPageIndex: number;
  unitSystem: UnitSystem;
  onLocationsReconciled: (renamed: SavedLocation[]) => void;
  clickthroughConditionsEnabled?: boolean;
};

/**
 * Keeps the cache filled and fresh for the forecast pages, which read only the cache. `refetch` refreshes the current
 * page, and resolves when that has ended, in success or failure.
 */
export function useForecastWeatherPrefetch({
  forecastPages,
  location,
  savedLocations,
  currentPageIndex,
  unitSystem,
  onLocationsReconciled,
  clickthroughConditionsEnabled = false,
}: ForecastPrefetchOptions) {
  const language = useCurrentLanguage();
  const requests = useForecastRequests();
  const [refreshing, setRefreshing] = useState(false);

  const context: ForecastQueryContext = { location, unitSystem, language, clickthroughConditionsEnabled };
  const currentPage = forecastPages[currentPageIndex];
  const nearbyPages = getNearbyPages(forecastPages, currentPageIndex);
  const isOut = useIsServiceOut();
  const isServiceAvailable = useOutageState() === 'none';

  const runIdlePass = useEffectEvent(async (signal: AbortSignal) => {
    // The thread is also idle while the current page waits for its responses, and those come first.
    await requests.untilQuiet();
    await requests.fetchNamesAndPhotos(forecastPages, context, signal);
    if (signal.aborted) return;
    const renamed = requests.findRenamedPlaces(savedLocations, context);
    if (renamed.length > 0) onLocationsReconciled(renamed);
  });
  useEffect(() => {
    if (!isServiceAvailable) return;
    const pass = new AbortController();
    const cancel = runWhenIdle(() => void runIdlePass(pass.signal));
    return () => {
      cancel();
      pass.abort();
    };
  }, [isServiceAvailable, forecastPages, currentPageIndex, location, savedLocations, unitSystem, language]);

  const refreshNearby = useEffectEvent((maxAgeMs: number) => {
    void requests.refresh(nearbyPages, context, { maxAgeMs });
  });
  // The cache keeps each place, unit system and language apart, and any of them may have been left hours ago.
  useEffect(() => refreshNearby(STALE_MS), [forecastPages, currentPageIndex, location, unitSystem, language]);
  useEffect(() => onReturnToForeground(() => refreshNearby(STALE_ON_RETURN_MS)), []);

  const { isComplete, update } = useWarmUp(requests, currentPage, context);
  async function retry() {
    // Only a request can tell whether the service is back, and the current page may be cached or have no place yet.
    if (!isOut) await update();
    else if (await requests.probe(nearbyPages, context)) await requests.refresh(nearbyPages, context);
  }
  useRetries(isOut || !isComplete, () => void retry(), FIRST_OUTAGE_RETRY_MS);

  async function probeAndUpdate() {
    if (!(await requests.probe(nearbyPages, context, { isBackground: true }))) return;
    await update();
    // The failure may have ended the refresh of all three pages.
    await Promise.all(
      nearbyPages.slice(1).map((neighbour) => requests.warmUp(neighbour, context, staleInBackground)),
    );
  }
  useProbeAfterFailure(() => void probeAndUpdate());

  const updateWhenStale = useEffectEvent(() => {
    const canUpdate = getAppState() === 'active' && isServiceAvailable;
    if (canUpdate && currentPage && requests.isStale(currentPage, context))
      void update({ skipsFailing: true });
  });
  useEffect(() => requests.onTick(() => updateWhenStale()), [requests]);

  async function refetch(): Promise<void> {
    setRefreshing(true);
    if (currentPage) await requests.refresh([currentPage], context, { wantsOtherPhotos: true });
    setRefreshing(false);
  }

  return { refreshing, refetch };
}

/**
 * Fetches the current page's missing documents after every render: a cached one costs only a cache read. What has failed
 * is requested again with the next page, units or language, and after an outage. Otherwise that is left to `update`,
 * which also refreshes what is stale. Nothing leaves the screen when it fails.
 */
function useWarmUp(
  requests: ForecastRequests,
  page: ForecastPage | undefined,
  context: ForecastQueryContext,
) {
  const { markUnitSystemRefreshSettled } = useUnitsPreference();
  const key = JSON.stringify([page && inputOf(page, context), context.unitSystem, context.language]);
  // A key and not a flag: the next page then starts with short retry intervals, whatever this one lacks.
  const [incompleteKey, setIncompleteKey] = useState<string>();
  const setIsComplete = (isComplete: boolean) => setIncompleteKey(isComplete ? undefined : key);

  const isOut = useIsServiceOut();
  const latestKey = useRef<string>(undefined);
  // Not in the warm-up, which waits for idle time: a short outage ends before that.
  useEffect(() => {
    if (isOut) latestKey.current = undefined;
  }, [isOut]);

  async function warmUp(signal: AbortSignal) {
    const skipsFailing = isOut || latestKey.current === key;
    if (!isOut) latestKey.current = key;
    const isCached = !page || (await requests.warmUp(page, context, { signal, skipsFailing }));
    if (signal.aborted) return;
    markUnitSystemRefreshSettled(context.unitSystem);
    setIsComplete(isCached);
  }

  useEffect(() => {
    const run = new AbortController();
    const cancel = runWhenIdle(() => void warmUp(run.signal), LATEST_START_MS);
    return () => {
      cancel();
      run.abort();
    };
  });

  async function update(options?: Pick<FetchOptions, 'skipsFailing'>) {
    if (page) setIsComplete(await requests.warmUp(page, context, { ...staleInBackground, ...options }));
  }
  return { isComplete: incompleteKey !== key, update };
}

/** The current page, then its neighbours. */
const getNearbyPages = (pages: ForecastPage[], current: number): ForecastPage[] =>
  [current, current - 1, current + 1].flatMap((index) => pages[index] ?? []);
