import type { ApolloClient } from '@apollo/client';
import type { SavedLocation } from '@/core/places';
import { GetCurrentConditionsDocument, GetLocationConditionDocument } from '@/graphql/documents';
import type { ForecastPage } from '@/pager/forecast-pages';
import { untilIdle } from '@platform/idle';
import {
  aboveFoldDocuments,
  belowFoldDocuments,
  firstCardDocuments,
  type WeatherDocument,
} from './page-documents';
import { createPhotoRequests } from './photo-requests';
import { type ForecastQueryContext, inputOf, requestOf, type VariablesContext } from './query-context';
import { findRenamedPlaces } from './renamed-places';
import {
  createWeatherRequests,
  type RefreshPolicy,
  type RequestPolicy,
  type WarmUpPolicy,
} from './weather-requests';

export type RefreshOptions = { wantsOtherPhotos?: boolean; policy?: RefreshPolicy };

const PAGES_PER_BATCH = 4;

/** Data that is out of view waits for the first cards to render: each response would interrupt that render. */
const untilCardsRendered = () => untilIdle(2000);

/**
 * The order in which the cache is filled for the forecast pages. A page without a query input sends nothing. None of
 * these functions rejects: a failed request leaves the cache as it is.
 */
export function createForecastRequests(client: ApolloClient, loadImage: (uri: string) => Promise<unknown>) {
  const requests = createWeatherRequests(client);
  const { prefetchLocationPhotosForPages } = createPhotoRequests(client, loadImage);

  const fetchGroup = (
    pages: ForecastPage[],
    documents: WeatherDocument[],
    context: VariablesContext,
    policy: RequestPolicy,
  ) =>
    Promise.all(
      pages.flatMap((page) =>
        documents.map(async (document) => {
          const request = requestOf(page, document, context);
          return request ? requests.fetch(request, policy) : undefined;
        }),
      ),
    );

  /** Resolves once no weather request is in flight and the responses have rendered. */
  async function untilQuiet() {
    await requests.untilNoneInFlight();
    await untilCardsRendered();
  }

  /** Fetches the uncached documents of a page's conditions and first cards. */
  const fetchAboveFold = (
    page: ForecastPage,
    context: VariablesContext,
    policy: WarmUpPolicy = 'cache-first',
  ) => fetchGroup([page], aboveFoldDocuments(), context, policy);

  /** Fetches a page's uncached documents, the visible ones first. Resolves with whether all are cached now. */
  async function warmUp(
    page: ForecastPage,
    context: ForecastQueryContext,
    signal: AbortSignal,
    policy: WarmUpPolicy = 'cache-first',
  ) {
    if (!inputOf(page, context)) return true;
    const visible = fetchAboveFold(page, context, policy);
    void prefetchLocationPhotosForPages([page], context);
    await visible;
    await untilCardsRendered();
    const belowFold = belowFoldDocuments(context.clickthroughConditionsEnabled);
    if (!signal.aborted) await fetchGroup([page], belowFold, context, policy);
    return [...aboveFoldDocuments(), ...belowFold].every((document) => {
      const request = requestOf(page, document, context);
      return request && requests.isCached(request);
    });
  }

  /** Fetches the names and photos of all pages, in batches. */
  async function fetchNamesAndPhotos(
    pages: ForecastPage[],
    context: ForecastQueryContext,
    signal: AbortSignal,
  ) {
    for (let start = 0; start < pages.length && !signal.aborted; start += PAGES_PER_BATCH) {
      const batch = pages.slice(start, start + PAGES_PER_BATCH);
      await Promise.all([
        fetchGroup(batch, [GetLocationConditionDocument], context, 'cache-first'),
        prefetchLocationPhotosForPages(batch, context),
      ]);
    }
  }

  /** Resolves with the pages whose conditions arrived. */
  async function refetchConditions(
    pages: ForecastPage[],
    context: ForecastQueryContext,
    policy: RefreshPolicy = 'network-only',
  ) {
    const responses = await fetchGroup(pages, [GetCurrentConditionsDocument], context, policy);
    return pages.filter((_, index) => responses[index]?.zarvoWeatherData);
  }

  /**
   * Refetches all documents of the pages, unless no conditions arrive. Resolves with the pages whose conditions did.
   */
  async function refresh(
    pages: ForecastPage[],
    context: ForecastQueryContext,
    { wantsOtherPhotos = false, policy = 'network-only' }: RefreshOptions = {},
  ): Promise<ForecastPage[]> {
    const refreshed = await refetchConditions(pages, context, policy);
    if (refreshed.length === 0) return refreshed;
    void prefetchLocationPhotosForPages(pages, context, 'network-only', wantsOtherPhotos);
    await fetchGroup(pages.slice(0, 1), firstCardDocuments(), context, policy);
    await untilCardsRendered();
    await fetchGroup(pages.slice(1), firstCardDocuments(), context, policy);
    const belowFold = belowFoldDocuments(context.clickthroughConditionsEnabled);
    await fetchGroup(pages, belowFold, context, policy);
    return refreshed;
  }

  return {
    failures: requests.failures,
    untilQuiet,
    fetchAboveFold,
    warmUp,
    fetchNamesAndPhotos,
    refetchConditions,
    refresh,
    findRenamedPlaces: (savedLocations: SavedLocation[], context: VariablesContext) =>
      findRenamedPlaces(client, savedLocations, context),
  };
}
