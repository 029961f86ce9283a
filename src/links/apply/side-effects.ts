import type { ApolloClient } from '@apollo/client';
import { type Coordinates, type DeviceLocation, getWeatherLocation, isSameLocation } from '@/core/location';
import type { Onboarding } from '@/core/onboarding';
import type { SavedLocations } from '@/core/places';
import type { Store } from '@/core/store';
import type { UnitsPreference } from '@/core/units';
import type { PagerControllerValue } from '@/pager/pager-controller';
import {
  cancelPendingDeepLinks,
  markPendingLinkApplied,
  subscribeToDeepLinkCancels,
  subscribeToDeepLinks,
} from '../link-bus';
import {
  fetchCurrentWoeid,
  readCurrentLocationWoeid,
  logCurrentWoeidWarning,
} from '../look-up/current-woeid';
import type { DeepLinkAttribution } from '../parse/attribution';
import { parseDeepLinkUrl } from '../parse/deep-link';
import { mustKnowCurrentPlace, type ParsedLink, resolveDeepLinkSelection } from '../selection';

const FIX_WAIT_MS = 3000;

type SideEffectSources = {
  client: ApolloClient;
  places: Store<SavedLocations>;
  device: Store<DeviceLocation>;
  units: Store<UnitsPreference>;
  onboarding: Store<Onboarding>;
  pager: Store<PagerControllerValue>;
};

type Link = ParsedLink & {
  /** The link yields if the selection has changed from this by the time it can be applied. */
  selectionAtArrival: number | null;
  hasWaitedForFix?: boolean;
};

/** Applies the links on the bus to the saved places and the pager, until the returned function is called. */
export function connectDeepLinks({
  client,
  places,
  device,
  units,
  onboarding,
  pager,
}: SideEffectSources): () => void {
  /** Ends whatever the latest link is waiting for: a condition, a timer or a response. */
  let stopWaiting = () => {};
  let isMovingPager = false;

  // Saving or selecting a place would advance the onboarding flow, so a link waits until that is complete.
  const isReady = () => places.get().isHydrated && onboarding.get().isComplete;
  const isAwaitingFix = () => device.get().location === null && device.get().hasCurrentLocation;
  /** Those of the forecast's requests, so that the look-ups find its responses in the cache. */
  const getCoordinates = () => getWeatherLocation(device).get().nextLocation?.coords;
  const isOvertaken = (link: Link) => places.get().selectedWoeid !== link.selectionAtArrival;

  function select(link: Link, currentWoeid: number | null) {
    const { savedLocations, selectedWoeid, saveLocation, setSelectedWoeid, clearSelectedLocation } =
      places.get();
    const selection = resolveDeepLinkSelection(link, savedLocations, currentWoeid);
    if (selection.kind === 'unsupported') return;
    const { woeid, record } = selection.kind === 'saved' ? selection : { woeid: null };
    if (record) saveLocation(record);
    if (woeid === selectedWoeid) return;

    if (woeid === null) clearSelectedLocation();
    else setSelectedWoeid(woeid);
    isMovingPager = true;
    if (record) stopWaiting = pager.get().showWoeidWhenListed(record.woeid);
    else pager.get().goToWoeid(woeid);
    isMovingPager = false;
  }

  /** What was selected meanwhile, like the city that a new user picks, does not overtake the link. */
  function waitUntilReady(link: Link) {
    const resume = () => apply({ ...link, selectionAtArrival: places.get().selectedWoeid });
    const subscriptions = [places, onboarding].map((store) => store.subscribe(() => isReady() && resume()));
    stopWaiting = () => subscriptions.forEach((unsubscribe) => unsubscribe());
  }

  function waitForFix(link: Link) {
    const resume = () => apply({ ...link, hasWaitedForFix: true });
    const unsubscribe = device.subscribe(() => isAwaitingFix() || resume());
    const timer = setTimeout(() => {
      logCurrentWoeidWarning('no fix before the cap', { waitMs: String(FIX_WAIT_MS) });
      resume();
    }, FIX_WAIT_MS);
    stopWaiting = () => {
      unsubscribe();
      clearTimeout(timer);
    };
  }

  async function selectAfterLookup(link: Link, coordinates: Coordinates) {
    let isStale = false;
    stopWaiting = () => void (isStale = true);
    const currentWoeid = await fetchCurrentWoeid(client, coordinates, units.get().resolvedUnitSystem);
    if (isStale || isOvertaken(link)) return;

    const latest = getCoordinates();
    if (latest && !isSameLocation(latest, coordinates)) apply(link);
    else select(link, currentWoeid);
  }

  function apply(link: Link) {
    stopWaiting();
    if (!isReady()) return waitUntilReady(link);
    markPendingLinkApplied();
    if (isOvertaken(link)) return;

    const coordinates = getCoordinates();
    if (!mustKnowCurrentPlace(link)) {
      const unit = units.get().resolvedUnitSystem;
      select(link, coordinates ? readCurrentLocationWoeid(client, coordinates, unit) : null);
    } else if (coordinates) void selectAfterLookup(link, coordinates);
    else if (isAwaitingFix() && !link.hasWaitedForFix) waitForFix(link);
    else select(link, null);
  }

  function receive(url: string, attribution: DeepLinkAttribution) {
    const intent = parseDeepLinkUrl(url);
    if (intent.target || intent.route)
      apply({ intent, attribution, selectionAtArrival: places.get().selectedWoeid });
  }

  const subscriptions = [
    // The cancel also reaches a link that intake is still resolving, and a shared alert that is still loading.
    // A city that is searched for during onboarding turns the page too, but a link outlasts that.
    onPageTurn(pager, () => isMovingPager || !onboarding.get().isComplete || cancelPendingDeepLinks()),
    subscribeToDeepLinkCancels(() => stopWaiting()),
    subscribeToDeepLinks(receive, { skipsApplied: true }),
  ];
  return () => {
    subscriptions.forEach((unsubscribe) => unsubscribe());
    stopWaiting();
  };
}

/** Ignores an index that shifts because the page list changed: that is not the user's choice. */
function onPageTurn(pager: Store<PagerControllerValue>, listener: () => void): () => void {
  let previous = pager.get();
  return pager.subscribe(() => {
    const { pages, currentIndex } = previous;
    previous = pager.get();
    if (previous.pages === pages && previous.currentIndex !== currentIndex) listener();
  });
}
