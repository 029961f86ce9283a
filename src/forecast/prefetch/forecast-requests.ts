import type { ApolloClient, FetchPolicy, TypedDocumentNode } from '@apollo/client';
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
import type { GetCurrentConditionsQueryVariables } from '@/graphql/generated/graphql';
import { buildWeatherQueryInput, withWeatherVariables } from '@/graphql/query-input';
import type { ForecastPage } from '@/pager/forecast-pages';
import {
  getLocationPhotoId,
  getLocationPhotoSources,
  getLocationPhotoUri,
  LOCATION_PHOTO_TRANSFORMS,
} from '@/weather/location-photo';
import { createFailedRequests } from './failed-requests';

/** What the requests of one run have in common. */
export type ForecastQueryContext = {
  location: { coords: Coordinates } | null;
  unitSystem: UnitSystem;
  language: string;
  clickthroughConditionsEnabled: boolean;
};

type WeatherDocument = TypedDocumentNode<
  { zarvoWeatherData: object | null },
  GetCurrentConditionsQueryVariables
>;

/** "retry-failed" is "cache-first", except that it also repeats a request whose cached response was partial. */
type RequestPolicy = 'cache-first' | 'retry-failed' | 'network-only';

/** What the upper part of a page shows. */
const firstGroup = (): WeatherDocument[] => [
  GetDailyForecastDocument,
  GetMinuteForecastDocument,
  GetAlertsDocument,
];

/** What one sees after scrolling. */
const secondGroup = ({ clickthroughConditionsEnabled }: ForecastQueryContext): WeatherDocument[] => [
  clickthroughConditionsEnabled ? GetUsEpaAirQualityDocument : GetAirQualityDocument,
  GetPollenDocument,
  GetAssortedConditionsDocument,
  GetMoonDocument,
  ...(clickthroughConditionsEnabled
    ? [GetDailySummariesDocument, GetPollenAndAirQualitySummariesDocument]
    : []),
];

const PAGES_PER_BATCH = 4;

/**
 * The requests that fill the cache for the forecast pages. A page that has no place yet sends nothing, and a
 * failed request leaves things as they are: none of these functions fails.
 */
export function createForecastRequests(
  client: ApolloClient,
  loadImage: (address: string) => Promise<unknown>,
) {
  const inputOf = (page: ForecastPage, { location }: ForecastQueryContext) =>
    buildWeatherQueryInput({ woeid: page.woeid, coordinates: location?.coords });

  const failures = createFailedRequests();

  function requestOf(page: ForecastPage, query: WeatherDocument, context: ForecastQueryContext) {
    const input = inputOf(page, context);
    return (
      input && { query, variables: withWeatherVariables(query, input, context.unitSystem, context.language) }
    );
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
    if (cached) return cached;

    const { data, error } = await client
      .query({ ...request, fetchPolicy: 'network-only', errorPolicy: 'all' })
      .catch((thrown: unknown) => ({ data: undefined, error: thrown }));
    failures.record(request, { hasFailed: Boolean(error) });
    return data;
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

  const loadedImages = new Set<string>();
  type PhotoOptions = { fetchPolicy?: FetchPolicy; wantsAnother?: boolean };

  async function fetchPhoto(
    page: ForecastPage,
    context: ForecastQueryContext,
    { fetchPolicy, wantsAnother = false }: PhotoOptions,
  ) {
    const input = inputOf(page, context);
    if (!input) return;
    const query = GetLocationPhotoDocument;
    const variables = { input, transformInputs: LOCATION_PHOTO_TRANSFORMS };
    const seen = wantsAnother ? getLocationPhotoId(client.readQuery({ query, variables })) : null;
    const { data } = await client.query({
      query,
      variables: seen === null ? variables : { ...variables, lastSeenPhotoId: seen },
      fetchPolicy,
      errorPolicy: 'all',
    });
    const [smallest] = getLocationPhotoSources(data, { isLandscape: false });
    const uri = smallest?.uri ?? getLocationPhotoUri(data);
    if (!uri || loadedImages.has(uri)) return;
    loadedImages.add(uri);
    await loadImage(uri);
  }

  const fetchPhotos = (pages: ForecastPage[], context: ForecastQueryContext, options: PhotoOptions = {}) =>
    Promise.allSettled(pages.map((page) => fetchPhoto(page, context, options)));

  /** Fetches what a page lacks, the most visible first, and tells whether it lacks nothing afterwards. */
  async function warmUp(
    page: ForecastPage,
    context: ForecastQueryContext,
    signal: AbortSignal,
    policy: Exclude<RequestPolicy, 'network-only'> = 'cache-first',
  ) {
    if (!inputOf(page, context)) return true;
    const upper = [GetCurrentConditionsDocument, ...firstGroup()];
    const lower = secondGroup(context);
    const visible = fetchGroup([page], upper, context, policy);
    void fetchPhotos([page], context);
    await visible;
    if (!signal.aborted) await fetchGroup([page], lower, context, policy);
    return [...upper, ...lower].every((document) => {
      const request = requestOf(page, document, context);
      return request && !failures.isFailing(request) && client.readQuery(request) !== null;
    });
  }

  /** Brings the names and photos of all pages, a few at a time. */
  async function visitPages(pages: ForecastPage[], context: ForecastQueryContext, signal: AbortSignal) {
    for (let start = 0; start < pages.length && !signal.aborted; start += PAGES_PER_BATCH) {
      const batch = pages.slice(start, start + PAGES_PER_BATCH);
      await Promise.all([
        fetchGroup(batch, [GetLocationConditionDocument], context, 'cache-first'),
        fetchPhotos(batch, context),
      ]);
    }
  }

  /** Gives the pages whose new conditions have arrived. */
  async function renewConditions(pages: ForecastPage[], context: ForecastQueryContext) {
    const answers = await fetchGroup(pages, [GetCurrentConditionsDocument], context, 'network-only');
    return pages.filter((_, index) => answers[index]?.zarvoWeatherData);
  }

  /** Brings new weather for pages, and gives those whose current conditions have arrived. */
  async function refresh(
    pages: ForecastPage[],
    context: ForecastQueryContext,
    { wantsOtherPhotos = false } = {},
  ): Promise<ForecastPage[]> {
    const refreshed = await renewConditions(pages, context);
    if (refreshed.length === 0) return refreshed;
    void fetchPhotos(pages, context, { fetchPolicy: 'network-only', wantsAnother: wantsOtherPhotos });
    await fetchGroup(pages, firstGroup(), context, 'network-only');
    await fetchGroup(pages, secondGroup(context), context, 'network-only');
    return refreshed;
  }

  /** The saved places that the service calls something else by now. */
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

  return { failures, warmUp, visitPages, renewConditions, refresh, findRenamedPlaces };
}
