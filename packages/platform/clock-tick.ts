import { onAppStateChange } from './app-state';

/** Calls the listener regularly, and at every change of the app state: Android pauses timers in the background. */
export function onClockTick(listener: () => void, intervalMs = 60_000): () => void {
  const timer = setInterval(listener, intervalMs);
  const stopListening = onAppStateChange(listener);
  return () => {
    clearInterval(timer);
    stopListening();
  };
}
