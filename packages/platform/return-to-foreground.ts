import { getAppState, onAppStateChange } from './app-state';

/** Calls the listener whenever the app state becomes "active", from "background" or "inactive". */
export function onReturnToForeground(listener: () => void): () => void {
  let latest = getAppState();
  return onAppStateChange((state) => {
    if (state === 'active' && latest !== 'active') listener();
    latest = state;
  });
}
