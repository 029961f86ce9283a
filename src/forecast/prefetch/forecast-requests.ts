import type { ApolloClient, FetchPolicy, TypedDocumentNode } from '@apollo/client';
import { canonicalStringify } from '@apollo/client/utilities';
import type { Coordinates } from '@/core/location';
import type { SavedLocation } from '@/core/places';
import type { UnitSystem } from '@/core/units';
import {
  GetAirQualityDocument,
  GetAlertsDocument,
  GetAssortedConditionsDocument,
  GetCurrentConditionsDocument,
  GetDailyForecastDocument,
  GetDailySummariesDocument,
  GetLocationConditionDocument,
  GetLocationPhotoDocument,
  GetMinuteForecastDocument,
  GetMoonDocument,
  GetPollenAndAirQualitySummariesDocument,
  GetPollenDocument,
  GetUsEpaAirQualityDocument,
} from '@/graphql/documents';
import type {
  GetCurrentConditionsQueryVariables,
  GetLocationPhotoQueryVariables,
} from '@/graphql/generated/graphql';
import { getOperationName } from '@/graphql/operation-name';
import { withWeatherVariables } from '@/graphql/query-input';
import { type ForecastPage, getPageQueryInput } from '@/pager/forecast-pages';
import {
  getLocationPhotoId,
  getLocationPhotoSources,
  getLocationPhotoUri,
  LOCATION_PHOTO_TRANSFORMS,
} from '@/weather/location-photo';
import { untilIdle } from '@platform/idle';
import { createFailedRequests } from './failed-requests';

/** What a page's variables depend on. */
type VariablesContext = {
  location: { coords: Coordinates } | null;
  unitSystem: UnitSystem;
  language: string;
};

/** Captured at the start of a run and shared by all its requests. */
export type ForecastQueryContext = VariablesContext & { clickthroughConditionsEnabled: boolean };

type WeatherData = { zarvoWeatherData: object | null };
type WeatherDocument = TypedDocumentNode<WeatherData, GetCurrentConditionsQueryVariables>;
type WeatherRequest = { query: WeatherDocument; variables: GetCurrentConditionsQueryVariables };

/** "retry-failed" also repeats a request whose cached response was partial. */
type WarmUpPolicy = 'cache-first' | 'retry-failed';
/** "unless-recent" does not repeat a request that has just succeeded. */
type RefreshPolicy = 'network-only' | 'unless-recent';
type RequestPolicy = WarmUpPolicy | RefreshPolicy;

export type RefreshOptions = { wantsOtherPhotos?: boolean; policy?: RefreshPolicy };

/** Long enough for the refresh that follows a launch to reuse the responses of that launch. */
const RECENT_MS = 10_000;

/** The documents of the first cards. */
const firstGroup = (): WeatherDocument[] => [
  GetDailyForecastDocument,
  GetMinuteForecastDocument,
  GetAlertsDocument,
];

const aboveFold = (): WeatherDocument[] => [GetCurrentConditionsDocument, ...firstGroup()];

const getAirQualityPrefetchDocuments = (hasDetails: boolean): WeatherDocument[] => [
  hasDetails ? GetUsEpaAirQualityDocument : GetAirQualityDocument,
];

const getSummaryPrefetchDocuments = (hasDetails: boolean): WeatherDocument[] =>
  hasDetails ? [GetDailySummariesDocument, GetPollenAndAirQualitySummariesDocument] : [];

/** The documents of the lower cards and of the details' summaries. */
const secondGroup = ({ clickthroughConditionsEnabled }: ForecastQueryContext): WeatherDocument[] => [
  ...getAirQualityPrefetchDocuments(clickthroughConditionsEnabled),
  GetPollenDocument,
  GetAssortedConditionsDocument,
  GetMoonDocument,
  ...getSummaryPrefetchDocuments(clickthroughConditionsEnabled),
];

const keyOf = ({ query, variables }: WeatherRequest) =>
  canonicalStringify([getOperationName(query), variables]);

const PAGES_PER_BATCH = 4;

/** Data that is out of view waits for the first cards to render: each response would interrupt that render. */
const untilCardsRendered = () => untilIdle(2000);

/**
 * The requests that fill the cache for the forecast pages. A page without a query input sends nothing. None of these
 * functions rejects: a failed request leaves the cache as it is.
 */
