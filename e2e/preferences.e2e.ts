/*
 * Drives the Preferences screen in a browser: picking units and appearance, the ways out of the
 * screen, the feedback mail and the display card on the forecast. The tests change something
 * through the page and then check both what is shown and what localStorage holds. An appearance is
 * saved even when the screen is dismissed, while units need an explicit apply, and several tests
 * turn on that difference. Held requests, faults and phone setup have to be in place before the
 * action that meets them.
 */
import { expect, type Page } from '@playwright/test';
import { findViolations } from './accessibility-scan';
import { test } from './fixtures';
import { button, option, placeName, raiseSheet, tabTo, weatherSheet } from './on-screen';
import { startOnboarded } from './onboarded';
import { nativeCalls } from './phone';
import { control, holdRequests, london, seattle } from './weather-service';

const title = (page: Page) => page.getByRole('heading', { level: 1, name: 'Preferences' });
const cardTitle = (page: Page) => page.getByText('Choose your display');
const stored = (page: Page, name: string) =>
  page.evaluate((key) => localStorage.getItem(key), `@zarvo-weather/${name}:v1`);
const listRequests = async (page: Page): Promise<unknown[]> =>
  (await page.request.get('/control/requests')).json();
const lastCard = (page: Page) => weatherSheet(page).getByRole('img', { name: /^Powered by / });

async function openPreferences(page: Page) {
  await button(page, 'Settings').click();
  await expect(title(page)).toBeVisible();
}

// Seattle comes first and so is the page shown at the start; London is page 2.
test.beforeEach(({ page }) => startOnboarded(page, seattle, london));

test('units and appearance are changed by keyboard, and survive a restart', async ({ page }) => {
  const { keyboard } = page;
  await page.goto('/');
  await expect(weatherSheet(page)).toContainText('mph');
  await button(page, 'Settings').press('Enter');
  await expect(title(page)).toBeFocused();

  // Tab reaches the group, an arrow key moves to a neighbouring option, and Space picks it.
  await tabTo(page, option(page, 'Non-metric'));
  await keyboard.press('ArrowDown');
  await keyboard.press('Space');
  await expect(option(page, 'Metric')).toBeChecked();
  await tabTo(page, option(page, 'System default'));
  await keyboard.press('ArrowUp');
  await keyboard.press('Space');
  await expect(option(page, 'Light')).toBeChecked();

  // Held before the press, because the requests could otherwise finish before the applying state
  // is checked.
  const release = await holdRequests(page, 'METRIC');
  await button(page, 'Apply units').press('Enter');
  await expect(button(page, 'Applying units')).toBeDisabled();
  await expect(page.locator('[aria-live=polite]', { hasText: 'Applying units' })).toBeAttached();
  await expect(button(page, 'Send feedback')).toBeDisabled();
  await expect(option(page, 'Dark')).toBeDisabled();
  // The units are stored while the requests are still held, so saving does not wait for the
  // service.
  await expect.poll(() => stored(page, 'units-preference')).toContain('METRIC');
  await expect(page.getByTestId('apply-units-spinner')).toBeVisible();

  release();
  await expect(title(page)).toBeHidden();
  await expect(weatherSheet(page)).toContainText('km/h');
  await expect(button(page, 'Settings')).toBeFocused();

  // A full page load drops the state in memory, so the checked options must come from storage.
  await page.goto('/preferences');
  await expect(option(page, 'Metric')).toBeChecked();
  await expect(option(page, 'Light')).toBeChecked();
  await button(page, 'Done').tap();
  await expect(page).toHaveURL('/');
  await expect(placeName(page)).toHaveText('Seattle');
});

