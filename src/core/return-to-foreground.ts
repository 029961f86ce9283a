import { getAppState, onAppStateChange } from '@platform/app-state';

/** Tells of every return to the application, from wherever the user has been. */
export function onReturnToForeground(listener: () => void): () => void {
  let latest = getAppState();
  return onAppStateChange((state) => {
    if (state === 'active' && latest !== 'active') listener();
    latest = state;
  });
}
