import { act, renderHook } from '@testing-library/react';
import type { SavedLocation } from '@/core/places';
import { usePlaceEdits } from './use-place-edits';

const [a, b, c, d] = ['A', 'B', 'C', 'D'].map((name, index): SavedLocation => ({
  woeid: index + 1,
  name,
  contextLabel: '',
})) as [SavedLocation, SavedLocation, SavedLocation, SavedLocation];

function startEditing(...saved: SavedLocation[]) {
  const { result, rerender } = renderHook(usePlaceEdits, { initialProps: saved });
  return {
    edits: () => result.current,
    names: () => result.current.places.map(({ name }) => name).join(''),
    change: (edit: (edits: ReturnType<typeof usePlaceEdits>) => void) => act(() => edit(result.current)),
    save: (...next: SavedLocation[]) => rerender(next),
  };
}

it('follows the saved places until the first edit, and ignores them afterwards', () => {
  const { edits, names, change, save } = startEditing();
  save(a, b, c);
  expect(names()).toBe('ABC');
  expect(edits().changedOrder).toBeNull();
  change(({ move }) => move(0, 2));
  save(a, b, c, d);
  expect(names()).toBe('BCA');
  expect(edits().changedOrder).toEqual([2, 3, 1]);
});

it('has nothing to commit when a place is moved back', () => {
  const { edits, change } = startEditing(a, b);
  change(({ move }) => move(0, 1));
  change(({ move }) => move(1, 0));
  expect(edits().changedOrder).toBeNull();
  change(({ remove }) => remove(b));
  expect(edits().changedOrder).toEqual([1]);
});

it('freezes the list during a drag, and does not count a drop in place as an edit', () => {
  const { edits, names, change, save } = startEditing(a, b);
  change(({ startDrag }) => startDrag());
  save(a, b, c);
  expect(edits().isDragging).toBe(true);
  expect(names()).toBe('AB');
  change(({ move }) => move(1, 1));
  expect(edits().isDragging).toBe(false);
  expect(names()).toBe('ABC');
});
