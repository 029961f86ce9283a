import { expect, type Locator, type Page } from '@playwright/test';
import type { Point } from './drag';

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
export const searchField = (page: Page) => page.getByPlaceholder('Search by city or zip code');

/** The place whose forecast is shown. */
export const placeName = (page: Page) => page.getByTestId('header-content').getByRole('heading');

/** The sheet with the cards of that place. */
export const weatherSheet = (page: Page) => page.getByTestId('weather-sheet').filter({ visible: true });

const findSheetTop = async (page: Page) => Math.round((await weatherSheet(page).boundingBox())?.y ?? NaN);

export async function expectSheetAt(page: Page, top: number) {
  await expect.poll(() => findSheetTop(page)).toBe(top);
}

/** Where the sheet stands once it is raised: below the header. */
export const findRaised = async (page: Page) =>
  Math.round((await boxOf(page.getByTestId('header-gradient-scrim'))).height + 4);

export async function raiseSheet(page: Page) {
  await expect(weatherSheet(page)).toBeVisible();
  await page.mouse.move(200, 700);
  await page.mouse.wheel(0, 100);
  // The header may still grow, so it is measured again each time.
  await expect.poll(async () => (await findSheetTop(page)) - (await findRaised(page))).toBe(0);
}

export async function boxOf(locator: Locator) {
  const box = await locator.boundingBox();
  if (!box) throw new Error('There is no such element on screen');
  return box;
}

export async function centreOf(locator: Locator): Promise<Point> {
  const { x, y, width, height } = await boxOf(locator);
  return [x + width / 2, y + height / 2];
}

/** Presses Tab until the control has the focus. */
export async function tabTo(page: Page, control: Locator) {
  for (let presses = 0; presses < 150; presses++) {
    if (await control.evaluate((element) => element === document.activeElement)) return;
    await page.keyboard.press('Tab');
  }
  throw new Error('The keyboard does not reach it');
}

/** Sends the application to the background and back. */
export const comeBack = (page: Page) =>
  page.evaluate(() => {
    for (const state of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });

/** The arguments of each logged native call of that name, in order. */
export const told = (page: Page, call: string): Promise<any[]> =>
  page.evaluate(
    (wanted) => window.phone!.log.filter((entry) => entry.call === wanted).map(({ detail }) => detail),
    call,
  );
