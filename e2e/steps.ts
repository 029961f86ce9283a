/*
 * Shared steps for adding a place and choosing a condition, each of which waits for its visible
 * result so that the caller can go on at once.
 */
import { expect, type Page } from '@playwright/test';
import { button, placeName, searchField } from './on-screen';

export async function addOslo(page: Page) {
  await button(page, 'Search places').click();
  await button(page, 'Add place').click();
  await searchField(page).fill('oslo');
  await button(page, 'View weather for Oslo, Norway').click();
  await expect(placeName(page)).toHaveText('Oslo');
}

export const conditions = ['Air quality', 'Pollen', 'Wind', 'Humidity', 'UV index', 'Visibility', 'Moon'];
export const conditionMenu = (page: Page) => page.getByRole('button', { name: /^Choose condition/ });

export async function showCondition(page: Page, name: string) {
  await conditionMenu(page).tap();
  await page.getByRole('menuitem', { name }).tap();
  await expect(page.getByRole('menu')).toBeHidden();
}

export async function expectConditionLoaded(page: Page) {
  // Comes first because a page that has not rendered the condition yet could have no busy elements
  // either.
  await expect(page.getByTestId('condition-summary')).toBeVisible();
  await expect(page.locator('[aria-busy=true]')).toHaveCount(0);
}
