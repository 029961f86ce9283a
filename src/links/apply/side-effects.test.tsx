/*
 * Runs `connectDeepLinks` against real stores, the pager controller and the link bus, with a fake
 * service behind the Apollo client. A test builds a view with `start`, emits links on the bus, and
 * compares the page, the selection and the saved places with what `on` builds. The bus, the client
 * and the native log outlive a test, so they are reset before each one, while `start` disconnects
 * its view when the test ends.
 */
import type { DeviceLocation } from '@/core/location';
import type { Onboarding } from '@/core/onboarding';
import type { SavedLocations } from '@/core/places';
import { createStore } from '@/core/store';
import type { UnitsPreference } from '@/core/units';
import { GetNotificationLocationDocument } from '@/graphql/documents';
import { createPagerController } from '@/pager/pager-controller';
import { nativeCalls, switchApplication } from '@packages/platform/testing';
import { beginLinkWork, cancelPendingDeepLinks, emitDeepLinkUrl, subscribeToDeepLinks } from '../link-bus';
import type { DeepLinkSource } from '../parse/attribution';
import { createLinkService, settle } from '../testing';
import { connectDeepLinks } from './side-effects';

const { client, service, requests, respondWith, reset } = createLinkService();
const DEVICE_PLACE = 500;
const town = (woeid: number) => ({ woeid, name: `Town ${woeid}`, contextLabel: '' });
const at = (latitude: number) => ({ location: { coords: { latitude, longitude: 0 } } }) as DeviceLocation;
/**
 * `start` leaves `hasCurrentLocation` true here, so a link that must know the current place waits
 * for a position. In `withoutLocation` it is false, and there is nothing to wait for.
 */
const awaitingFix = { location: null };
const withoutLocation = { location: null, hasCurrentLocation: false };

const openAppLink = (target: number | string, source: DeepLinkSource = 'deep-link') =>
  emitDeepLinkUrl(`zarvo-weather://${target}`, { source });
const openWebLink = (woeid: number) =>
  emitDeepLinkUrl(`zarvo-weather://${woeid}`, { source: 'universal-link', autoSaveLocation: town(woeid) });
const warnings = () => nativeCalls('logMessage').map(({ text }) => text);

type Start = { location?: Partial<DeviceLocation>; isHydrated?: boolean; isOnboarded?: boolean };

/** Places 1 and 2 are saved, and the pager is on its first page. */
function start({ location, isHydrated = true, isOnboarded = true }: Start = {}) {
  const places = createStore({
    savedLocations: [town(1), town(2)],
    selectedWoeid: null,
    isHydrated,
    // Appends without looking for duplicates, so that a place saved twice shows up twice in
    // `state().saved`.
    saveLocation: (place) => places.set({ savedLocations: [...places.get().savedLocations, place] }),
    setSelectedWoeid: (selectedWoeid) => places.set({ selectedWoeid }),
    clearSelectedLocation: () => places.set({ selectedWoeid: null }),
  } as SavedLocations);
  const device = createStore({
    ...at(50),
    hasCurrentLocation: true,
    errorMsg: null,
    ...location,
  } as DeviceLocation);
  const onboarding = createStore({ isComplete: isOnboarded } as Onboarding);
  const units = createStore({ resolvedUnitSystem: 'METRIC' } as UnitsPreference);
  const { store: pager, connect } = createPagerController(places, device);
  connect();
  const jump = vi.fn();
  pager.get().pagerRef.current = { setPage: jump, setPageWithoutAnimation: jump };
  const disconnect = connectDeepLinks({ client, places, device, units, onboarding, pager });
  onTestFinished(disconnect);

  const state = () => ({
    page: pager.get().currentWoeid,
    selected: places.get().selectedWoeid,
    saved: places.get().savedLocations.map(({ woeid }) => woeid),
  });
  // Takes a page index: 0 is the device's page, 1 and 2 are the saved places.
  const swipeTo = pager.get().handlePageSelected;
  return { places, device, onboarding, pager, jump, disconnect, state, swipeTo };
}

/**
 * Null stands for the device's page. `on(7, 3, 7)` expects page and selection 7, with 1, 2, 3 and
 * 7 saved.
 */
