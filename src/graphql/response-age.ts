import type { ApolloClient } from '@apollo/client';
import type { WeatherCache } from './weather-cache';

/** The milliseconds since the latest response to a query; infinite if unknown. */
export const getResponseAge = (
  { cache }: ApolloClient,
  request: Parameters<WeatherCache['getResponseAge']>[0],
): number => (cache as WeatherCache).getResponseAge(request);
