/**
 * Derives the application's state from the page's visibility. It never yields "inactive".
 */
export type AppState = 'active' | 'inactive' | 'background';

/**
 * Where there is no document, the state is "active".
 */
export const getAppState = (): AppState =>
  globalThis.document?.visibilityState === 'hidden' ? 'background' : 'active';

export function onAppStateChange(listener: (state: AppState) => void): () => void {
  const notify = () => listener(getAppState());
  document.addEventListener('visibilitychange', notify);
  return () => document.removeEventListener('visibilitychange', notify);
}