test('every way of closing keeps the picked appearance and discards unapplied units', async ({ page }) => {
  // The appearance differs in each round, so a value left from the round before cannot satisfy the
  // storage check.
  const exits = [
    { pick: 'Light', saved: 'light', close: () => page.keyboard.press('Escape') },
    { pick: 'Dark', saved: 'dark', close: () => page.mouse.click(200, 10) },
    { pick: 'System default', saved: 'system', close: () => page.goBack() },
  ];
  await page.goto('/');
  for (const { pick, saved, close } of exits) {
    await openPreferences(page);
    // From the second round on, this proves that the UK hybrid picked in the round before was
    // dropped.
    await expect(option(page, 'Non-metric')).toBeChecked();
    await option(page, 'UK hybrid').tap();
    await option(page, pick).tap();
    await close();
    await expect(title(page)).toBeHidden();
    await expect.poll(() => stored(page, 'display-preference')).toBe(saved);
  }
  await openPreferences(page);
  await option(page, 'Light').tap();
  // The label depends on what differs: 'Apply changes' for the appearance alone, 'Apply units'
  // once the units were changed.
  await button(page, 'Apply changes').tap();
  await expect(title(page)).toBeHidden();
  await expect.poll(() => stored(page, 'display-preference')).toBe('light');
  // Null rather than the default units: none of the four closings wrote the key.
  expect(await stored(page, 'units-preference')).toBeNull();
});

test('a second press that arrives before the screen opens it once', async ({ page }) => {
  await page.goto('/');
  // The first opening also loads the route.
  for (let opening = 0; opening < 2; opening++) {
    // Both clicks run inside the page. The timer puts the second in a later task, after the
    // handlers of the first, but without a round trip to the test, during which the screen could
    // already open.
    await button(page, 'Settings').evaluate((settings: HTMLElement) => {
      settings.click();
      setTimeout(() => settings.click());
    });
    await expect(title(page)).toBeFocused();
    await page.keyboard.press('Escape');
    // One Escape has to be enough; a screen opened twice would leave another one behind.
    await expect(page).toHaveURL('/');
    await expect(title(page)).toBeHidden();
  }
});

test('a new appearance sends no request and leaves the forecast where it was', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Page 2 of 2' }).click();
  await expect(placeName(page)).toHaveText('London');
  await raiseSheet(page);
  await lastCard(page).scrollIntoViewIfNeeded();
  await openPreferences(page);
  await option(page, 'Dark').tap();
  // Saving removes the card, which moves the cards below it.
  await button(page, 'Apply changes').tap();
  await expect(cardTitle(page)).toHaveCount(0);
  const position = await lastCard(page).boundingBox();

  await openPreferences(page);
  // Listed after the screen has opened, so that requests made by opening it are not blamed on the
  // new appearance.
  const requests = await listRequests(page);
  await option(page, 'Light').tap();
  await button(page, 'Apply changes').tap();

  await expect(placeName(page)).toHaveText('London');
  // The box is relative to the viewport, so a lost scroll position shows up here.
  expect(await lastCard(page).boundingBox()).toEqual(position);
  expect(await listRequests(page)).toHaveLength(requests.length);
});

test('a unit change also closes the screen when the service fails or the network is gone', async ({
  page,
  context,
}) => {
  await page.goto('/');
  await expect(lastCard(page)).toBeAttached();
  const faults = {
    Metric: () => control(page, { status: 500 }),
    'UK hybrid': () => context.setOffline(true),
  };
  for (const [units, cause] of Object.entries(faults)) {
    await openPreferences(page);
    // Started once the screen is open, so that opening it does not run into this round's fault.
    await cause();
    await option(page, units).tap();
    await button(page, 'Apply units').tap();
    await expect(title(page)).toBeHidden();
  }
  // UK hybrid was applied offline, so the choice is kept without an answer from the network.
  expect(await stored(page, 'units-preference')).toContain('UK_HYBRID');
});

