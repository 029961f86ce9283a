import { onPhoneAction } from './browser-phone';

/**
 * Links that reach the running application from outside. On a phone the router takes them in by itself; in a
 * browser it does not, so that whoever handles links listens here.
 */
export const onIncomingLink = (listener: (url: string) => void): (() => void) =>
  onPhoneAction('openLink', listener);
