import { findManageLocationMove, reorderManageLocationsFromPositions } from './manage-location-items';

const items = ['A', 'B', 'C'].map((id, index) => ({ id, label: id, woeid: index + 1 }));

it.each<[Record<string, number> | undefined, string[] | undefined]>([
  [{ A: 2, B: 0, C: 1, removed: 0 }, ['B', 'C', 'A']],
  [{ A: 0, B: 0, C: 1 }, undefined],
  [{ A: 0, B: 1 }, undefined],
  [{ A: 0, B: 1, C: 3 }, undefined],
  [{ A: 0.5, B: 1, C: 2 }, undefined],
  [undefined, undefined],
])('reorders by the positions %j to %j', (positions, ids) => {
  expect(reorderManageLocationsFromPositions(items, positions)?.map(({ id }) => id)).toEqual(ids);
});

it.each([
  ['A', { A: 2, B: 0, C: 1 }, { from: 0, to: 2 }],
  ['C', { A: 0, B: 1 }, { from: 2, to: 2 }],
  ['removed', { A: 2, B: 0, C: 1 }, { from: 0, to: 0 }],
])('a drag of %s to %j is the move %j', (id, positions, move) => {
  expect(findManageLocationMove(items, id, positions)).toEqual(move);
});
