/*
 * Runs the saved-locations provider against an in-memory `localStorage`, from the first read to
 * the writes that follow a change. The stored text is set before rendering, because the read
 * starts on mount once the migration is complete. `renderProvider` wraps rendering and changes in
 * `act`, so that reads, merges and writes have ended before a test looks at the results. The
 * central rule is that nothing is written or counted until a read has succeeded, since an earlier
 * write would replace places not yet loaded.
 */
import { act, render, renderHook } from '@testing-library/react';
import { StrictMode } from 'react';
import { config } from '@/core/config';
import { MigrationContext } from '@/core/migration';
import { stubStore } from '@/core/storage/testing';
import { nativeCalls } from '@packages/platform/testing';
import type { SavedLocation } from './saved-location-list';
import { type SavedLocations, SavedLocationsProvider, useSavedLocations } from './saved-locations';

let store: ReturnType<typeof stubStore>;

const key = config.savedLocationsStorageKey;
const place = (woeid: number, name = `place ${woeid}`): SavedLocation => ({ woeid, name, contextLabel: '' });
/**
 * The version has to equal `config.locationsStorageVersion`; with any other number the record
 * would read as null and the provider would start empty.
 */
const record = (...savedLocations: SavedLocation[]) => JSON.stringify({ version: 2, savedLocations });
/**
 * Gives undefined when nothing is stored under the key, but [] when an empty list is, so the two
 * cases stay distinct.
 */
const storedWoeids = () =>
  JSON.parse(store.texts.get(key) ?? 'null')?.savedLocations.map(({ woeid }: SavedLocation) => woeid);
const woeids = ({ savedLocations }: SavedLocations) => savedLocations.map(({ woeid }) => woeid);

/** Lets the migration finish, and the stored record be read. */
async function renderProvider({ isMigrationComplete = true } = {}) {
  // Holds the value of the latest render. It is handed out through functions, since a caller that
  // kept the value itself would miss later renders.
  let places!: SavedLocations;
  function Reader() {
    places = useSavedLocations();
    return null;
  }
  // Strict mode runs the effects twice on mount, so a provider that starts with the migration
  // complete reads storage twice and aborts the first read.
  const tree = (complete: boolean) => (
    <StrictMode>
      <MigrationContext value={{ complete }}>
        <SavedLocationsProvider>
          <Reader />
        </SavedLocationsProvider>
      </MigrationContext>
    </StrictMode>
  );
  const { rerender, unmount } = render(tree(isMigrationComplete));
  await act(async () => {});
  return {
    places: () => places,
    change: (operation: (places: SavedLocations) => void) => act(async () => operation(places)),
    // Renders the same tree with another context value, so the provider keeps its store and the
    // places saved so far.
    completeMigration: () => act(async () => rerender(tree(true))),
    unmount,
  };
}