const on = (woeid: number | null, ...added: number[]) => ({
  page: woeid,
  selected: woeid,
  saved: [1, 2, ...added],
});

beforeEach(async () => {
  await reset();
  // The bus keeps a link for views that connect later, so one left by the previous test would
  // reach the next `start`.
  cancelPendingDeepLinks();
  phone!.log.length = 0;
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
});
afterEach(() => void vi.useRealTimers());

it('applies app links at once and without a request, and does not move to the page it is on', () => {
  const { state, jump } = start();
  openAppLink(2);
  // The place is selected already, so `select` returns before it reaches the pager.
  openAppLink(2);
  openAppLink('nonsense');
  expect(state()).toEqual(on(2));
  expect(jump).toHaveBeenCalledOnce();
  openAppLink('current');
  expect(state()).toEqual(on(null));
  expect(requests).toEqual([]);
});

it('recognises a notification for the device’s place from the cache', async () => {
  const { state } = start();
  openAppLink(DEVICE_PLACE, 'severe-notification');
  // Nothing in the cache names 500 as the device's place yet, so the link falls back to the first
  // saved place.
  expect(state()).toEqual(on(1));
  const variables = { latitude: 50, longitude: 0, lang: 'en-US', unit: 'METRIC' } as const;
  await client.query({ query: GetNotificationLocationDocument, variables });
  openAppLink(DEVICE_PLACE, 'severe-notification');
  expect(state()).toEqual(on(null));
});

it('holds the latest launch link until the places are hydrated', () => {
  openAppLink(1);
  const { places, state } = start({ isHydrated: false });
  // Applying the newer link first ends the wait of the older one, so hydration resumes only link
  // 2.
  openAppLink(2);
  expect(state().selected).toBeNull();
  places.set({ isHydrated: true });
  expect(state()).toEqual(on(2));
});

it('applies a link in each view that mounts during the visit to the foreground in which it was first applied', () => {
  openAppLink(2);
  // This view never gets past onboarding, so the link is not marked as applied and survives the
  // trip to the background.
  start({ isOnboarded: false }).disconnect();
  switchApplication('hidden');
  expect(start().state()).toEqual(on(2));
  expect(start().state()).toEqual(on(2));
  switchApplication('hidden');
  expect(start().state()).toEqual(on(null));

  // Without `skipsApplied`, a subscriber still gets the link that the views now skip.
  const lateListener = vi.fn();
  onTestFinished(subscribeToDeepLinks(lateListener));
  expect(lateListener).toHaveBeenCalledOnce();
});

it('holds a link during onboarding, in which the user searches for a city', () => {
  const { places, onboarding, pager, state } = start({ isOnboarded: false, location: withoutLocation });
  openWebLink(7);
  places.get().saveLocation(town(3));
  places.get().setSelectedWoeid(3);
  pager.get().showWoeidWhenListed(3);
  expect(state()).toEqual(on(3, 3));
  // The link resumes with the selection of this moment, 3, as its starting point, so the city
  // picked meanwhile does not overtake it.
  onboarding.set({ isComplete: true });
  expect(state()).toEqual(on(7, 3, 7));
});

it.each([
  ['saves a new place', 7, on(7, 7)],
  ['does not save a place twice', 2, on(2)],
  ['shows the device’s place as the current location', DEVICE_PLACE, on(null)],
])('a web link %s', async (_, woeid, expected) => {
  const { state, swipeTo } = start();
  // Leaves the device's page first, since `on(null)` would otherwise hold even if the link did
  // nothing.
  swipeTo(1);
  openWebLink(woeid);
  await settle();
  expect(state()).toEqual(expected);
});

it.each([
  ['the record of another place', { source: 'universal-link', autoSaveLocation: town(8) }, on(null)],
  ['a record from another source', { source: 'widget', autoSaveLocation: town(7) }, on(1)],
] as const)('never saves %s', async (_, attribution, expected) => {
  const { state } = start();
  emitDeepLinkUrl('zarvo-weather://7', attribution);
  await settle();
  expect(state()).toEqual(expected);
});

