import { logErrorKind, logHandledError } from '@/core/telemetry';
import { getSupportingBrowsers, openInAppBrowser } from '@packages/platform/in-app-browser';
import { cancelPendingDeepLinks } from '../link-bus';

/** Android quotes the intent's URL in its exceptions, and a link must not reach telemetry. */
export const reportLinkFailure = (error: unknown, stage: string): void =>
  logErrorKind('Opening a link failed', error, { feature: 'universal-links', stage });

/** Names the browser explicitly: Android would hand a link of our own host straight back to this application. */
export async function openBrowserTab(url: string): Promise<void> {
  try {
    const browsers = await getSupportingBrowsers();
    const browser = browsers.preferred || browsers.default || browsers.all[0];
    if (browser) return await openInAppBrowser(url, browser);
    const failure = new Error('No Custom Tabs browser for the universal-link fallback');
    logHandledError(failure, { feature: 'universal-links', stage: 'browser-fallback' });
  } catch (error) {
    reportLinkFailure(error, 'browser-fallback');
  }
}

/** Returns null at once, which tells the router to open nothing. */
export function openInBrowser(url: string): null {
  cancelPendingDeepLinks();
  void openBrowserTab(url);
  return null;
}
