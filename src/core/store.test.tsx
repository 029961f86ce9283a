/*
 * Checks that `useStore` re-renders a component for the fields it has read and for no others, and
 * that a render sees one consistent state. The components record what they render, and `act`
 * flushes the updates after a change, so the tests can compare the exact renders.
 */
import { act, render } from '@testing-library/react';
import { createStore, useStore } from './store';

it('re-renders a component only when a field that it reads has changed', () => {
  const store = createStore({ places: ['Paris'], selected: 1, isReady: false });
  const rendered: string[] = [];
  function Places() {
    const { places } = useStore(store);
    rendered.push(`places ${places.join()}`);
    return null;
  }
  /** Reads a further field only once the first one allows it. */
  function Selection() {
    const state = useStore(store);
    rendered.push(state.isReady ? `selected ${state.selected}` : 'waiting');
    return null;
  }
  render(
    <>
      <Places />
      <Selection />
    </>,
  );
  const renderedAfter = (change: Parameters<typeof store.set>[0]) => {
    rendered.length = 0;
    act(() => store.set(change));
    return rendered;
  };

  expect(rendered).toEqual(['places Paris', 'waiting']);
  // `Selection` has not read `selected` yet, as `isReady` is still false. Once it has, the same
  // kind of change re-renders it.
  expect(renderedAfter({ selected: 2 })).toEqual([]);
  expect(renderedAfter({ isReady: true })).toEqual(['selected 2']);
  expect(renderedAfter({ selected: 3 })).toEqual(['selected 3']);
  // An equal value still creates a new state object, but the fields are compared with `Object.is`.
  expect(renderedAfter({ selected: 3 })).toEqual([]);
  expect(renderedAfter({ places: ['Rome'], selected: 4 })).toEqual(['places Rome', 'selected 4']);
});

it('keeps showing one state to a render, and the latest state to the next one', () => {
  const store = createStore({ city: 'Paris', country: 'France', visits: 0 });
  let seen!: ReturnType<typeof store.get>;
  function Place() {
    seen = useStore(store);
    return seen.city;
  }
  const { rerender } = render(<Place />);
  const first = seen;
  act(() => store.set({ visits: 1 }));
  rerender(<Place />);
  expect(seen.visits).toBe(1);
  act(() => store.set({ city: 'Rome', country: 'Italy' }));
  // `country` is first read here, after the change, yet matches Paris: a view stops following the
  // store once a field it has read differs.
  expect([first.city, first.country]).toEqual(['Paris', 'France']);
  expect([seen.city, seen.country]).toEqual(['Rome', 'Italy']);
});

it('renders the latest state when it changed between the first render and the subscription', () => {
  const store = createStore({ count: 1 });
  function Count() {
    const state = useStore(store);
    return (
      <p
        ref={() => {
          // Refs are attached before the store is subscribed to, so no listener hears this change.
          // The condition prevents a loop, as the inline ref runs again after a re-render.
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
