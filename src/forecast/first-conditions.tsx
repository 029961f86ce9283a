import { GetCurrentConditionsDocument } from '@/graphql/documents';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { usePagerController } from './pager-controller';

/**
 * Asks for the weather of the page that will show first while the rest is still being prepared. Its answer comes
 * in as the pages are built, and they open with the temperature.
 */
export function FirstConditions() {
  const { currentQueryInput } = usePagerController();
  useWeatherQuery(GetCurrentConditionsDocument, {
    variables: currentQueryInput ?? {},
    skip: currentQueryInput === null,
    fetchPolicy: 'cache-first',
  });
  return null;
}
