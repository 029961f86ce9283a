/*
 * Checks how raw route parameters become coordinates and a flag.
 */
import { readRadarParams } from './radar-params';

// `Number` ignores surrounding spaces and turns an empty string into 0, so both pass. The limits
// themselves are valid. An array is rejected for its type, and one bad value discards the whole
// pair.
it.each([
  [' 47.61 ', '-122.33', { latitude: 47.61, longitude: -122.33 }],
  ['', '180', { latitude: 0, longitude: 180 }],
  ['-90', '0', { latitude: -90, longitude: 0 }],
  [undefined, '13', null],
  ['90.1', '13', null],
  ['52', '-180.1', null],
  ['52N', '13', null],
  ['Infinity', '13', null],
  [['52', '53'], '13', null],
])('reads latitude %j and longitude %j as %j', (latitude, longitude, expected) => {
  expect(readRadarParams({ latitude, longitude }).routeCoordinates).toEqual(expected);
});

it('shows the user location only for the exact text "true"', () => {
  const read = (showUserLocation?: string) => readRadarParams({ showUserLocation }).showUserLocation;
  expect(['true', 'True', 'false', undefined].map(read)).toEqual([true, false, false, false]);
});
