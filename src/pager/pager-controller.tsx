import { createContext, type PropsWithChildren, type RefObject, use, useLayoutEffect, useState } from 'react';
import { type DeviceLocation, getWeatherLocation, LocationContext } from '@/core/location';
import { type SavedLocations, SavedLocationsContext } from '@/core/places';
import { createStore, type Store, useStore } from '@/core/store';
import type { WeatherQueryInput } from '@/graphql/query-input';
import type { PagerViewHandle } from '@packages/platform/pager-view';
import {
  findPageOfPlace,
  followPage,
  type ForecastPage,
  getPageQueryInput,
  listPages,
} from './forecast-pages';
import { type ForecastScreenState, resolveForecastScreenState } from './forecast-screen-state';

export type PagerControllerValue = {
  state: ForecastScreenState;
  /** Empty unless `state` is "ready". The current index is then 0, and the current page's fields null. */
  pages: ForecastPage[];
  currentIndex: number;
  currentWoeid: number | null;
  /** Also null on the current-location page until there is a fix. */
  currentQueryInput: WeatherQueryInput | null;
  /** Images that replace the first page dots: the current-location page has an arrow. */
  pageIndicatorImages?: string[];
  /** Bound by LocationList. Without a mounted pager, a move changes only the index. */
  pagerRef: RefObject<PagerViewHandle | null>;
  /** Moves to a page that was picked on the page dots. */
  selectPage: (index: number) => void;
  handleScrubStateChange: (event: { scrubbing: boolean }) => void;
  /** Handles the pager's page-selected event, and selects that page's place. */
  handlePageSelected: (index: number) => void;
  /** Jumps to a saved place; null and places that are not saved lead to the first page. */
  goToWoeid: (woeid: number | null) => void;
  /**
   * Jumps to a saved place as soon as it has a page, which may be at once. A pending jump is cancelled by the
   * returned function, by a later jump, and by a page that the user picks.
   */
  showWoeidWhenListed: (woeid: number) => () => void;
};

const noPages: ForecastPage[] = [];
const currentLocationMark = ['location.fill'];

/** Consumers compare by identity, so an equal value keeps its reference. */
const keepEqual = <Value,>(previous: Value, next: Value): Value =>
  JSON.stringify(previous) === JSON.stringify(next) ? previous : next;

export function createPagerController(places: Store<SavedLocations>, device: Store<DeviceLocation>) {
  const weatherLocation = getWeatherLocation(device);
  const listCurrentPages = () =>
    listPages(
      device.get().hasCurrentLocation,
      places.get().savedLocations.map(({ woeid }) => woeid),
    );
  const pagerRef: PagerControllerValue['pagerRef'] = { current: null };
  let pages = listCurrentPages();
  let index = findPageOfPlace(pages, places.get().selectedWoeid);
  let isScrubbing = false;
  let pendingJump: { woeid: number } | null = null;

  function deriveValue() {
    const { savedLocations, selectedWoeid, isHydrated } = places.get();
    const { location, isLoading, permissionDenied, errorMsg } = device.get();
    const state = resolveForecastScreenState({
      isSavedLocationsHydrated: isHydrated,
      hasSavedLocations: savedLocations.length > 0,
      selectedWoeid,
      isLocationLoading: isLoading,
      permissionDenied,
      errorMsg,
      location,
    });
    const shown = state === 'ready' ? pages : noPages;
    const page = shown[index];
    return {
      state,
      pages: shown,
      currentIndex: state === 'ready' ? index : 0,
      currentWoeid: page?.woeid ?? null,
      currentQueryInput: page ? getPageQueryInput(page, weatherLocation.get().location?.coords) : null,
      pageIndicatorImages: shown[0]?.type === 'current' ? currentLocationMark : undefined,
    };
  }

  function update() {
    const next = keepEqual(pages, listCurrentPages());
    index = followPage(index, pages, next);
    pages = next;
    const value = deriveValue();
    store.set({
      ...value,
      currentQueryInput: keepEqual(store.get().currentQueryInput, value.currentQueryInput),
    });
    if (pendingJump && pages.some(({ woeid }) => woeid === pendingJump?.woeid)) goToWoeid(pendingJump.woeid);
  }

  function setIndex(next: number) {
    index = next;
    update();
  }

  function goToWoeid(woeid: number | null) {
    pendingJump = null;
    const next = findPageOfPlace(pages, woeid);
    setIndex(next);
    pagerRef.current?.setPageWithoutAnimation(next);
  }

  const store: Store<PagerControllerValue> = createStore<PagerControllerValue>({
    ...deriveValue(),
    pagerRef,
    selectPage(next) {
      if (!pages[next]) return;
      pendingJump = null;
      setIndex(next);
      if (isScrubbing) pagerRef.current?.setPageWithoutAnimation(next);
      else pagerRef.current?.setPage(next);
    },
    handleScrubStateChange({ scrubbing }) {
      isScrubbing = scrubbing;
    },
    handlePageSelected(next) {
      const page = pages[next];
      if (!page) return;
      // The pager also reports its page when the list changes. Only leaving a listed page is the user's choice.
      if (next !== index && pages[index]) pendingJump = null;
      setIndex(next);
      if (page.woeid === null) places.get().clearSelectedLocation();
      else places.get().setSelectedWoeid(page.woeid);
    },
    goToWoeid,
    showWoeidWhenListed(woeid) {
      const jump = { woeid };
      pendingJump = jump;
      update();
      return () => {
        if (pendingJump === jump) pendingJump = null;
      };
    },
  });

  /** Subscribes to the saved places and the device location. Returns the unsubscribe function. */
  function connect() {
    update();
    const disconnect = [places, device, weatherLocation].map((source) => source.subscribe(update));
    return () => disconnect.forEach((stop) => stop());
  }

  return { store, connect };
}

export const PagerControllerContext = createContext<Store<PagerControllerValue> | null>(null);

/** Owns the page list and the current page, for every screen that shows or changes them. */
export function PagerControllerProvider({ children }: PropsWithChildren) {
  const places = use(SavedLocationsContext);
  const device = use(LocationContext);
  if (!places || !device) {
    throw new Error(
      'PagerControllerProvider needs a SavedLocationsProvider and a LocationProvider around it',
    );
  }
  const [{ store, connect }] = useState(() => createPagerController(places, device));
  useLayoutEffect(connect, [connect]);
  return <PagerControllerContext value={store}>{children}</PagerControllerContext>;
}

export function usePagerController(): PagerControllerValue {
  const store = use(PagerControllerContext);
  if (!store) throw new Error('usePagerController must be used within PagerControllerProvider');
  return useStore(store);
}
