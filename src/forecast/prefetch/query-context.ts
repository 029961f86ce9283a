import type { Coordinates } from '@/core/location';
import type { UnitSystem } from '@/core/units';
import { withWeatherVariables } from '@/graphql/query-input';
import { type ForecastPage, getPageQueryInput } from '@/pager/forecast-pages';
import type { WeatherDocument, WeatherRequest } from './page-documents';

/** What a page's variables depend on. */
export type VariablesContext = {
  location: { coords: Coordinates } | null;
  unitSystem: UnitSystem;
  language: string;
};

/** Captured at the start of a run and shared by all its requests. */
export type ForecastQueryContext = VariablesContext & { clickthroughConditionsEnabled: boolean };

export const inputOf = (page: ForecastPage, { location }: VariablesContext) =>
  getPageQueryInput(page, location?.coords);

/** Null for the current location while its position is unknown. */
export function requestOf(
  page: ForecastPage,
  query: WeatherDocument,
  context: VariablesContext,
): WeatherRequest | null {
  const input = inputOf(page, context);
  return (
    input && { query, variables: withWeatherVariables(query, input, context.unitSystem, context.language) }
  );
}
