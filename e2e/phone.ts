import type { Page } from '@playwright/test';

export const openLink = (page: Page, link: string) =>
  page.evaluate((url) => window.phone!.openLink(url), link);

export const tapNotification = (page: Page, data: Record<string, string>) =>
  page.evaluate((message) => window.phone!.openNotification(message), { data });

/** State that a simulated native service keeps between launches. */
export const readPhoneState = (page: Page, name: string) =>
  page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? 'null'), `phone:${name}`);

/** Spares a test the map, which is slow because WebGL runs in software here. */
export const removeWebGL = (page: Page) =>
  page.addInitScript(() => void (HTMLCanvasElement.prototype.getContext = () => null));

export const backgroundAndResume = (page: Page) =>
  page.evaluate(() => {
    for (const state of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });

/** The arguments of each logged native call of that name, in order. */
export const nativeCalls = (page: Page, call: string): Promise<any[]> =>
  page.evaluate(
    (wanted) => window.phone!.log.filter((entry) => entry.call === wanted).map(({ detail }) => detail),
    call,
  );
