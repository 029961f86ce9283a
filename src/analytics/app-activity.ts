import { useState, useSyncExternalStore } from 'react';
import { type AppState, getAppState, onAppStateChange } from '@packages/platform/app-state';

const useAppState = (): AppState => useSyncExternalStore(onAppStateChange, getAppState);

export const useAppIsActive = (): boolean => useAppState() === 'active';

/** The "inactive" state, such as under a system dialog, counts as foreground. */
export const useAppIsInBackground = (): boolean => useAppState() === 'background';

/** False while the app has only run in the background since the caller mounted, then true for good. */
export function useHasBeenForegrounded(): boolean {
  const isInForeground = !useAppIsInBackground();
  const [hasBeenForegrounded, setHasBeenForegrounded] = useState(isInForeground);
  if (isInForeground && !hasBeenForegrounded) setHasBeenForegrounded(true);
  return hasBeenForegrounded;
}
