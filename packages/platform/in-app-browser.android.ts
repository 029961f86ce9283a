import { getCustomTabsSupportingBrowsersAsync, openBrowserAsync } from 'expo-web-browser';
import type { SupportingBrowsers } from './in-app-browser';

export async function getSupportingBrowsers(): Promise<SupportingBrowsers> {
  const { preferredBrowserPackage, defaultBrowserPackage, browserPackages } =
    await getCustomTabsSupportingBrowsersAsync();
  return { preferred: preferredBrowserPackage, default: defaultBrowserPackage, all: browserPackages };
}

export async function openInAppBrowser(url: string, browser: string): Promise<void> {
  await openBrowserAsync(url, { browserPackage: browser });
}
