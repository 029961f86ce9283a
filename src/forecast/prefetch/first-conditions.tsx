import { useApolloClient } from '@apollo/client/react';
import { useLayoutEffect } from 'react';
import { useOnboarding } from '@/core/onboarding';
import { useUnitsPreference } from '@/core/units';
import { GetCurrentConditionsDocument } from '@/graphql/documents';
import { withWeatherVariables } from '@/graphql/query-input';
import { useCurrentLanguage } from '@/i18n';
import { usePagerController } from '@/pager/pager-controller';

/**
 * Asks for the weather of the page that will show first, before that page is loaded and drawn. Its answer is on
 * the way meanwhile, and the page opens with the temperature.
 */
export function FirstConditions() {
  const { isHydrated } = useOnboarding();
  return isHydrated ? null : <FirstRequest />;
}

function FirstRequest() {
  const client = useApolloClient();
  const { currentQueryInput } = usePagerController();
  const { resolvedUnitSystem, isHydrated } = useUnitsPreference();
  const language = useCurrentLanguage();

  // Not a query of the component's own: that would be called back with it.
  useLayoutEffect(() => {
    if (!currentQueryInput || !isHydrated) return;
    const query = GetCurrentConditionsDocument;
    const variables = withWeatherVariables(query, currentQueryInput, resolvedUnitSystem, language);
    client.query({ query, variables, errorPolicy: 'all' }).catch(() => {});
  }, [client, currentQueryInput, isHydrated, resolvedUnitSystem, language]);
  return null;
}
