import type { Page } from '@playwright/test';

export const openLink = (page: Page, link: string) =>
  page.evaluate((url) => window.phone!.openLink(url), link);

export const tapNotification = (page: Page, data: Record<string, string>) =>
  page.evaluate((message) => window.phone!.openNotification(message), { data });

/** What the browser's phone keeps between launches. */
export const recall = (page: Page, name: string) =>
  page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? 'null'), `phone:${name}`);

/** Spares a test the map, which is slow because WebGL runs in software here. */
export const removeWebGL = (page: Page) =>
  page.addInitScript(() => void (HTMLCanvasElement.prototype.getContext = () => null));
