import { useApolloClient } from '@apollo/client/react';
import { useEffect, useEffectEvent } from 'react';
import { inBatches } from '@/core/in-batches';
import { useWeatherLocation } from '@/core/location';
import { useSavedLocations } from '@/core/places';
import { useUnitsPreference } from '@/core/units';
import { GetLocationConditionDocument } from '@/graphql/documents';
import { backgroundRequest } from '@/graphql/link-chain/outage-links';
import { buildWeatherQueryInput, withWeatherVariables } from '@/graphql/query-input';
import { getResponseAge, STALE_MS } from '@/graphql/response-age';
import { useCurrentLanguage } from '@/i18n';
import { getAppState } from '@packages/platform/app-state';
import { onClockTick } from '@packages/platform/clock-tick';
import { joinPending } from '@packages/platform/join-pending';

/**
 * Refetches the stale conditions of the listed places. The cards read the cache, so they keep the old ones until the
 * response arrives.
 */
export function useConditionsRefresh() {
  const client = useApolloClient();
  const { savedLocations } = useSavedLocations();
  const { location } = useWeatherLocation();
  const { resolvedUnitSystem } = useUnitsPreference();
  const language = useCurrentLanguage();

  const refresh = useEffectEvent(async () => {
    if (getAppState() !== 'active') return;
    const query = GetLocationConditionDocument;
    const requests = [{ coordinates: location?.coords }, ...savedLocations].flatMap((place) => {
      const input = buildWeatherQueryInput(place);
      return input
        ? { query, variables: withWeatherVariables(query, input, resolvedUnitSystem, language) }
        : [];
    });
    const options = { fetchPolicy: 'network-only', errorPolicy: 'all', context: backgroundRequest } as const;
    for (const batch of inBatches(requests)) {
      const stale = batch.filter((request) => getResponseAge(client, request) > STALE_MS);
      const results = await Promise.all(stale.map((request) => client.query({ ...request, ...options })));
      // The service is out. The next tick tries the same few again.
      if (results.length > 0 && results.every(({ error }) => error)) return;
    }
  });
  useEffect(() => {
    const refreshOnce = joinPending(() => refresh());
    void refreshOnce();
    return onClockTick(() => void refreshOnce());
  }, []);
}
