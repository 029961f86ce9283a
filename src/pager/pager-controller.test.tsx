/*
 * Drives the pager controller through its stores, without rendering a pager. `startController`
 * feeds it a places store and a device store, and puts a stub in the pager's ref that writes each
 * command down as text. The tests then call the controller's methods or change a store, and read
 * the state again with `get()`. No test awaits anything, so the controller has to update
 * synchronously.
 */
import { renderHook } from '@testing-library/react';
import type { DeviceLocation } from '@/core/location';
import type { SavedLocations } from '@/core/places';
import { createStore } from '@/core/store';
import { createPagerController, usePagerController } from './pager-controller';

const fix = { coords: { latitude: 51.5, longitude: -0.1 } } as DeviceLocation['location'];
/**
 * Builds new objects on each call, so two equal lists are never the same reference.
 */
const savedPlaces = (...woeids: number[]) => woeids.map((woeid) => ({ woeid, name: '', contextLabel: '' }));

type Start = { woeids?: number[]; selected?: number; device?: Partial<DeviceLocation> };

function startController({ woeids = [], selected, device = {} }: Start = {}) {
  const places = createStore({
    savedLocations: savedPlaces(...woeids),
    selectedWoeid: selected ?? null,
    isHydrated: true,
    // Writes to the store that the controller reads, so a selection made by the controller comes
    // back to it. `places` is already assigned by the time this runs.
    setSelectedWoeid: (selectedWoeid) => places.set({ selectedWoeid }),
    clearSelectedLocation: () => places.set({ selectedWoeid: null }),
  } as SavedLocations);
  const location = createStore({
    location: fix,
    isLoading: false,
    permissionDenied: false,
    errorMsg: null,
    hasCurrentLocation: true,
    ...device,
  } as DeviceLocation);
  const { store, connect } = createPagerController(places, location);
  connect();
  const moves: string[] = [];
  // Attached after `connect`, so `moves` holds nothing from the start itself. "show" stands for a
  // jump, "animate to" for an animated move.
  store.get().pagerRef.current = {
    setPage: (page) => void moves.push(`animate to ${page}`),
    setPageWithoutAnimation: (page) => void moves.push(`show ${page}`),
  };
  return {
    get: store.get,
    moves,
    places,
    selected: () => places.get().selectedWoeid,
    save: (...next: number[]) => places.set({ savedLocations: savedPlaces(...next) }),
    setDevice: location.set,
    keys: () => store.get().pages.map(({ key }) => key),
  };
}

/**
 * Takes away the current-location page, so saved places start at index 0.
 */
const noLocation = { location: null, hasCurrentLocation: false };

it('lists the current location first and gives the query input of the current page', () => {
  const { get, keys } = startController({ woeids: [11, 12] });
  expect(keys()).toEqual(['current-location', 'saved-11', 'saved-12']);
  expect(get()).toMatchObject({
    state: 'ready',
    currentIndex: 0,
    currentWoeid: null,
    currentQueryInput: { latitude: 51.5, longitude: -0.1 },
    pageIndicatorImages: ['location.fill'],
  });
  // The pages are the current location at 0, 11 at 1 and 12 at 2.
  get().goToWoeid(12);
  expect(get()).toMatchObject({ currentIndex: 2, currentWoeid: 12, currentQueryInput: { woeid: 12 } });
});

it('keeps its index while the saved places are loading', () => {
  const { get, places } = startController({ woeids: [11, 12], selected: 12 });
  // The emptied list makes the index read 0, but that must not stick: place 12 is back at index 2
  // after hydration.
  places.set({ isHydrated: false });
  expect(get()).toMatchObject({ state: 'loading', pages: [], currentIndex: 0, currentWoeid: null });
  places.set({ isHydrated: true });
  expect(get()).toMatchObject({ state: 'ready', currentIndex: 2, currentWoeid: 12 });
});

it('shows no page while there is nothing to show', () => {
  const { get, setDevice, save } = startController({ woeids: [11], device: noLocation });
  expect(get().pageIndicatorImages).toBeUndefined();
  setDevice({ permissionDenied: true });
  // Without arguments this empties the list. Until then place 11 alone keeps the state 'ready',
  // despite the denial.
  save();
  expect(get()).toMatchObject({
    state: 'permissionDenied',
    pages: [],
    currentIndex: 0,
    currentQueryInput: null,
  });
  // The current location is expected but has no fix yet, so there is still no page for it.
  setDevice({ hasCurrentLocation: true, isLoading: true, permissionDenied: false });
  expect(get()).toMatchObject({ state: 'loading', pages: [] });
  setDevice({ location: fix, isLoading: false });
  expect(get()).toMatchObject({ state: 'ready', currentIndex: 0 });
});

// The last column is the expected index. Place 12 is at 2 behind the current location and at 1
// without it; 99 has no page and lands on 0, as in `findPageOfPlace`.
it.each([
  ['a place', {}, 12, 2],
  ['a place without the current location', noLocation, 12, 1],
  ['the current location', {}, null, 0],
  ['a place that is not saved', {}, 99, 0],
])('jumps to %s', (_, device, woeid, page) => {
  const { get, moves } = startController({ woeids: [11, 12], device });
  get().goToWoeid(woeid);
  expect(get().currentIndex).toBe(page);
  expect(moves).toEqual([`show ${page}`]);
});

