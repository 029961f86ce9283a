import { expect, type Locator, type Page } from '@playwright/test';
import type { Point } from './drag';

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
export const searchField = (page: Page) => page.getByPlaceholder('Search by city or zip code');

/** The heading of the visible forecast page. */
export const placeName = (page: Page) => page.getByTestId('header-content').getByRole('heading');

/** The card sheet of the visible forecast page. */
export const weatherSheet = (page: Page) => page.getByTestId('weather-sheet').filter({ visible: true });

const measureSheetTop = async (page: Page) => Math.round((await weatherSheet(page).boundingBox())?.y ?? NaN);

export async function expectSheetAt(page: Page, top: number) {
  await expect.poll(() => measureSheetTop(page)).toBe(top);
}

/** The sheet's upper detent: just below the header. */
export async function measureRaisedTop(page: Page) {
  const { y, height } = await boxOf(page.getByTestId('header-gradient-scrim'));
  return Math.round(y + height + 4);
}

/** The header may still grow, so it is measured again each time. */
export async function expectSheetRaised(page: Page) {
  await expect.poll(async () => (await measureSheetTop(page)) - (await measureRaisedTop(page))).toBe(0);
}

export async function raiseSheet(page: Page) {
  await expect(weatherSheet(page)).toBeVisible();
  await page.mouse.move(200, 700);
  await page.mouse.wheel(0, 100);
  await expectSheetRaised(page);
}

export async function boxOf(locator: Locator) {
  const box = await locator.boundingBox();
  if (!box) throw new Error('The element is not visible');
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
  throw new Error('Tab never reaches the control');
}

export const toggle = (page: Page, name: string) => page.getByRole('switch', { name, exact: true });

/** A radio of the preferences screen. The forecast's display card beneath it has radios of the same names. */
export const option = (page: Page, name: string) =>
  page.getByRole('group', { name: 'Preference options' }).getByRole('radio', { name, exact: true });
