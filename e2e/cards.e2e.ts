/*
 * Checks that gestures on the forecast cards act on the card they start on, not on the sheet or
 * pager around it, and that the keyboard can do the same. The shared setup puts Seattle first and
 * London second, and raises the sheet once the late cards have arrived. The tests then measure
 * boxes on screen and derive touch points from them, so a layout that still moved would spoil
 * their coordinates.
 */
import { expect } from '@playwright/test';
import { drag } from './drag';
import { test } from './fixtures';
import { boxOf, placeName, raiseSheet, tabTo, weatherSheet } from './on-screen';
import { startOnboarded } from './onboarded';
import { control, london, seattle } from './weather-service';

/** A wet afternoon in Seattle. */
const weather = { weather: 'rain', clock: '2026-04-14T22:10:00Z' };

test.beforeEach(async ({ page }) => {
  // The service needs its weather and clock before the first load, because the times expected
  // below follow from them: 22:10 UTC is 3:10 PM in Seattle.
  await control(page, weather);
  await startOnboarded(page, seattle, london);
  await page.goto('/');
  await expect(page.getByText('Today', { exact: true }).first()).toBeVisible();
  // These cards arrive with later responses and shift the layout.
  await expect(weatherSheet(page).getByText(/ until /)).toBeVisible();
  await expect(weatherSheet(page).getByRole('slider')).toBeVisible();
  await raiseSheet(page);
});

test('scrubbing the next hour selects a minute and scrolls nothing else', async ({ page }) => {
  const sheet = weatherSheet(page);
  const chart = sheet.getByRole('slider');
  const { x, y, width, height } = await boxOf(chart);
  const before = await boxOf(sheet);
  // The finger also moves up by half the chart's height, so a sheet that followed the vertical
  // part would no longer match its earlier box. The selected minute is checked in the callback
  // because it lasts only while the finger is down; NEXT HOUR returns on release.
  await drag(page, [x + width * 0.2, y + height / 2], [x + width * 0.9, y], async () => {
    await expect(sheet.getByRole('heading', { name: '4:00 PM' })).toBeVisible();
  });
  await expect(sheet.getByRole('heading', { name: 'NEXT HOUR' })).toBeVisible();
  expect(await boxOf(sheet)).toEqual(before);
  await expect(placeName(page)).toHaveText('Seattle');
});

test('the hours scroll by drag and page by tap, and the card names the part of the day in view', async ({
  page,
}) => {
  const sheet = weatherSheet(page);
  const tiles = sheet.getByRole('img', { name: / degrees at / });
  const first = await boxOf(tiles.first());
  const middle = first.y + first.height / 2;
  const expectScrolled = (distance: number) =>
    expect.poll(async () => Math.round(first.x - (await boxOf(tiles.first())).x)).toBe(distance);

  // Six tiles fit, and paging keeps one of them in view.
  await page.touchscreen.tap(390, middle);
  // A page is therefore five tiles of 64 points, or 320.
  await expectScrolled(5 * 64);
  await expect(sheet.getByRole('heading', { name: 'Tonight' })).toBeVisible();
  await page.touchscreen.tap(20, middle);
  await expectScrolled(0);
  await expect(sheet.getByRole('heading', { name: 'Today' })).toBeVisible();

  // The finger travels 300 points. Asking for more than 250 leaves room for distance lost before
  // the gesture activates.
  await drag(page, [380, middle], [80, middle]);
  await expect.poll(async () => (await boxOf(tiles.first())).x).toBeLessThan(first.x - 250);
  await expect(placeName(page)).toHaveText('Seattle');

  // At its end the strip hands the drag on to the pager.
  for (let turn = 0; turn < 6; turn++) await page.touchscreen.tap(390, middle);
  await expect(tiles.last()).toBeInViewport({ ratio: 1 });
  await drag(page, [380, middle], [80, middle]);
  await expect(placeName(page)).toHaveText('London');
});

test('every touch action of the cards also works by keyboard', async ({ page }) => {
  const sheet = weatherSheet(page);
  const day = sheet.getByRole('button', { name: /^Wed, .* low / });
  await expect(day).toBeVisible();
  const chart = sheet.getByRole('slider');
  await chart.focus();
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('ArrowRight');
  await expect(chart).toHaveAttribute('aria-valuetext', /^3:15 PM, /);
  await expect(sheet.getByRole('heading', { name: '3:15 PM' })).toBeVisible();

  await page.keyboard.press('Tab');
  await page.keyboard.press('ArrowRight');
  await expect(sheet.getByRole('heading', { name: 'Tonight' })).toBeVisible();

  await tabTo(page, day);
  const name = day.getByText('Wed');
  const before = await boxOf(name);
  await page.keyboard.press('Enter');
  await expect(day).toHaveAttribute('aria-expanded', 'true');
  // An expanded row gains a 1-point top border.
  expect(Math.abs((await boxOf(name)).y - before.y)).toBeLessThanOrEqual(1);
  // One midnight tile belongs to the strip of coming hours and the other to the expanded
  // Wednesday, so closing the row brings the count back to one.
  await expect(sheet.getByRole('img', { name: /at 12 AM$/ })).toHaveCount(2);
  await page.keyboard.press('Enter');
  await expect(sheet.getByRole('img', { name: /at 12 AM$/ })).toHaveCount(1);
});

test('a vertical drag that starts on the pollen tabs scrolls the sheet', async ({ page }) => {
  const tab = weatherSheet(page).getByRole('tab', { name: 'Grass' });
  await tab.scrollIntoViewIfNeeded();
  // Measured after scrolling, because touches use viewport coordinates. The finger then rises 160
  // points, and the tab has to follow for more than 100.
  const { x, y } = await boxOf(tab);
  await drag(page, [x + 20, y + 10], [x + 20, y - 150]);
  await expect.poll(async () => (await boxOf(tab)).y).toBeLessThan(y - 100);
});
