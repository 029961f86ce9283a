import { simulateNativeCall, getPhoneSetup } from './browser-phone';

/** The packages of the installed browsers that support Custom Tabs. */
export type SupportingBrowsers = { preferred?: string; default?: string; all: string[] };

declare module './browser-phone' {
  interface PhoneSetup {
    browsers?: SupportingBrowsers;
  }
}

export const getSupportingBrowsers = (): Promise<SupportingBrowsers> =>
  simulateNativeCall(
    'in-app-browser',
    'getSupportingBrowsers',
    undefined,
    () => getPhoneSetup().browsers ?? { preferred: 'browser', all: ['browser'] },
  );

export const openInAppBrowser = (url: string, browser: string): Promise<void> =>
  simulateNativeCall('in-app-browser', 'openInAppBrowser', { url, browser }, () => {
    window.open(url, '_blank', 'noopener');
  });
