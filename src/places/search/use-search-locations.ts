import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { useUnitsPreference } from '@/core/units';
import { SearchLocationsDocument } from '@/graphql/documents';
import { useCurrentLanguage, useTranslation } from '@/i18n';
import { announce } from '@platform/accessibility';
import {
  classifySearchError,
  type LocationSearchResult,
  mapResults,
  type SearchErrorKind,
} from './search-results';

/** Shorter texts would find half the world. */
export const MIN_SEARCH_QUERY_LENGTH = 2;
const SEARCH_DEBOUNCE_MS = 300;

export type SearchState = {
  /** Those of the last answer, also while a newer request is on its way. */
  results: LocationSearchResult[];
  loading: boolean;
  /** Whether an answer or a failure has come since the text was last too short. */
  hasSearched: boolean;
  errorKind?: SearchErrorKind;
};

/** Searches for places while the user types, and tells the screen reader what came of it. */
export function useSearchLocations() {
  const client = useApolloClient();
  const { resolvedUnitSystem: unit } = useUnitsPreference();
  const { t } = useTranslation();
  const lang = useCurrentLanguage();
  const [state, setState] = useState<SearchState>({ results: [], loading: false, hasSearched: false });
  const change = (part: Partial<SearchState>) => setState((held) => ({ ...held, ...part }));
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** Requests are never cancelled: an answer counts as long as nothing newer has been asked. */
  const latestRequest = useRef(0);

  async function find(query: string): Promise<Partial<SearchState>> {
    try {
      const variables = { query, unit, lang, includeCurrentConditions: true };
      const { data } = await client.query({ query: SearchLocationsDocument, variables });
      return { results: mapResults(data, t) };
    } catch (error) {
      return { results: [], errorKind: classifySearchError(error) };
    }
  }

  async function send(query: string) {
    const request = ++latestRequest.current;
    change({ loading: true, errorKind: undefined });
    const outcome = await find(query);
    if (request === latestRequest.current) change({ ...outcome, loading: false, hasSearched: true });
  }

  /** Takes the contents of the search field, with every change of them. */
  function search(text: string) {
    clearTimeout(pause.current);
    const query = text.replace(/\s+/g, ' ').trim();
    if (query.length >= MIN_SEARCH_QUERY_LENGTH) {
      pause.current = setTimeout(() => void send(query), SEARCH_DEBOUNCE_MS);
    } else {
      latestRequest.current++;
      change({ results: [], loading: false, hasSearched: false });
    }
  }

  useEffect(() => () => clearTimeout(pause.current), []);

  const { results, loading, hasSearched, errorKind } = state;
  useEffect(() => {
    if (loading || !hasSearched) return;
    if (errorKind) announce(t('places.searchErrorAnnouncement'));
    else if (results.length === 0) announce(t('places.searchNoResultsAnnouncement'));
    else announce(t('places.searchResultsAnnouncement', { count: results.length }));
  }, [loading, hasSearched, errorKind, results, t]);

  return { ...state, search };
}
