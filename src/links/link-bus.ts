import type { DeepLinkAttribution } from './attribution';

type PendingDeepLink = [url: string, attribution: DeepLinkAttribution];
type LinkListener = (...link: PendingDeepLink) => void;
type CancelListener = () => void;

const linkListeners = new Set<LinkListener>();
const cancelListeners = new Set<CancelListener>();
let pendingLink: PendingDeepLink | undefined;
let revision = 0;

/** Publishes an accepted link to current and future subscribers. */
export function emitDeepLinkUrl(url: string, attribution: DeepLinkAttribution = { source: 'other' }) {
  revision += 1;
  pendingLink = [url, attribution];
  for (const listener of linkListeners) listener(url, attribution);
}

/**
 * Replays the pending link without consuming it: a launch link arrives before the screens that act on it mount.
 */
export function subscribeToDeepLinks(listener: LinkListener): () => void {
  linkListeners.add(listener);
  if (pendingLink) listener(...pendingLink);
  return () => void linkListeners.delete(listener);
}

/** Withdraws the pending link: another link opened elsewhere, or the user chose a page. */
export function cancelPendingDeepLinks() {
  revision += 1;
  pendingLink = undefined;
  for (const listener of cancelListeners) listener();
}

export function subscribeToDeepLinkCancels(listener: CancelListener): () => void {
  cancelListeners.add(listener);
  return () => void cancelListeners.delete(listener);
}

/**
 * Starts asynchronous work on a link, superseding any such work in flight. The returned function tells whether a
 * newer link or a cancel has superseded this one in turn.
 */
export function beginLinkWork(): () => boolean {
  const ownRevision = ++revision;
  return () => revision !== ownRevision;
}
