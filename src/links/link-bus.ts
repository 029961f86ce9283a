import { createListeners } from '@platform/listeners';
import type { DeepLinkAttribution } from './parse/attribution';

type PendingDeepLink = [url: string, attribution: DeepLinkAttribution];
type LinkListener = (...link: PendingDeepLink) => void;

const linkListeners = createListeners<PendingDeepLink>();
const cancelListeners = createListeners();
let pendingLink: PendingDeepLink | undefined;
let revision = 0;

/** Publishes an accepted link to current and future subscribers. */
export function emitDeepLinkUrl(url: string, attribution: DeepLinkAttribution = { source: 'other' }) {
  revision += 1;
  pendingLink = [url, attribution];
  linkListeners.emit(url, attribution);
}

/**
 * Replays the pending link without consuming it: a launch link arrives before the screens that act on it mount.
 */
export function subscribeToDeepLinks(listener: LinkListener): () => void {
  const unsubscribe = linkListeners.subscribe(listener);
  if (pendingLink) listener(...pendingLink);
  return unsubscribe;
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
