import { renderHook } from '@testing-library/react';
import type { PlaceParams } from './route-place';
import { useSheetQueryInput } from './use-sheet-query-input';

const app = vi.hoisted(() => ({ params: {}, selectedWoeid: null as unknown, location: null as unknown }));
vi.mock('expo-router', () => ({ default: { useLocalSearchParams: () => app.params } }));
vi.mock('@/core/places', () => ({ useSavedLocations: () => app }));
vi.mock('@/core/location', () => ({ useWeatherLocation: () => app }));

const coords = { latitude: 1, longitude: 2 };
const nextCoords = { latitude: 3, longitude: 4 };

function resolve(params: PlaceParams, selectedWoeid: number | null = 7, location: unknown = { coords }) {
  Object.assign(app, { params, selectedWoeid, location, nextLocation: { coords: nextCoords } });
  return renderHook(useSheetQueryInput).result.current;
}

it.each<[PlaceParams, object]>([
  [{ woeid: '12', latitude: '3', longitude: '4' }, { woeid: 12 }],
  [{ woeid: '2147483647' }, { woeid: 2147483647 }],
  [
    { woeid: '12.5', latitude: '-90', longitude: '179.25' },
    { latitude: -90, longitude: 179.25 },
  ],
])('takes the place from the route %o', (params, queryInput) => {
  expect(resolve(params)).toEqual({ queryInput, nextQueryInput: queryInput, isAmbientFallback: false });
});

it.each<PlaceParams>([
  ...['', ' ', 'London', '1e3', '0x10', '2147483648', ['1', '2']].map((woeid) => ({ woeid })),
  { latitude: '3' },
  { latitude: ' ', longitude: ' ' },
  { latitude: '90.1', longitude: '0' },
  { latitude: '0', longitude: '-180.1' },
])('falls back to the selected place for the invalid route %o', (params) => {
  expect(resolve(params)).toMatchObject({ queryInput: { woeid: 7 }, isAmbientFallback: false });
});

it('uses the selected place, then the device position, for a route without a place', () => {
  expect(resolve({})).toMatchObject({ queryInput: { woeid: 7 }, isAmbientFallback: true });
  expect(resolve({}, null)).toMatchObject({ queryInput: coords, nextQueryInput: nextCoords });
  expect(resolve({}, null, null).queryInput).toBeNull();
});
