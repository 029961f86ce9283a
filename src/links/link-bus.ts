import type { DeepLinkAttribution } from './attribution';

type LinkListener = (url: string, attribution: DeepLinkAttribution) => void;
type CancelListener = () => void;

const linkListeners = new Set<LinkListener>();
const cancelListeners = new Set<CancelListener>();
let pendingLink: Parameters<LinkListener> | undefined;

/** Passes an accepted link on to whoever acts on links, now or later. */
export function emitDeepLinkUrl(url: string, attribution: DeepLinkAttribution = { source: 'other' }) {
  pendingLink = [url, attribution];
  for (const listener of linkListeners) listener(url, attribution);
}

/**
 * The latest link is handed over at once, and stays for those who subscribe later: links often arrive before the
 * screens that act on them.
 */
export function subscribeToDeepLinks(listener: LinkListener): () => void {
  linkListeners.add(listener);
  if (pendingLink) listener(...pendingLink);
  return () => void linkListeners.delete(listener);
}

/** Takes the latest link back, for instance because it opens in a browser after all. */
export function cancelPendingDeepLinks() {
  pendingLink = undefined;
  for (const listener of cancelListeners) listener();
}

export function subscribeToDeepLinkCancels(listener: CancelListener): () => void {
  cancelListeners.add(listener);
  return () => void cancelListeners.delete(listener);
}
