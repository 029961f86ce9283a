/*
 * Narrows React Native's application state to three values and reports its changes.
 */
import { AppState as PhoneAppState } from 'react-native';
import type { AppState } from './app-state';

/**
 * Any other value React Native may hold, such as "unknown", counts as background.
 */
export const getAppState = (): AppState =>
  PhoneAppState.currentState === 'active' || PhoneAppState.currentState === 'inactive'
    ? PhoneAppState.currentState
    : 'background';

export function onAppStateChange(listener: (state: AppState) => void): () => void {
  const subscription = PhoneAppState.addEventListener('change', () => listener(getAppState()));
  return () => subscription.remove();
}
