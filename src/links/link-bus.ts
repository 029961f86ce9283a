import { getForegroundVisit, isFromEarlierVisit } from '@packages/platform/foreground-visit';
import { createListeners } from '@packages/platform/listeners';
import type { DeepLinkAttribution } from './parse/attribution';

type PendingDeepLink = [url: string, attribution: DeepLinkAttribution];
type LinkListener = (...link: PendingDeepLink) => void;

const linkListeners = createListeners<PendingDeepLink>();
const cancelListeners = createListeners();
let pendingLink: PendingDeepLink | undefined;
/** The visit to the foreground in which the pending link was last applied. */
let appliedIn: number | undefined;
let revision = 0;

/** Publishes an accepted link to current and future subscribers. */
export function emitDeepLinkUrl(url: string, attribution: DeepLinkAttribution = { source: 'other' }) {
  revision += 1;
  pendingLink = [url, attribution];
  appliedIn = undefined;
  linkListeners.emit(url, attribution);
}

/**
 * Replays the pending link: a launch link arrives before the screens that act on it mount. `skipsApplied` is for a
 * subscriber that applies links and may mount again, long after this one has been applied.
 */
export function subscribeToDeepLinks(listener: LinkListener, { skipsApplied = false } = {}): () => void {
  const unsubscribe = linkListeners.subscribe(listener);
  if (pendingLink && !(skipsApplied && isFromEarlierVisit(appliedIn))) listener(...pendingLink);
  return unsubscribe;
}

export function markPendingLinkApplied() {
  appliedIn = getForegroundVisit();
}

/** Withdraws the pending link: another link opened elsewhere, or the user chose a page. */
export function cancelPendingDeepLinks() {
  revision += 1;
  pendingLink = undefined;
  cancelListeners.emit();
}

export const subscribeToDeepLinkCancels = cancelListeners.subscribe;

/**
 * Starts asynchronous work on a link, superseding any such work in flight. The returned function tells whether a
 * newer link or a cancel has superseded this one in turn.
 */
export function beginLinkWork(): () => boolean {
  const ownRevision = ++revision;
  return () => revision !== ownRevision;
}
