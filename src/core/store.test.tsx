import { act, render } from '@testing-library/react';
import { createStore, useStore } from './store';

it('draws a component again only when a field that it reads has changed', () => {
  const store = createStore({ places: ['Paris'], selected: 1, isReady: false });
  const drawn: string[] = [];
  function Places() {
    const { places } = useStore(store);
    drawn.push(`places ${places.join()}`);
    return null;
  }
  /** Reads a further field only once the first one allows it. */
  function Selection() {
    const state = useStore(store);
    drawn.push(state.isReady ? `selected ${state.selected}` : 'waiting');
    return null;
  }
  render(
    <>
      <Places />
      <Selection />
    </>,
  );
  const drawnAfter = (change: Parameters<typeof store.set>[0]) => {
    drawn.length = 0;
    act(() => store.set(change));
    return drawn;
  };

  expect(drawn).toEqual(['places Paris', 'waiting']);
  expect(drawnAfter({ selected: 2 })).toEqual([]);
  expect(drawnAfter({ isReady: true })).toEqual(['selected 2']);
  expect(drawnAfter({ selected: 3 })).toEqual(['selected 3']);
  expect(drawnAfter({ selected: 3 })).toEqual([]);
  expect(drawnAfter({ places: ['Rome'], selected: 4 })).toEqual(['places Rome', 'selected 4']);
});

it('draws the latest state when it changed between the first drawing and the subscription', () => {
  const store = createStore({ count: 1 });
  function Count() {
    const state = useStore(store);
    return (
      <p
        ref={() => {
          if (state.count === 1) store.set({ count: 2 });
        }}
      >
        {state.count}
      </p>
    );
  }
  const { container } = render(<Count />);
  expect(container.textContent).toBe('2');
});
