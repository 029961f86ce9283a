import { useLocalSearchParams } from 'expo-router';
import { useWeatherLocation } from '@/core/location';
import { useSavedLocations } from '@/core/places';
import { buildWeatherQueryInput, type WeatherQueryInput } from '@/graphql/query-input';
import { parseRoutePlace } from './route-place';

export type SheetQueryInput = {
  /** Null when no place can be determined. */
  queryInput: WeatherQueryInput | null;
  /** Differs after a move of the device, until the weather there is shown. */
  nextQueryInput: WeatherQueryInput | null;
  /** The route has no place parameter at all. An invalid one falls back too, but leaves this false. */
  isAmbientFallback: boolean;
};

/** The place a sheet is about: the one in its route, else the selected place, else the device's position. */
export function useSheetQueryInput(): SheetQueryInput {
  const { woeid, latitude, longitude } = useLocalSearchParams();
  const { selectedWoeid } = useSavedLocations();
  const { location, nextLocation } = useWeatherLocation();
  const buildInput = (position: typeof location) =>
    parseRoutePlace({ woeid, latitude, longitude }) ??
    buildWeatherQueryInput({ woeid: selectedWoeid, coordinates: position?.coords });
  return {
    queryInput: buildInput(location),
    nextQueryInput: buildInput(nextLocation),
    isAmbientFallback: [woeid, latitude, longitude].every((param) => param === undefined),
  };
}
