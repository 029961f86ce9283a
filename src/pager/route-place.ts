import { MAX_WOEID, buildWeatherQueryInput, type WeatherQueryInput } from '@/graphql/query-input';

/** The router gives a list for a parameter that a URL repeats. */
export type RouteParam = string | string[] | undefined;

/** The route parameters that name a place. */
export type PlaceParams = { woeid?: RouteParam; latitude?: RouteParam; longitude?: RouteParam };

// Stricter than Number(), which also accepts blanks, exponents and hexadecimal.
const INTEGER = /^\d+$/;
const DECIMAL = /^-?\d+(\.\d+)?$/;

function parseNumber(param: RouteParam, format: RegExp, limit: number): number {
  const value = typeof param === 'string' && format.test(param) ? Number(param) : NaN;
  return Math.abs(value) <= limit ? value : NaN;
}

/** The place that a route names: a valid identifier, else a valid pair of coordinates, else null. */
export const parseRoutePlace = ({ woeid, latitude, longitude }: PlaceParams): WeatherQueryInput | null =>
  buildWeatherQueryInput({
    woeid: parseNumber(woeid, INTEGER, MAX_WOEID),
    coordinates: {
      latitude: parseNumber(latitude, DECIMAL, 90),
      longitude: parseNumber(longitude, DECIMAL, 180),
    },
  });