describe('showWoeidWhenListed', () => {
  it('jumps at once to a listed place', () => {
    const { get, moves } = startController({ woeids: [11, 12] });
    get().showWoeidWhenListed(12);
    expect([get().currentWoeid, moves]).toEqual([12, ['show 2']]);
  });

  it('waits for the place through other list changes, and jumps once', () => {
    const { get, moves, save } = startController({ woeids: [11] });
    get().showWoeidWhenListed(13);
    save(11, 12);
    // The pager reports the page it is already on, which must not count as a swipe and end the
    // wait.
    get().handlePageSelected(0);
    expect(moves).toEqual([]);
    save(11, 12, 13);
    expect(get().currentWoeid).toBe(13);
    // Place 13 appeared at index 3 and the wait ended there, so this further change must not add a
    // second jump.
    save(11, 12, 13, 14);
    expect(moves).toEqual(['show 3']);
  });

  type Controller = ReturnType<ReturnType<typeof startController>['get']>;
  // The last column is the place in view once 13 is listed: 11 if the interruption moved to page
  // 1, null if the current location stayed. The later call waits for 14, which is not added here.
  it.each<[string, (pager: Controller, cancel: () => void) => unknown, number | null]>([
    ['its caller', (_, cancel) => cancel(), null],
    ['a swipe', (pager) => pager.handlePageSelected(1), 11],
    ['a page dot', (pager) => pager.selectPage(1), 11],
    ['a jump', (pager) => pager.goToWoeid(null), null],
    ['a later call', (pager) => pager.showWoeidWhenListed(14), null],
  ])('is cancelled by %s', (_, interrupt, expected) => {
    const { get, save } = startController({ woeids: [11] });
    // Arguments are evaluated first, so the wait for 13 has begun, and its cancel function exists,
    // before `interrupt` runs.
    interrupt(get(), get().showWoeidWhenListed(13));
    save(11, 13);
    expect(get().currentWoeid).toBe(expected);
  });

  // A cancel function ends its own wait only. Otherwise the late cleanup of one caller would drop
  // the request of the next.
  it('is not cancelled by an earlier caller', () => {
    const { get, save } = startController({ woeids: [11] });
    const cancelEarlier = get().showWoeidWhenListed(13);
    get().showWoeidWhenListed(14);
    cancelEarlier();
    save(11, 14);
    expect(get().currentWoeid).toBe(14);
  });
});

it('starts at the selected place', () => {
  expect(startController({ woeids: [11, 12], selected: 12 }).get().currentIndex).toBe(2);
  expect(startController({ woeids: [11, 12], selected: 99 }).get().currentIndex).toBe(0);
});

it('moves to a picked dot, without animation while they are scrubbed', () => {
  const { get, moves, selected } = startController({ woeids: [11, 12] });
  // There are pages 0 to 2, so 7 is ignored and leaves no entry in `moves`.
  get().selectPage(7);
  get().selectPage(1);
  get().handleScrubStateChange({ scrubbing: true });
  get().selectPage(2);
  get().handleScrubStateChange({ scrubbing: false });
  get().selectPage(0);
  expect(moves).toEqual(['animate to 1', 'show 2', 'animate to 0']);
  expect(selected()).toBeNull();
});

it('selects the place of the page that the pager reports', () => {
  const { get, selected } = startController({ woeids: [11, 12] });
  get().handlePageSelected(2);
  expect([get().currentIndex, selected()]).toEqual([2, 12]);
  // Index 3 is one past the last page, so the report is ignored and 12 stays in view.
  get().handlePageSelected(3);
  expect(get().currentIndex).toBe(2);
  // Page 0 is the current location, which is stored as no selection.
  get().handlePageSelected(0);
  expect(selected()).toBeNull();
});

describe('when the pages change', () => {
  // The numbers are the index before and after. In the first row 12 moves from 2 to 1 as the saved
  // places swap. In the last row 11 is gone, so the index stays 1 and now shows 12.
  it.each([
    ['the place has moved', 2, { woeids: [12, 11] }, 1],
    ['the place before it is gone', 2, { woeids: [12] }, 1],
    ['the current location is gone', 2, { woeids: [11, 12], device: noLocation }, 1],
    ['the place itself is gone', 1, { woeids: [12] }, 1],
  ])('stays with the place in view: %s', (_, index, next, expected) => {
    const { get, save, setDevice } = startController({ woeids: [11, 12] });
    get().handlePageSelected(index);
    save(...next.woeids);
    if ('device' in next) setDevice(next.device);
    expect(get().currentIndex).toBe(expected);
  });

  // Place 11 was at index 0. Following it would move the view to 1; instead the index stays 0 and
  // the new page comes into view.
  it('shows a current location that is granted later, to a user at the first page', () => {
    const { get, setDevice, keys } = startController({ woeids: [11], device: noLocation });
    setDevice({ location: fix, hasCurrentLocation: true });
    expect(keys()).toEqual(['current-location', 'saved-11']);
    expect(get()).toMatchObject({ currentIndex: 0, currentWoeid: null });
  });

  it('keeps the identity of unchanged values', () => {
    const { get, save } = startController({ woeids: [11] });
    const { pages, currentQueryInput } = get();
    // Saves an equal list made of new objects. `toBe` compares references, so the controller has
    // to keep its old `pages` and query input when their content is the same.
    save(11);
    expect(get().pages).toBe(pages);
    expect(get().currentQueryInput).toBe(currentQueryInput);
  });
});

it('throws outside its provider', () => {
  expect(() => renderHook(usePagerController)).toThrow(
    'usePagerController must be used within PagerControllerProvider',
  );
});
