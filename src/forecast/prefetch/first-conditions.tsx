import { useApolloClient } from '@apollo/client/react';
import { useLayoutEffect, useState } from 'react';
import { useUnitsPreference } from '@/core/units';
import { GetCurrentConditionsDocument } from '@/graphql/documents';
import { withWeatherVariables } from '@/graphql/query-input';
import { useCurrentLanguage } from '@/i18n';
import { usePagerController } from '@/pager/pager-controller';

/**
 * Requests the conditions of the first page as soon as its place is known, before that page has loaded and
 * rendered, so that it opens with the temperature. Once per launch: the prefetch takes over from there.
 */
export function FirstConditions() {
  const [isSent, setIsSent] = useState(false);
  return isSent ? null : <FirstRequest setIsSent={setIsSent} />;
}

function FirstRequest({ setIsSent }: { setIsSent: (isSent: boolean) => void }) {
  const client = useApolloClient();
  const { currentQueryInput } = usePagerController();
  const { resolvedUnitSystem, isHydrated } = useUnitsPreference();
  const language = useCurrentLanguage();

  // client.query, not useQuery: unmounting would cancel the request.
  useLayoutEffect(() => {
    if (!currentQueryInput || !isHydrated) return;
    const query = GetCurrentConditionsDocument;
    const variables = withWeatherVariables(query, currentQueryInput, resolvedUnitSystem, language);
    client.query({ query, variables, errorPolicy: 'all' }).catch(() => {});
    setIsSent(true);
  }, [client, currentQueryInput, isHydrated, resolvedUnitSystem, language, setIsSent]);
  return null;
}
