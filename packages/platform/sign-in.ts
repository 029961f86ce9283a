import { simulateNativeCall } from './browser-phone';

let hasUser = false;

export const isSignedIn = (): boolean => hasUser;

export const signInAnonymously = (): Promise<void> =>
  simulateNativeCall('sign-in', 'signInAnonymously', undefined, () => {
    hasUser = true;
  });
