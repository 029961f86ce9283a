import type { ApolloClient } from '@apollo/client';
import type { SavedLocation } from '@/core/places';
import { logMessage } from '@/core/telemetry';
import { contentGatewayClient } from '@/graphql/client';
import type { WeatherAlertList } from '@/graphql/documents/alerts';
import {
  type LinkedPlace,
  ResolveLocationAndAlertsByLinkDocument,
  ResolveLocationByLinkDocument,
} from '@/graphql/documents/links';
import { getCurrentLanguage } from '@/i18n/i18n';
import { TimeLimitError, withTimeLimit } from '@packages/platform/with-time-limit';
import { isWoeid, MAX_LINK_LENGTH, toPlaceDeepLink } from '../parse/deep-link';
import { type ActiveAlertRef, seedActiveAlerts } from './active-alerts';

const RESOLVER_TIMEOUT_MS = 2000;

export type UniversalLinkResolution = {
  deepLink: string;
  /** The record to save. Absent for a place without a name. */
  location?: SavedLocation;
  /** Present when alerts were requested and received. */
  activeAlerts?: ActiveAlertRef[];
};

type LookupOptions = { timeoutMs?: number; withAlerts?: boolean };
type Lookup = { place?: LinkedPlace | null; alerts?: WeatherAlertList | null };
type Context = ApolloClient.QueryOptions['context'];

async function queryPlace(link: string, context: Context): Promise<Lookup> {
  const { data } = await contentGatewayClient.query({
    query: ResolveLocationByLinkDocument,
    variables: { input: { link } },
    fetchPolicy: 'no-cache',
    context,
  });
  return { place: data?.zarvoWeatherData?.location };
}

async function queryPlaceAndAlerts(link: string, context: Context): Promise<Lookup> {
  const { data, error } = await contentGatewayClient.query({
    query: ResolveLocationAndAlertsByLinkDocument,
    variables: { link, lang: getCurrentLanguage() },
    fetchPolicy: 'no-cache',
    errorPolicy: 'all',
    context,
  });
  return { place: data?.zarvoWeatherData?.location, alerts: error ? null : data?.zarvoWeatherData?.alerts };
}

async function queryUniversalLinkLocation(
  link: string,
  { timeoutMs = RESOLVER_TIMEOUT_MS, withAlerts = false }: LookupOptions,
): Promise<Lookup> {
  // A request that the service refuses for its size would count as an outage.
  if (link.length > MAX_LINK_LENGTH) return {};
  const request = new AbortController();
  // Deduplicated, a second tap on the same link would be aborted along with the first.
  const context = { fetchOptions: { signal: request.signal }, queryDeduplication: false };
  const query = withAlerts ? queryPlaceAndAlerts : queryPlace;
  try {
    return await withTimeLimit('Universal link resolver', timeoutMs, query(link, context));
  } catch (error) {
    if (error instanceof TimeLimitError) {
      request.abort();
      const attributes = { feature: 'universal-links', stage: 'resolve', timeoutMs: String(timeoutMs) };
      logMessage('universal links: resolver timed out', 'warning', attributes);
    }
    return {};
  }
}

const finiteOrAbsent = (value: number | null) =>
  value !== null && Number.isFinite(value) ? value : undefined;

function toAutoSaveLocation(woeid: number, place: LinkedPlace): SavedLocation | undefined {
  const name = place.name?.trim();
  if (!name) return undefined;
  return {
    woeid,
    name,
    displayName: place.displayName?.trim() || undefined,
    contextLabel: place.contextLabel?.trim() ?? '',
    centroidLatitude: finiteOrAbsent(place.latitude),
    centroidLongitude: finiteOrAbsent(place.longitude),
  };
}

/** Queries the place that a link names. Null when there is none, or the request fails or times out. */
export async function resolveUniversalLinkResolution(
  url: string,
  options: LookupOptions = {},
): Promise<UniversalLinkResolution | null> {
  const { place, alerts } = await queryUniversalLinkLocation(url, options);
  if (!place || !isWoeid(place.woeid)) return null;
  return {
    deepLink: toPlaceDeepLink(place.woeid),
    location: toAutoSaveLocation(place.woeid, place),
    activeAlerts: alerts ? seedActiveAlerts(place.woeid, alerts) : undefined,
  };
}

export const resolveUniversalLink = async (url: string): Promise<string | null> =>
  (await resolveUniversalLinkResolution(url))?.deepLink ?? null;
