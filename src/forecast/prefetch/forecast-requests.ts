import type { ApolloClient } from '@apollo/client';
import { inBatches } from '@/core/in-batches';
import { emitOutageEvent } from '@/core/outage/outage-events';
import type { SavedLocation } from '@/core/places';
import {
  GetAlertsDocument,
  GetCurrentConditionsDocument,
  GetLocationConditionDocument,
} from '@/graphql/documents';
import { STALE_MS } from '@/graphql/response-age';
import type { WeatherCache } from '@/graphql/weather-cache';
import type { ForecastPage } from '@/pager/forecast-pages';
import { untilIdle } from '@packages/platform/idle';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import {
  aboveFoldDocuments,
  belowFoldDocuments,
  firstCardDocuments,
  pageDocuments,
  type WeatherDocument,
} from './page-documents';
import { createPhotoRequests } from './photo-requests';
import { type ForecastQueryContext, inputOf, requestOf, type VariablesContext } from './query-context';
import { findRenamedPlaces } from './renamed-places';
import { createWeatherRequests, type FetchOptions, LATEST_RESPONSE_MS, REFETCH } from './weather-requests';

/** A document that hangs must not make the answer of the other come too late to prevent an outage. */
const LATE_PROBE_MS = 1000;

/** Data that is out of view waits for the first cards to render: each response would interrupt that render. */
const untilCardsRendered = () => untilIdle(2000);

/**
 * The order in which the cache is filled for the forecast pages. A page without a query input sends nothing. None of
 * these functions rejects: a failed request leaves the cache as it is.
 */
