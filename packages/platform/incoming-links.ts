import { getPhoneSetup, onPhoneAction } from './browser-phone';

declare module './browser-phone' {
  interface PhoneSetup {
    /** The link that launches the application. */
    launchLink?: string;
  }
}

export type IncomingLink = { path: string; initial: boolean };

/**
 * Links from outside: the launch link, once, and those of `phone.openLink`. On a phone the router receives both
 * and calls `redirectSystemPath` itself; in a browser it never does.
 */
export function onIncomingLink(listener: (link: IncomingLink) => void): () => void {
  const setup = getPhoneSetup();
  const { launchLink } = setup;
  delete setup.launchLink;
  if (launchLink !== undefined) listener({ path: launchLink, initial: true });
  return onPhoneAction('openLink', (path) => listener({ path, initial: false }));
}