describe.each([
  ['the current-place lookup', {}],
  ['the wait for a fix', { ...awaitingFix, isLoading: false }],
])('during %s', (_, location) => {
  // Swiping away and back restores the selection that the link arrived with, so only the cancel
  // sent on a page turn can drop it there.
  it.each<[string, (app: ReturnType<typeof start>) => unknown, object]>([
    ['the user swipes', ({ swipeTo }) => swipeTo(2), on(2)],
    ['the user swipes away and back', ({ swipeTo }) => [swipeTo(2), swipeTo(0)], on(null)],
    ['a newer link arrives', () => openAppLink('current'), on(null)],
    ['it is cancelled', cancelPendingDeepLinks, on(null)],
    ['the view unmounts', ({ disconnect }) => disconnect(), on(null)],
  ])('a link is dropped when %s', async (_, interrupt, expected) => {
    service.delayMs = 1000;
    const app = start({ location });
    openWebLink(7);
    // Half a second falls inside both waits, the 1000 ms for a response and the 3000 ms for a fix.
    // The 5000 ms after it outlast both, and a timer left running would log a warning.
    await settle(500);
    interrupt(app);
    await settle(5000);
    expect(app.state()).toEqual(expected);
    expect(warnings()).toEqual([]);
  });
});

it('supersedes a link in intake by a page turn, but not by its own jump or a changed list', () => {
  const { places, swipeTo } = start({ isHydrated: false });
  openAppLink(2);
  const isSuperseded = beginLinkWork();
  places.set({ isHydrated: true });
  // The index of place 2 moves from 2 to 1 here, but together with the page list, which
  // `onPageTurn` ignores.
  places.set({ savedLocations: [town(2), town(1)] });
  expect(isSuperseded()).toBe(false);
  swipeTo(0);
  expect(isSuperseded()).toBe(true);
});

it('looks up the current place again when the device has moved meanwhile', async () => {
  service.delayMs = 1000;
  const { device, state } = start();
  openWebLink(7);
  await settle(500);
  // The answer for latitude 50 arrives at 1000 ms, no longer fits the device, and is replaced by a
  // second look-up for 51. That one names 7 as the current place, so nothing is saved.
  device.set(at(51));
  service.deviceWoeid = 7;
  await settle(2000);
  expect(requests.map(({ body }) => body.variables.latitude)).toEqual([50, 51]);
  expect(state()).toEqual(on(null));
});

it.each<[string, () => unknown, string[], number]>([
  ['is slow', () => (service.delayMs = 9000), ['universal-links: current-woeid lookup timed out'], 0],
  ['finds no place', () => (service.deviceWoeid = 0), ['universal-links: current-woeid lookup failed'], 0],
  ['fails', () => respondWith(() => Promise.reject(new Error('offline'))), [], 1],
])('saves the place when the current-place lookup %s', async (_, arrange, expected, errorCount) => {
  arrange();
  const { state } = start();
  openWebLink(7);
  await settle(2000);
  // Without a known current place, the link counts as one for another place, which is saved and
  // shown.
  expect(state()).toEqual(on(7, 7));
  expect(warnings()).toEqual(expected);
  expect(nativeCalls('logHandledError')).toHaveLength(errorCount);
});

it.each<[string, Partial<DeviceLocation>, object, string[]]>([
  ['the fix', at(50), on(null), []],
  ['a denial', withoutLocation, on(DEVICE_PLACE, DEVICE_PLACE), []],
  [
    'three seconds',
    {},
    on(DEVICE_PLACE, DEVICE_PLACE),
    ['universal-links: current-woeid no fix before the cap'],
  ],
])('a web link waits for the first position until %s', async (_, change, expected, expectedWarnings) => {
  const { device, state } = start({ location: awaitingFix });
  openWebLink(DEVICE_PLACE);
  // This is 100 ms before the cap of 3000 ms. An empty change leaves the device without a
  // position, so the last row runs into the timer.
  await settle(2900);
  expect(state().saved).toEqual([1, 2]);
  device.set(change);
  await settle(100);
  expect(state()).toEqual(expected);
  expect(warnings()).toEqual(expectedWarnings);
});
