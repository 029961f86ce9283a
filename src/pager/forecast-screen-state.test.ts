/*
 * Checks the order in which the resolver weighs its inputs, by laying each row's few fields over a
 * neutral input.
 */
import { type ForecastScreenStateInput, resolveForecastScreenState } from './forecast-screen-state';

/**
 * Resolves to 'permissionDenied' by itself, as the row without changes shows.
 */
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

// Several rows set two competing fields to pin down which wins. A selected place loses to
// unhydrated places but beats a pending fix; an existing fix loses to a newer pending one but
// beats a denial.
it.each<[string, Partial<ForecastScreenStateInput>, string]>([
  [
    'the places are not hydrated, even with a selection',
    { isSavedLocationsHydrated: false, selectedWoeid: 1 },
    'loading',
  ],
  ['a first fix is pending', { isLocationLoading: true }, 'loading'],
  ['a newer fix is pending', { isLocationLoading: true, location: fix }, 'loading'],
  ['a fix is pending, but there are places', { isLocationLoading: true, hasSavedLocations: true }, 'ready'],
  ['a fix is pending, but a place is selected', { isLocationLoading: true, selectedWoeid: 1 }, 'ready'],
  ['there is a fix', { location: fix }, 'ready'],
  ['there is a fix from before the denial', { location: fix, permissionDenied: true }, 'ready'],
  ['access is denied', { permissionDenied: true, errorMsg: 'no fix' }, 'permissionDenied'],
  ['the fix failed', { errorMsg: 'no fix' }, 'locationError'],
  ['the error is empty', { errorMsg: '' }, 'permissionDenied'],
  ['access was never requested', {}, 'permissionDenied'],
])('when %s', (_, input, state) => {
  expect(resolveForecastScreenState({ ...nothing, ...input })).toBe(state);
});
