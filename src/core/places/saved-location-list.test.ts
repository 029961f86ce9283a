import {
  addLocation,
  mergeLocations,
  moveLocation,
  pickLocations,
  updateLocations,
  type SavedLocation,
} from './saved-location-list';
import { parseSavedLocationsFromPayload } from './saved-locations-record';

const place = (woeid: number, name = `place ${woeid}`): SavedLocation => ({ woeid, name, contextLabel: '' });
const [a, b, c] = [place(1), place(2), place(3)];
const list = [a, b, c];

it.each([
  ['forward', 0, 2, [b, c, a]],
  ['back', 2, 0, [c, a, b]],
  ['past the end', 1, 3, list],
  ['from before the start', -1, 0, list],
])('moves a place %s', (_, from, to, expected) => {
  expect(moveLocation(list, from, to)).toEqual(expected);
});

it('merges stored places with the ones saved meanwhile, whose fields win', () => {
  const renamed = place(2, 'new name');
  expect(mergeLocations([a, b], [c, renamed])).toEqual([a, renamed, c]);
});

it('returns the same array when nothing changes', () => {
  expect(addLocation(list, place(2, 'other name'))).toBe(list);
  expect(updateLocations(list, [place(9)])).toBe(list);
  expect(updateLocations(list, [])).toBe(list);
});

it('picks saved places only, and updates a place at its position', () => {
  expect(pickLocations(list, [3, 1, 9])).toEqual([c, a]);
  expect(updateLocations(list, [place(9), place(2, 'Rom')])).toEqual([a, place(2, 'Rom'), c]);
});

it('parses the valid entries of a record, without duplicates', () => {
  const savedLocations = [
    { woeid: 5, name: 'Old', displayName: 'Old name', contextLabel: 'X' },
    ...[0, -1, 1.5, '7', undefined, Infinity].map((woeid) => ({ woeid, name: 'No place' })),
    null,
    'text',
    [3],
    { woeid: 6, name: 7, contextLabel: null, displayName: {}, centroidLatitude: '1', centroidLongitude: 2.5 },
    { woeid: 5, name: 'New', contextLabel: 'Y', centroidLatitude: 1 },
  ];
  expect(parseSavedLocationsFromPayload({ version: 2, savedLocations })).toEqual([
    { woeid: 5, name: 'New', contextLabel: 'Y', centroidLatitude: 1 },
    { woeid: 6, name: '', contextLabel: '', centroidLongitude: 2.5 },
  ]);
  expect(parseSavedLocationsFromPayload(null)).toEqual([]);
});
