import { useState, useSyncExternalStore } from 'react';
import { type AppState, getAppState, onAppStateChange } from '@platform/app-state';

const useAppState = (): AppState => useSyncExternalStore(onAppStateChange, getAppState);

export const useAppIsActive = (): boolean => useAppState() === 'active';

/** A dialog of the system that lies over the application leaves it in the foreground. */
export const useAppIsInBackground = (): boolean => useAppState() === 'background';

/** Stays true once it is, whatever happens to the application later. */
export function useHasBeenForegrounded(): boolean {
  const isInForeground = !useAppIsInBackground();
  const [hasBeenForegrounded, setHasBeenForegrounded] = useState(isInForeground);
  if (isInForeground && !hasBeenForegrounded) setHasBeenForegrounded(true);
  return hasBeenForegrounded;
}
