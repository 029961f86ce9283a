import { CombinedGraphQLErrors } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useEffect, useEffectEvent, useState } from 'react';
import { inBatches } from '@/core/in-batches';
import { useWeatherLocation } from '@/core/location';
import { useSavedLocations } from '@/core/places';
import { useUnitsPreference } from '@/core/units';
import { useRetries } from '@/core/use-retries';
import { GetLocationConditionDocument } from '@/graphql/documents';
import { backgroundRequest } from '@/graphql/link-chain/outage-links';
import { buildWeatherQueryInput, withWeatherVariables } from '@/graphql/query-input';
import { getResponseAge, isResponseNew, STALE_MS } from '@/graphql/response-age';
import { useCurrentLanguage } from '@/i18n';
import { getAppState } from '@packages/platform/app-state';
import { onClockTick } from '@packages/platform/clock-tick';
import { joinPending } from '@packages/platform/join-pending';

/**
 * Refetches the stale conditions of the listed places, and what has failed at growing intervals. The cards read the
 * cache, so they keep the old ones until the response arrives.
 */
export function useConditionsRefresh() {
  const client = useApolloClient();
  const { savedLocations } = useSavedLocations();
  const { location } = useWeatherLocation();
  const { resolvedUnitSystem } = useUnitsPreference();
  const language = useCurrentLanguage();

  const [isIncomplete, setIsIncomplete] = useState(false);

  async function refresh() {
    if (getAppState() !== 'active') return;
    const query = GetLocationConditionDocument;
    const requests = [{ coordinates: location?.coords }, ...savedLocations].flatMap((place) => {
      const input = buildWeatherQueryInput(place);
      return input
        ? { query, variables: withWeatherVariables(query, input, resolvedUnitSystem, language) }
        : [];
    });
    const options = { fetchPolicy: 'network-only', errorPolicy: 'all', context: backgroundRequest } as const;
    let hasFailed = false;
    for (const batch of inBatches(requests)) {
      const stale = batch.filter((request) => getResponseAge(client, request) > STALE_MS);
      const results = await Promise.all(stale.map((request) => client.query({ ...request, ...options })));
      // A response can lack weather without any error.
      hasFailed ||=
        results.some(({ error }) => error) || !stale.every((request) => isResponseNew(client, request));
      // GraphQL errors are about one place. When no response arrives at all, the others would fail too.
      const isOut = results.every(({ error }) => error && !CombinedGraphQLErrors.is(error));
      if (results.length > 0 && isOut) break;
    }
    setIsIncomplete(hasFailed);
  }

  const onTick = useEffectEvent(async () => {
    if (!isIncomplete) await refresh();
  });
  useRetries(isIncomplete, () => void refresh());
  useEffect(() => {
    const refreshOnce = joinPending(() => onTick());
    void refreshOnce();
    return onClockTick(() => void refreshOnce());
  }, []);
}
