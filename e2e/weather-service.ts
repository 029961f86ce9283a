import type { BrowserContext, Page } from '@playwright/test';
import { remoteConfigFeatureNames } from '../src/core/features/catalog.ts';

/**
 * What every test starts with, so that it sees the same weather whenever it runs: daytime from Seattle to Oslo, and no
 * photo to render. The browser keeps the real time. Where the two clocks must agree, stop the browser's too
 * (`page.clock.setFixedTime(defaults.clock)`) or release the gateway's (`control(page, { clock: null })`).
 */
export const defaults = { clock: '2026-04-14T15:10:00Z', plainPhotos: true };

/** For `remoteConfig`. */
export const allFlagsOn = Object.fromEntries(remoteConfigFeatureNames.map((name) => [name, true]));

/** Changes the test's gateway session (gateway/README.md lists the settings). `reset` returns to the defaults. */
export async function control({ request }: Page | BrowserContext, settings: object) {
  const data = 'reset' in settings ? { ...defaults, ...settings } : settings;
  await request.post('/control', { data, failOnStatusCode: true });
}

/** Holds back the GraphQL requests whose body contains this text, until the returned function is called. */
export async function holdRequests(page: Page, text: string) {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/graphql*', async (route) => {
    if (route.request().postData()?.includes(text)) await released;
    await route.fallback();
  });
  return release;
}

/** WOEIDs of places in the gateway's cities.tsv. */
export const newYork = 1006;
export const london = 1019;
export const tokyo = 1001;
/** Below -20 degrees in January, in °C and in °F. */
export const yakutsk = 1447;
/** With an alert. */
export const seattle = 1149;
/** With three alerts. */
export const newOrleans = 1389;
/** With a long name. */
export const goldenGatePark = 1616;