test.describe('with a known position', () => {
  test.use({ permissions: ['geolocation'], geolocation: { latitude: 48.8566, longitude: 2.3522 } });

  test('two quick presses compose one mail without coordinates, and a failure is explained', async ({
    page,
  }) => {
    // Runs before the page's own scripts. The delay of 1000 ms keeps the first call pending while
    // the second press arrives.
    await page.addInitScript(() => {
      window.phoneSetup = {
        faults: {
          'system.openUrl': { delayMs: 1000, error: "Could not open URL 'mailto:me@zarvo.example'" },
        },
      };
    });
    await page.goto('/');
    await expect(placeName(page)).toHaveText('Paris');
    await openPreferences(page);
    await button(page, 'Send feedback').dblclick();

    const notice = page.getByRole('alertdialog', { name: "Couldn't open email" });
    await notice.getByRole('button', { name: 'OK' }).click();
    await expect(notice).toBeHidden();
    const mails = await nativeCalls(page, 'openUrl');
    expect(mails).toHaveLength(1);
    const body = new URL(mails[0].url).searchParams.get('body');
    expect(body).toContain(`Saved location IDs: ${seattle}, ${london}\r\n`);
    expect(body).toMatch(/Current location trace-id: \S+ \(.*, ok\)/);
    // Rejects the start of the coordinates as well as their rounded forms: 48.8566 begins with
    // 48.8 and rounds to 48.9, 2.3522 begins with 2.3 and rounds to 2.4.
    expect(body).not.toMatch(/\b48\.[89]|\b2\.[34]/);
    // The log names the kind of error but not its message, which in this fault quotes the mailto
    // URL.
    expect(await nativeCalls(page, 'logHandledError')).toEqual([
      {
        message: 'Opening the feedback e-mail failed: Error',
        attributes: { feature: 'preferences', stage: 'feedback' },
      },
    ]);
  });
});

test('Save on the card removes it from every page and shows the tip', async ({ page }) => {
  await page.goto('/');
  await expect(cardTitle(page)).toHaveCount(1);
  // From here on a page stays mounted when it is left.
  await expect(page.getByTestId('weather-sheet')).toHaveCount(2);
  await page.getByRole('tab', { name: 'Page 2 of 2' }).click();
  // One card for each of the two mounted pages, so the later count of 0 proves that both are gone.
  await expect(cardTitle(page)).toHaveCount(2);
  await raiseSheet(page);

  await weatherSheet(page).getByRole('radio', { name: 'Light' }).click();
  await expect(weatherSheet(page).getByRole('radio', { name: 'Light' })).toBeChecked();
  // A pick in the card stores nothing by itself; Save does.
  expect(await stored(page, 'display-preference')).toBeNull();
  await weatherSheet(page).getByRole('button', { name: 'Save' }).click();

  await expect(cardTitle(page)).toHaveCount(0);
  await expect(
    page.getByRole('alert').filter({ hasText: 'Change your display here anytime.' }),
  ).toBeVisible();
  expect(await stored(page, 'display-preference')).toBe('light');
});

test('with light mode off there is neither the card nor the section', async ({ page }) => {
  await control(page, { remoteConfig: { lightModeEnabled: false } });
  await page.goto('/');
  // Waits for the loaded forecast first, since a count of 0 would also hold on a page that has not
  // rendered yet.
  await expect(lastCard(page)).toBeAttached();
  await expect(cardTitle(page)).toHaveCount(0);
  await openPreferences(page);
  await expect(page.getByRole('radiogroup', { name: 'Units' })).toBeVisible();
  await expect(page.getByRole('radiogroup', { name: 'Display' })).toHaveCount(0);
});

// The scan of the forecast in accessibility.e2e.ts covers the card.
test('the screen passes the accessibility scan in both themes', async ({ page }) => {
  await page.goto('/preferences');
  for (const theme of ['Dark', 'Light']) {
    await option(page, theme).tap();
    await expect(option(page, theme)).toBeChecked();
    // Polled, so that a scan in the middle of the theme change may find something without failing
    // the test.
    await expect.poll(() => findViolations(page)).toEqual([]);
  }
});
