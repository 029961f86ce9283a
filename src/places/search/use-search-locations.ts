import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { useUnitsPreference } from '@/core/units';
import { SearchLocationsDocument } from '@/graphql/documents';
import { getResponseAge, STALE_MS } from '@/graphql/response-age';
import { useCurrentLanguage, useTranslation } from '@/i18n';
import { announce } from '@packages/platform/accessibility';
import {
  classifySearchError,
  type LocationSearchResult,
  mapResults,
  type SearchErrorKind,
} from './search-results';

export const MIN_SEARCH_QUERY_LENGTH = 2;
const SEARCH_DEBOUNCE_MS = 300;

export type SearchState = {
  /** From the last response. They stay while a newer request is in flight. */
  results: LocationSearchResult[];
  loading: boolean;
  /** Whether a request has settled since the text was last below the minimum length. */
  hasSearched: boolean;
  errorKind?: SearchErrorKind;
};

/** Debounced place search. Announces each outcome to the screen reader. */
export function useSearchLocations() {
  const client = useApolloClient();
  const { resolvedUnitSystem: unit } = useUnitsPreference();
  const { t } = useTranslation();
  const lang = useCurrentLanguage();
  const [state, setState] = useState<SearchState>({ results: [], loading: false, hasSearched: false });
  const update = (part: Partial<SearchState>) => setState((previous) => ({ ...previous, ...part }));
  const debounceTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** Requests are not cancelled: a response applies only if its request is still the latest. */
  const latestRequest = useRef(0);

  async function fetchResults(query: string): Promise<Partial<SearchState>> {
    try {
      const variables = { query, unit, lang, includeCurrentConditions: true };
      const request = { query: SearchLocationsDocument, variables };
      const fetchPolicy = getResponseAge(client, request) > STALE_MS ? 'network-only' : 'cache-first';
      const { data, error } = await client.query({ ...request, fetchPolicy, errorPolicy: 'all' });
      const results = mapResults(data, t);
      // A place whose weather has failed can still be chosen.
      return { results, errorKind: results.length > 0 ? undefined : classifySearchError(error) };
    } catch (error) {
      return { results: [], errorKind: classifySearchError(error) };
    }
  }

  async function send(query: string) {
    const request = ++latestRequest.current;
    update({ loading: true, errorKind: undefined });
    const outcome = await fetchResults(query);
    if (request === latestRequest.current) update({ ...outcome, loading: false, hasSearched: true });
  }

  /** Call it on every change of the search field. */
  function search(text: string) {
    clearTimeout(debounceTimer.current);
    const query = text.replace(/\s+/g, ' ').trim();
    if (query.length >= MIN_SEARCH_QUERY_LENGTH) {
      debounceTimer.current = setTimeout(() => void send(query), SEARCH_DEBOUNCE_MS);
    } else {
      latestRequest.current++;
      update({ results: [], loading: false, hasSearched: false });
    }
  }

  useEffect(() => () => clearTimeout(debounceTimer.current), []);

  const { results, loading, hasSearched, errorKind } = state;
  useEffect(() => {
    if (loading || !hasSearched) return;
    if (errorKind) announce(t('places.searchErrorAnnouncement'));
    else if (results.length === 0) announce(t('places.searchNoResultsAnnouncement'));
    else announce(t('places.searchResultsAnnouncement', { count: results.length }));
  }, [loading, hasSearched, errorKind, results, t]);

  return { ...state, search };
}