beforeEach(() => {
  store = stubStore();
  window.phone!.log.length = 0;
  // Keeps expected failures out of the test output and lets the tests inspect what was logged.
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

it('adds the stored places to the ones saved before the migration had finished', async () => {
  store.texts.set(key, record(place(1), place(2)));
  const provider = await renderProvider({ isMigrationComplete: false });
  await provider.change(({ saveLocation }) => {
    saveLocation(place(3));
    saveLocation(place(2, 'newer'));
  });
  expect(provider.places()).toMatchObject({ isHydrated: false, isListComplete: false });
  // The in-memory list is now 3, 2. Writing it at this point would have lost place 1.
  expect(storedWoeids()).toEqual([1, 2]);

  await provider.completeMigration();

  // Merging 1, 2 with 3, 2 puts place 2 at its stored position with the newer name, and place 3
  // last.
  expect(provider.places()).toMatchObject({
    savedLocations: [place(1), place(2, 'newer'), place(3)],
    isHydrated: true,
    isListComplete: true,
  });
  expect(storedWoeids()).toEqual([1, 2, 3]);
  expect(nativeCalls('addSessionProperty')).toHaveLength(1);
  // There is a single report: the count of two from before the merge was held back, as the list
  // was not complete.
  expect(nativeCalls('setUserProperty')).toEqual([{ name: 'zSavedLocationCount', value: '3' }]);
});

it('persists every change, reports a new count, and clears the selection of a removed place', async () => {
  store.texts.set(key, record(place(1), place(2), place(3)));
  const provider = await renderProvider();

  await provider.change(({ setSelectedWoeid, reorderLocations }) => {
    setSelectedWoeid(2);
    reorderLocations(0, 2);
  });
  // Moving index 0 to 2 takes place 1 out, leaving 2, 3, and inserts it behind them.
  expect(storedWoeids()).toEqual([2, 3, 1]);
  expect(provider.places().selectedWoeid).toBe(2);

  await provider.change(({ removeLocation }) => removeLocation(3));
  expect(provider.places().selectedWoeid).toBe(2);
  // Place 9 is not saved and is skipped, so only place 1 is left and the selected place 2 is gone.
  await provider.change(({ replaceLocations }) => replaceLocations([1, 9]));
  expect(provider.places().selectedWoeid).toBeNull();
  await provider.change(({ reconcileLocations }) => reconcileLocations([place(1, 'Rom')]));

  // The exact text shows that undefined fields are left out and that the key order is stable.
  expect(store.texts.get(key)).toBe(
    '{"version":2,"savedLocations":[{"woeid":1,"name":"Rom","contextLabel":""}]}',
  );
  // Reordering and renaming leave the count as it was, so they add no report.
  expect(nativeCalls('setUserProperty')).toMatchObject([{ value: '3' }, { value: '2' }, { value: '1' }]);
});

it('never writes over places that it could not read', async () => {
  store.texts.set(key, record(place(1), place(2)));
  // Strict mode reads twice at the start.
  store.failReads(3);
  const provider = await renderProvider();
  expect(provider.places()).toMatchObject({ savedLocations: [], isHydrated: true, isListComplete: false });

  // Changing the list triggers a retry, which uses up the third failure.
  await provider.change(({ saveLocation }) => saveLocation(place(3)));
  expect(provider.places().isListComplete).toBe(false);
  expect(storedWoeids()).toEqual([1, 2]);
  expect(nativeCalls('setUserProperty')).toEqual([]);
  expect(console.error).toHaveBeenLastCalledWith(
    '[SavedLocationsContext] Failed to hydrate saved locations',
    new Error('disk error'),
  );

  // A selection leaves the list untouched and so must not trigger another read, which would
  // succeed by now.
  await provider.change(({ setSelectedWoeid }) => setSelectedWoeid(3));
  expect(provider.places().isListComplete).toBe(false);
  await provider.change(({ saveLocation }) => saveLocation(place(4)));
  expect(provider.places().isListComplete).toBe(true);
  // The retry merges the stored 1, 2 with the 3, 4 saved while reads were failing.
  expect(woeids(provider.places())).toEqual([1, 2, 3, 4]);
  expect(storedWoeids()).toEqual([1, 2, 3, 4]);
  expect(nativeCalls('setUserProperty')).toMatchObject([{ value: '4' }]);
});

it('keeps a change that could not be written, and writes it with the next one', async () => {
  const provider = await renderProvider();
  store.failWrites();
  await provider.change(({ saveLocation }) => saveLocation(place(1)));
  expect(woeids(provider.places())).toEqual([1]);
  // The empty list was written right after hydration; the failed write has left it in place.
  expect(storedWoeids()).toEqual([]);
  expect(console.error).toHaveBeenCalledWith(
    '[SavedLocationsContext] Failed to persist saved locations',
    new Error('disk error'),
  );

  await provider.change(({ saveLocation }) => saveLocation(place(2)));
  // A write carries the whole list, so place 1 needs no retry of its own.
  expect(storedWoeids()).toEqual([1, 2]);
});

// These records read as null instead of rejecting, so the list counts as complete and the next
// save replaces them. `replace` changes the first 2 in the text, which is the version.
it.each([
  ['is cut off', record(place(1)).slice(0, -5)],
  ['has another version', record(place(1)).replace('2', '1')],
  ['has another shape', '{"version":2,"savedLocations":{}}'],
  ['is three megabytes of anything', 'x'.repeat(3_000_000)],
])('starts empty and stays usable when the record %s', async (_, text) => {
  store.texts.set(key, text);
  const provider = await renderProvider();
  await provider.change(({ saveLocation }) => saveLocation(place(7)));
  expect(storedWoeids()).toEqual([7]);
});

it('keeps every place of a record of three megabytes', async () => {
  // A name has 12 × 6 = 72 characters, 2,160,000 for all places; keys and punctuation bring the
  // text above three million.
  const many = Array.from({ length: 30_000 }, (_, index) => place(index + 1, 'a long name '.repeat(6)));
  store.texts.set(key, record(...many));
  expect(store.texts.get(key)!.length).toBeGreaterThan(3_000_000);

  const provider = await renderProvider();
  await provider.change(({ saveLocation }) => saveLocation(place(40_000)));
  expect(storedWoeids()).toHaveLength(30_001);
});

it('ignores a read that ends after unmount', async () => {
  store.texts.set(key, record(place(1)));
  let places!: SavedLocations;
  const { unmount } = renderHook(() => (places = useSavedLocations()), {
    wrapper: ({ children }) => (
      <MigrationContext value={{ complete: true }}>
        <SavedLocationsProvider>{children}</SavedLocationsProvider>
      </MigrationContext>
    ),
  });
  // Aborts the signal while the read is pending; `hydrate` checks it after the wait and returns
  // before it touches the store.
  unmount();
  await act(async () => {});
  // The hook's value reads the store live, so it would show a late hydration.
  expect([places.isHydrated, woeids(places)]).toEqual([false, []]);
  expect(store.writes()).toEqual([]);
});

it('throws outside its provider', () => {
  expect(() => renderHook(useSavedLocations)).toThrow(
    'useSavedLocations must be used within a SavedLocationsProvider',
  );
});