export function createForecastRequests(client: ApolloClient, loadImage: (uri: string) => Promise<unknown>) {
  const inputOf = (page: ForecastPage, { location }: VariablesContext) =>
    getPageQueryInput(page, location?.coords);

  const failures = createFailedRequests();

  function requestOf(page: ForecastPage, query: WeatherDocument, context: VariablesContext) {
    const input = inputOf(page, context);
    return (
      input && { query, variables: withWeatherVariables(query, input, context.unitSystem, context.language) }
    );
  }

  const inFlight = new Map<string, Promise<WeatherData | undefined>>();
  const successTimes = new Map<string, number>();

  async function send(request: WeatherRequest) {
    const { data, error } = await client
      .query({ ...request, fetchPolicy: 'network-only', errorPolicy: 'all' })
      .catch((thrown: unknown) => ({ data: undefined, error: thrown }));
    failures.record(request, { hasFailed: Boolean(error) });
    if (!error) successTimes.set(keyOf(request), Date.now());
    return data;
  }

  /** Apollo sends equal requests once, but writes, reads and masks the response again for each caller. */
  function sendOnce(request: WeatherRequest) {
    const key = keyOf(request);
    const response = inFlight.get(key) ?? send(request).finally(() => inFlight.delete(key));
    inFlight.set(key, response);
    return response;
  }

  function mayUseCache(request: WeatherRequest, policy: RequestPolicy): boolean {
    switch (policy) {
      case 'cache-first':
        return true;
      case 'retry-failed':
        return !failures.isFailing(request);
      case 'unless-recent':
        return Math.abs(Date.now() - (successTimes.get(keyOf(request)) ?? 0)) < RECENT_MS;
      case 'network-only':
        return false;
    }
  }

  /** Resolves once no weather request is in flight and the responses have rendered. */
  async function untilQuiet() {
    while (inFlight.size > 0) await Promise.all(inFlight.values());
    await untilCardsRendered();
  }

  /** Resolves with the data, which errors may have left partial, or with nothing. */
  async function fetchDocument(
    page: ForecastPage,
    document: WeatherDocument,
    context: VariablesContext,
    policy: RequestPolicy,
  ) {
    const request = requestOf(page, document, context);
    if (!request) return undefined;
    // Read here and not by the fetch policy: a cache hit must not pass for a request that succeeded.
    const cached = mayUseCache(request, policy) ? client.readQuery(request) : null;
    return cached ?? sendOnce(request);
  }

  const fetchGroup = (
    pages: ForecastPage[],
    documents: WeatherDocument[],
    context: VariablesContext,
    policy: RequestPolicy,
  ) =>
    Promise.all(
      pages.flatMap((page) => documents.map((document) => fetchDocument(page, document, context, policy))),
    );

  /** With `readLastSeen`, the variables name the cached photo, so that the service picks another one. */
  const getPhotoVariablesForPages = (
    pages: ForecastPage[],
    context: ForecastQueryContext,
    readLastSeen: boolean,
  ) =>
    pages.flatMap((page): GetLocationPhotoQueryVariables[] => {
      const input = inputOf(page, context);
      if (!input) return [];
      const variables = { input, transformInputs: LOCATION_PHOTO_TRANSFORMS };
      const cached = readLastSeen ? client.readQuery({ query: GetLocationPhotoDocument, variables }) : null;
      const lastSeenPhotoId = getLocationPhotoId(cached);
      return [lastSeenPhotoId === null ? variables : { ...variables, lastSeenPhotoId }];
    });

  const loadedImages = new Set<string>();

  async function fetchPhoto(variables: GetLocationPhotoQueryVariables, fetchPolicy: FetchPolicy) {
    const { data } = await client.query({
      query: GetLocationPhotoDocument,
      variables,
      fetchPolicy,
      errorPolicy: 'all',
    });
    const [smallest] = getLocationPhotoSources(data, { isLandscape: false });
    const uri = smallest?.uri ?? getLocationPhotoUri(data);
    if (!uri || loadedImages.has(uri)) return;
    loadedImages.add(uri);
    await loadImage(uri);
  }

  /** Fetches each page's photo record and loads its smallest image into the image cache. */
  const prefetchLocationPhotosForPages = (
    pages: ForecastPage[],
    context: ForecastQueryContext,
    fetchPolicy: FetchPolicy = 'cache-first',
    readLastSeen = false,
  ) =>
    Promise.allSettled(
      getPhotoVariablesForPages(pages, context, readLastSeen).map((variables) =>
        fetchPhoto(variables, fetchPolicy),
      ),
    );

  /** Fetches the uncached documents of a page's conditions and first cards. */
  const fetchAboveFold = (
    page: ForecastPage,
    context: VariablesContext,
    policy: WarmUpPolicy = 'cache-first',
  ) => fetchGroup([page], aboveFold(), context, policy);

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
    // Not earlier: the first use of a document loads and parses it.
    const lower = secondGroup(context);
    if (!signal.aborted) await fetchGroup([page], lower, context, policy);
    return [...aboveFold(), ...lower].every((document) => {
      const request = requestOf(page, document, context);
      return request && !failures.isFailing(request) && client.readQuery(request) !== null;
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
    await fetchGroup(pages.slice(0, 1), firstGroup(), context, policy);
    await untilCardsRendered();
    await fetchGroup(pages.slice(1), firstGroup(), context, policy);
    await fetchGroup(pages, secondGroup(context), context, policy);
    return refreshed;
  }

  /** The saved places whose cached names differ from the stored ones, with the new names. */
  function findRenamedPlaces(
    savedLocations: SavedLocation[],
    context: ForecastQueryContext,
  ): SavedLocation[] {
    return savedLocations.flatMap((saved) => {
      const { unitSystem, language } = context;
      const query = GetLocationConditionDocument;
      const variables = withWeatherVariables(query, { woeid: saved.woeid }, unitSystem, language);
      const location = client.readQuery({ query, variables })?.zarvoWeatherData?.location;
      if (!location?.name) return [];
      const { name, displayName, contextLabel } = location;
      const current = {
        ...saved,
        name,
        displayName: displayName ?? undefined,
        contextLabel: contextLabel ?? '',
      };
      const isRenamed =
        current.name !== saved.name ||
        current.displayName !== saved.displayName ||
        current.contextLabel !== saved.contextLabel;
      return isRenamed ? [current] : [];
    });
  }

  return {
    failures,
    untilQuiet,
    fetchAboveFold,
    warmUp,
    fetchNamesAndPhotos,
    refetchConditions,
    refresh,
    findRenamedPlaces,
  };
}
