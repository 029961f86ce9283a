import { type ForecastScreenStateInput, resolveForecastScreenState } from './forecast-screen-state';

const nothing: ForecastScreenStateInput = {
  isSavedLocationsHydrated: true,
  hasSavedLocations: false,
  selectedWoeid: null,
  isLocationLoading: false,
  permissionDenied: false,
  errorMsg: null,
  location: null,
};
const fix = { latitude: 47.3, longitude: 12.8 };

it.each<[string, Partial<ForecastScreenStateInput>, string]>([
  [
    'the places are unknown, a selection or not',
    { isSavedLocationsHydrated: false, selectedWoeid: 1 },
    'loading',
  ],
  ['a first fix is on its way', { isLocationLoading: true }, 'loading'],
  ['a newer fix is on its way', { isLocationLoading: true, location: fix }, 'loading'],
  [
    'a fix is on its way, but there are places',
    { isLocationLoading: true, hasSavedLocations: true },
    'ready',
  ],
  ['a fix is on its way, but a place is selected', { isLocationLoading: true, selectedWoeid: 1 }, 'ready'],
  ['there is a fix', { location: fix }, 'ready'],
  ['there is a fix from before the denial', { location: fix, permissionDenied: true }, 'ready'],
  ['access is denied', { permissionDenied: true, errorMsg: 'no fix' }, 'permissionDenied'],
  ['no fix could be had', { errorMsg: 'no fix' }, 'locationError'],
  ['an empty error is none', { errorMsg: '' }, 'permissionDenied'],
  ['access was never asked for', {}, 'permissionDenied'],
])('when %s', (_, input, state) => {
  expect(resolveForecastScreenState({ ...nothing, ...input })).toBe(state);
});
