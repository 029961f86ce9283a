import { createListeners } from '@packages/platform/listeners';
import type { DeepLinkAttribution } from './parse/attribution';

type PendingDeepLink = [url: string, attribution: DeepLinkAttribution];
type LinkListener = (...link: PendingDeepLink) => void;

const linkListeners = createListeners<PendingDeepLink>();
const cancelListeners = createListeners();
let pendingLink: PendingDeepLink | undefined;
let isPendingLinkApplied = false;
let revision = 0;

/** Publishes an accepted link to current and future subscribers. */
export function emitDeepLinkUrl(url: string, attribution: DeepLinkAttribution = { source: 'other' }) {
  revision += 1;
  pendingLink = [url, attribution];
  isPendingLinkApplied = false;
  linkListeners.emit(url, attribution);
}

/**
 * Replays the pending link: a launch link arrives before the screens that act on it mount. `skipsApplied` is for a
 * subscriber that applies links and may mount again, long after it has applied this one.
 */
export function subscribeToDeepLinks(listener: LinkListener, { skipsApplied = false } = {}): () => void {
  const unsubscribe = linkListeners.subscribe(listener);
  if (pendingLink && !(skipsApplied && isPendingLinkApplied)) listener(...pendingLink);
  return unsubscribe;
}

export function markPendingLinkApplied() {
  isPendingLinkApplied = true;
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
