export type AppState = 'active' | 'inactive' | 'background';

export const getAppState = (): AppState =>
  globalThis.document?.visibilityState === 'hidden' ? 'background' : 'active';

export function onAppStateChange(listener: (state: AppState) => void): () => void {
  const tell = () => listener(getAppState());
  document.addEventListener('visibilitychange', tell);
  return () => document.removeEventListener('visibilitychange', tell);
}
