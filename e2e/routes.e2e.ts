/*
 * Checks that screens open from preloaded scripts, and that a failed script download can be
 * recovered from. The first test aborts script requests after the preload, the second aborts those
 * of the places screen from the start.
 */
import { expect, type Page } from '@playwright/test';
import { findViolations } from './accessibility-scan';
import { test } from './fixtures';
import { button, placeName } from './on-screen';
import { startOnboarded } from './onboarded';
import { london } from './weather-service';

const failure = (page: Page) => page.getByRole('heading', { name: 'Something went wrong' });

test.beforeEach(({ page }) => startOnboarded(page, london));

test('every screen opens without a download once the forecast has loaded', async ({ page }) => {
  const downloads: Promise<unknown>[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('.js'))
      downloads.push(request.response().then((response) => response?.finished()));
  });
  // The routes are requested together, in alphabetical order.
  const lastRoute = page.waitForResponse(/\/widget-location-\w+\.js$/);
  await page.goto('/');
  await lastRoute;
  // A response can arrive before its body is complete, so this waits for the scripts requested so
  // far to finish.
  await Promise.all(downloads);
  // From here on, a screen whose script was not preloaded would show the failure heading.
  await page.route('**/*.js', (route) => route.abort());

  await button(page, 'Search places').click();
  await expect(button(page, 'Close places')).toBeVisible();
  await button(page, 'Close places').click();
  await button(page, 'Settings').click();
  await page.getByRole('button', { name: /^Daily forecast/ }).click();
  await expect(page.getByRole('switch').first()).toBeVisible();
  await expect(failure(page)).toHaveCount(0);
});

test('a screen whose code cannot be downloaded is loaded again on request, and when it is reopened', async ({
  page,
}) => {
  await page.route(/\/places-\w+\.js$/, (route) => route.abort());
  await page.goto('/');
  await expect(placeName(page)).toHaveText('London');
  await button(page, 'Search places').click();
  await expect(failure(page)).toBeVisible();
  expect(await findViolations(page)).toEqual([]);

  // The heading is still there from the first failure, so without this wait the check below could
  // pass before the retry has run.
  const secondFailure = page.waitForEvent('requestfailed');
  await button(page, 'Try again').click();
  await secondFailure;
  await expect(failure(page)).toBeVisible();
  await page.unroute(/\/places-\w+\.js$/);
  await button(page, 'Try again').press('Enter');
  await expect(button(page, 'Close places')).toBeVisible();
  // The focused 'Try again' button disappears on success, and focus must not fall back to the
  // body.
  await expect.poll(() => page.evaluate(() => document.activeElement?.tagName)).not.toBe('BODY');

  await button(page, 'Close places').click();
  await button(page, 'Search places').click();
  await expect(button(page, 'Close places')).toBeVisible();
});
