import { askPhone } from './browser-phone';

let hasUser = false;

export const isSignedIn = (): boolean => hasUser;

export const signInAnonymously = (): Promise<void> =>
  askPhone('sign-in', 'signInAnonymously', undefined, () => {
    hasUser = true;
  });
