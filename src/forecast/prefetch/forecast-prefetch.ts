import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { DeviceLocation } from '@/core/location';
import { useIsServiceOut, useOutageState } from '@/core/outage';
import type { SavedLocation } from '@/core/places';
import { type UnitSystem, useUnitsPreference } from '@/core/units';
import { useCurrentLanguage } from '@/i18n';
import type { ForecastPage } from '@/pager/forecast-pages';
import { runWhenIdle } from '@platform/idle';
import { onReturnToForeground } from '@platform/return-to-foreground';
import type { RefreshOptions } from './forecast-requests';
import type { ForecastQueryContext } from './query-context';
import { type ForecastRequests, useForecastRequests } from './use-forecast-requests';
import { useProbeAfterFailure, useRetries } from './use-recovery';

const STALE_ON_PAGE_CHANGE_MS = 10 * 60_000;
const STALE_ON_RETURN_MS = 5 * 60_000;
/** Longest wait for idle time before the prefetch starts. */
const LATEST_START_MS = 100;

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
  /** The time of each page's last network refresh, by page key. */
  const refreshTimes = useRef(new Map<string, number>());

  const context: ForecastQueryContext = { location, unitSystem, language, clickthroughConditionsEnabled };
  const currentPage = forecastPages[currentPageIndex];
  const nearbyPages = getNearbyPages(forecastPages, currentPageIndex);

  const runIdlePass = useEffectEvent(async (signal: AbortSignal) => {
    // The thread is also idle while the current page waits for its responses, and those come first.
    await requests.untilQuiet();
    await requests.fetchNamesAndPhotos(forecastPages, context, signal);
    if (signal.aborted) return;
    const renamed = requests.findRenamedPlaces(savedLocations, context);
    if (renamed.length > 0) onLocationsReconciled(renamed);
  });
  useEffect(() => {
    const pass = new AbortController();
    const cancel = runWhenIdle(() => void runIdlePass(pass.signal));
    return () => {
      cancel();
      pass.abort();
    };
  }, [forecastPages, currentPageIndex, location, savedLocations, unitSystem, language]);

  async function refresh(pages: ForecastPage[], options?: RefreshOptions) {
    const refreshed = await requests.refresh(pages, context, options);
    for (const { key } of refreshed) refreshTimes.current.set(key, Date.now());
  }
  const refreshStalePages = useEffectEvent((staleTimeMs: number) => {
    const stale = nearbyPages.filter(
      ({ key }) => Date.now() - (refreshTimes.current.get(key) ?? 0) > staleTimeMs,
    );
    if (stale.length > 0) void refresh(stale, { policy: 'unless-recent' });
  });
  useEffect(() => refreshStalePages(STALE_ON_PAGE_CHANGE_MS), [currentPageIndex]);
  useEffect(() => onReturnToForeground(() => refreshStalePages(STALE_ON_RETURN_MS)), []);

  const { isComplete, retryPrefetch } = useWarmUp(requests, currentPage, context);
  const isOut = useIsServiceOut();
  const isBuildRefused = useOutageState() === 'kill-switch';
  useRetries({ isMissing: (isOut || !isComplete) && !isBuildRefused, isOut }, () => {
    // Only a request can tell whether the service is back, and the current page may be cached or have no place yet.
    if (isOut) void refresh(nearbyPages);
    else retryPrefetch();
  });
  useProbeAfterFailure(() => void requests.refetchConditions(nearbyPages, context));

  async function refetch(): Promise<void> {
    setRefreshing(true);
    if (currentPage) await refresh([currentPage], { wantsOtherPhotos: true });
    setRefreshing(false);
  }

  return { refreshing, refetch, failedRequests: requests.failures };
}

/**
 * Fetches the current page's missing documents after every render: a cached one costs only a cache read.
 * `retryPrefetch` also repeats the requests whose response was partial.
 */
function useWarmUp(
  requests: ForecastRequests,
  page: ForecastPage | undefined,
  context: ForecastQueryContext,
) {
  const { markUnitSystemRefreshSettled } = useUnitsPreference();
  const [isComplete, setIsComplete] = useState(true);
  const latestRun = useRef<AbortSignal>(null);

  async function warmUp(signal: AbortSignal, policy?: 'retry-failed') {
    const isCached = !page || (await requests.warmUp(page, context, signal, policy));
    if (signal.aborted) return;
    markUnitSystemRefreshSettled(context.unitSystem);
    setIsComplete(isCached);
  }

  useEffect(() => {
    const run = new AbortController();
    latestRun.current = run.signal;
    const cancel = runWhenIdle(() => void warmUp(run.signal), LATEST_START_MS);
    return () => {
      cancel();
      run.abort();
    };
  });

  function retryPrefetch() {
    if (latestRun.current) void warmUp(latestRun.current, 'retry-failed');
  }
  return { isComplete, retryPrefetch };
}

/** The current page, then its neighbours. */
const getNearbyPages = (pages: ForecastPage[], current: number): ForecastPage[] =>
  [current, current - 1, current + 1].flatMap((index) => pages[index] ?? []);
