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

/** Captured at the start of a run and shared by all its requests. */
export type ForecastQueryContext = {
  location: { coords: Coordinates } | null;
  unitSystem: UnitSystem;
  language: string;
  clickthroughConditionsEnabled: boolean;
};

type WeatherData = { zarvoWeatherData: object | null };
type WeatherDocument = TypedDocumentNode<WeatherData, GetCurrentConditionsQueryVariables>;
type WeatherRequest = { query: WeatherDocument; variables: GetCurrentConditionsQueryVariables };

/** "retry-failed" is "cache-first", except that it also repeats a request whose cached response was partial. */
type RequestPolicy = 'cache-first' | 'retry-failed' | 'network-only';

/** The documents of the cards above the fold. */
const firstGroup = (): WeatherDocument[] => [
  GetDailyForecastDocument,
  GetMinuteForecastDocument,
  GetAlertsDocument,
];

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

const PAGES_PER_BATCH = 4;

/** Data that is out of view waits for the first cards to render: each response would interrupt that render. */
const untilCardsRendered = () => untilIdle(2000);

/**
 * The requests that fill the cache for the forecast pages. A page without a query input sends nothing. None of these
 * functions rejects: a failed request leaves the cache as it is.
 */
export function createForecastRequests(client: ApolloClient, loadImage: (uri: string) => Promise<unknown>) {
  const inputOf = (page: ForecastPage, { location }: ForecastQueryContext) =>
    getPageQueryInput(page, location?.coords);

  const failures = createFailedRequests();

  function requestOf(page: ForecastPage, query: WeatherDocument, context: ForecastQueryContext) {
    const input = inputOf(page, context);
    return (
      input && { query, variables: withWeatherVariables(query, input, context.unitSystem, context.language) }
    );
  }

  async function send(request: WeatherRequest) {
    const { data, error } = await client
      .query({ ...request, fetchPolicy: 'network-only', errorPolicy: 'all' })
      .catch((thrown: unknown) => ({ data: undefined, error: thrown }));
    failures.record(request, { hasFailed: Boolean(error) });
    return data;
  }

  const inFlight = new Map<string, Promise<WeatherData | undefined>>();

  /** Apollo sends equal requests once, but writes, reads and masks the response again for each caller. */
  function sendOnce(request: WeatherRequest) {
    const operation = request.query.definitions.find(
      (definition) => definition.kind === 'OperationDefinition',
    );
    const key = canonicalStringify([operation?.name?.value, request.variables]);
    const response = inFlight.get(key) ?? send(request).finally(() => inFlight.delete(key));
    inFlight.set(key, response);
    return response;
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
    context: ForecastQueryContext,
    policy: RequestPolicy,
  ) {
    const request = requestOf(page, document, context);
    if (!request) return undefined;
    const isForced = policy === 'network-only' || (policy === 'retry-failed' && failures.isFailing(request));
    // Read here and not by the fetch policy: a cache hit must not pass for a request that succeeded.
    const cached = isForced ? null : client.readQuery(request);
    return cached ?? sendOnce(request);
  }

  const fetchGroup = (
    pages: ForecastPage[],
    documents: WeatherDocument[],
    context: ForecastQueryContext,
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

  /** Fetches a page's uncached documents, the visible ones first. Resolves with whether all are cached now. */
  async function warmUp(
    page: ForecastPage,
    context: ForecastQueryContext,
    signal: AbortSignal,
    policy: Exclude<RequestPolicy, 'network-only'> = 'cache-first',
  ) {
    if (!inputOf(page, context)) return true;
    const upper = [GetCurrentConditionsDocument, ...firstGroup()];
    const visible = fetchGroup([page], upper, context, policy);
    void prefetchLocationPhotosForPages([page], context);
    await visible;
    await untilCardsRendered();
    // Not earlier: the first use of a document loads and parses it.
    const lower = secondGroup(context);
    if (!signal.aborted) await fetchGroup([page], lower, context, policy);
    return [...upper, ...lower].every((document) => {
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
  async function refetchConditions(pages: ForecastPage[], context: ForecastQueryContext) {
    const responses = await fetchGroup(pages, [GetCurrentConditionsDocument], context, 'network-only');
    return pages.filter((_, index) => responses[index]?.zarvoWeatherData);
  }

  /**
   * Refetches all documents of the pages, unless no conditions arrive. Resolves with the pages whose conditions did.
   */
  async function refresh(
    pages: ForecastPage[],
    context: ForecastQueryContext,
    { wantsOtherPhotos = false } = {},
  ): Promise<ForecastPage[]> {
    const refreshed = await refetchConditions(pages, context);
    if (refreshed.length === 0) return refreshed;
    void prefetchLocationPhotosForPages(pages, context, 'network-only', wantsOtherPhotos);
    await fetchGroup(pages.slice(0, 1), firstGroup(), context, 'network-only');
    await untilCardsRendered();
    await fetchGroup(pages.slice(1), firstGroup(), context, 'network-only');
    await fetchGroup(pages, secondGroup(context), context, 'network-only');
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

  return { failures, untilQuiet, warmUp, fetchNamesAndPhotos, refetchConditions, refresh, findRenamedPlaces };
}