export function createForecastRequests(client: ApolloClient, loadImage: (uri: string) => Promise<unknown>) {
  const requests = createWeatherRequests(client);
  const { prefetchLocationPhotosForPages, hasPhotoRecord } = createPhotoRequests(client, loadImage);

  const requestsOf = (page: ForecastPage, documents: WeatherDocument[], context: VariablesContext) =>
    documents.flatMap((document) => requestOf(page, document, context) ?? []);

  /** Resolves with the responses, or with nothing when one of them is late. */
  const fetchGroup = (
    pages: ForecastPage[],
    documents: WeatherDocument[],
    context: VariablesContext,
    options?: FetchOptions,
  ) => {
    const responses = pages
      .flatMap((page) => requestsOf(page, documents, context))
      .map((request) => requests.fetch(request, options));
    return withTimeLimit('Weather', LATEST_RESPONSE_MS, Promise.all(responses)).catch(() => undefined);
  };

  /** Resolves once no weather request is in flight and the responses have rendered. */
  async function untilQuiet() {
    await requests.untilNoneInFlight();
    await untilCardsRendered();
  }

  /** Fetches the documents of a page's conditions and first cards. */
  const fetchAboveFold = (page: ForecastPage, context: VariablesContext, options?: FetchOptions) =>
    fetchGroup([page], aboveFoldDocuments(), context, options);

  const placeDocuments = (context: ForecastQueryContext) => [
    GetLocationConditionDocument,
    ...pageDocuments(context.clickthroughConditionsEnabled),
  ];

  /** Fetches a page's uncached documents, the visible ones first. Resolves with whether all are cached now. */
  async function warmUp(
    page: ForecastPage,
    context: ForecastQueryContext,
    { signal, ...options }: FetchOptions & { signal?: AbortSignal } = {},
  ) {
    if (!inputOf(page, context)) return true;
    const visible = fetchAboveFold(page, context, options);
    const { isBackground, maxAgeMs, skipsFailing } = options;
    if (!skipsFailing) void prefetchLocationPhotosForPages([page], context, { isBackground, maxAgeMs });
    await visible;
    await untilCardsRendered();
    // The share button needs the name.
    const lowerDocuments = [
      ...belowFoldDocuments(context.clickthroughConditionsEnabled),
      GetLocationConditionDocument,
    ];
    if (!signal?.aborted) await fetchGroup([page], lowerDocuments, context, options);
    const isCached = requestsOf(page, placeDocuments(context), context).every(requests.isCached);
    return isCached && hasPhotoRecord(page, context);
  }

  /**
   * Fetches everything that a page shows, for a place that is not on screen yet. Resolves once all requests have settled,
   * or five seconds after the first response, with whether anything has arrived.
   */
  async function fetchPlace(page: ForecastPage, context: ForecastQueryContext): Promise<boolean> {
    let hasArrived = false;
    await new Promise<void>((resolve) => {
      const responses = requestsOf(page, placeDocuments(context), context).map(async (request) => {
        const response = await requests.fetch(request, { maxAgeMs: STALE_MS });
        if (hasArrived || !response?.zarvoWeatherData) return;
        hasArrived = true;
        setTimeout(resolve, LATEST_RESPONSE_MS);
      });
      void Promise.all([...responses, prefetchLocationPhotosForPages([page], context)]).then(() => resolve());
    });
    return hasArrived;
  }

  /** Fetches the uncached names and photos of all pages, in batches. Ends early when no name arrives. */
  async function fetchNamesAndPhotos(
    pages: ForecastPage[],
    context: ForecastQueryContext,
    signal: AbortSignal,
  ) {
    for (const batch of inBatches(pages)) {
      if (signal.aborted) return;
      const [responses] = await Promise.all([
        fetchGroup(batch, [GetLocationConditionDocument], context),
        prefetchLocationPhotosForPages(batch, context),
      ]);
      if (responses && !responses.some((response) => response?.zarvoWeatherData)) return;
    }
  }

  /**
   * Finds out whether the service is out, or only some documents fail: requests one for the first page that has a place,
   * and the next when that fails or is late. Resolves with whether any has arrived, which ends an outage even if the
   * response has errors.
   */
  async function probe(pages: ForecastPage[], context: VariablesContext, options?: FetchOptions) {
    const page = pages.filter((candidate) => inputOf(candidate, context)).slice(0, 1);
    async function hasArrived(document: WeatherDocument) {
      const responses = await fetchGroup(page, [document], context, { ...options, maxAgeMs: REFETCH });
      if (!responses?.[0]?.zarvoWeatherData) return false;
      emitOutageEvent({ kind: 'success' });
      return true;
    }
    async function hasAnyArrived([document, ...others]: WeatherDocument[]): Promise<boolean> {
      if (!document) return false;
      const first = hasArrived(document);
      if (await withTimeLimit('Probe', LATE_PROBE_MS, first).catch(() => false)) return true;
      const next = hasAnyArrived(others);
      return Promise.race([first.then((has) => has || next), next.then((has) => has || first)]);
    }
    return hasAnyArrived([GetLocationConditionDocument, GetCurrentConditionsDocument, GetAlertsDocument]);
  }

  /**
   * Refetches what is older than `maxAgeMs`, by default everything. The first page is the one on screen. Ends early when
   * no conditions arrive.
   */
  async function refresh(
    pages: ForecastPage[],
    context: ForecastQueryContext,
    { wantsOtherPhotos = false, maxAgeMs = REFETCH } = {},
  ) {
    const isStale = (page: ForecastPage) =>
      requestsOf(page, aboveFoldDocuments(), context).some((request) =>
        requests.isOlderThan(maxAgeMs, request),
      );
    const visible = pages.slice(0, 1).filter(isStale);
    const hidden = pages.slice(1).filter(isStale);
    const stale = [...visible, ...hidden];
    // As at the start, where the first requests have just fetched the page on screen.
    if (visible.length === 0) await untilCardsRendered();
    const conditions = await fetchGroup(stale, [GetCurrentConditionsDocument], context, { maxAgeMs });
    if (conditions && !conditions.some((response) => response?.zarvoWeatherData)) return;
    // Unless asked for another photo, the service may return the one that the user has just replaced.
    const photoAgeMs = maxAgeMs === REFETCH && !wantsOtherPhotos ? STALE_MS : maxAgeMs;
    void prefetchLocationPhotosForPages(stale, context, {
      maxAgeMs: photoAgeMs,
      wantsOther: wantsOtherPhotos,
    });
    await fetchGroup(visible, firstCardDocuments(), context, { maxAgeMs });
    await untilCardsRendered();
    await fetchGroup(hidden, firstCardDocuments(), context, { maxAgeMs });
    const belowFold = belowFoldDocuments(context.clickthroughConditionsEnabled);
    await fetchGroup(stale, belowFold, context, { maxAgeMs });
  }

  return {
    failures: requests.failures,
    /** Calls the listener once a minute, when what has ended has disappeared. */
    onTick: (listener: () => void) => (client.cache as WeatherCache).onTick(listener),
    untilQuiet,
    fetchAboveFold,
    warmUp,
    /** Whether something on the page has become stale. What fails is left to the retries. */
    isStale: (page: ForecastPage, context: ForecastQueryContext) =>
      requestsOf(page, pageDocuments(context.clickthroughConditionsEnabled), context).some(
        (request) => !requests.failures.isFailing(request) && requests.isOlderThan(STALE_MS, request),
      ),
    /** Whether the page has anything to show, however old. */
    hasWeather: (page: ForecastPage, context: ForecastQueryContext) =>
      requestsOf(page, placeDocuments(context), context).some(
        (request) => client.readQuery(request) !== null,
      ),
    fetchPlace,
    probe,
    fetchNamesAndPhotos,
    refresh,
    findRenamedPlaces: (savedLocations: SavedLocation[], context: VariablesContext) =>
      findRenamedPlaces(client, savedLocations, context),
  };
}
