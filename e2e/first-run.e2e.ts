/*
 * Covers the first launch: onboarding with and without location access, saved places taken over
 * from a previous application, interruptions at different steps, and a lost network. What the page
 * finds at start is arranged through init scripts, permissions and stored data, so these are
 * mostly set before the first load. Typical runs end when the header names the expected place. The
 * interruption tests do not assume where onboarding resumes; a helper looks at the screen and
 * performs the step it finds.
 */
import { expect, type Locator, type Page } from '@playwright/test';
import { test } from './fixtures';
import { button, searchField } from './on-screen';
import { startOnboarded } from './onboarded';
import { nativeCalls } from './phone';

const forecastOf = (page: Page, name: string) =>
  page.getByTestId('header-content').getByRole('heading', { name, exact: true });

async function pickOslo(page: Page) {
  await searchField(page).fill('Oslo');
  await page.getByRole('button', { name: 'View weather for Oslo' }).click();
}

test('refusing location leads to a searched city, and the next launch skips onboarding', async ({ page }) => {
  await page.goto('/');
  // The test grants no permission, so the request is refused. The disabled button is the sign that
  // the refusal has been handled and the search is the way on.
  await button(page, 'Use my location').click();
  await expect(button(page, 'Use my location')).toBeDisabled();
  await button(page, 'Search for a city').click();
  await pickOslo(page);
  await button(page, 'Not now').click();
  await expect(forecastOf(page, 'Oslo')).toBeVisible();

  // The first touch dismisses a tip and still reaches its target.
  await expect(page.getByText('Manage weather notifications and settings here.')).toBeVisible();
  await page.mouse.click(200, 250);
  await expect(page.getByText('Your saved places are here.')).toBeVisible();
  await button(page, 'Search places').click();
  await expect(page).toHaveURL('/places');

  // Stored data survives a new load in the same browser context, so this acts as the next launch.
  await page.goto('/');
  await expect(forecastOf(page, 'Oslo')).toBeVisible();
  await expect(button(page, 'Search for a city')).toHaveCount(0);
  await expect(page.getByTestId('user-settings-popover')).toHaveCount(0);
});

/** Holds back the device's position, until the returned function is called. */
async function holdPosition(page: Page) {
  // Affects only documents loaded later, so the helper has to be called before the page is opened.
  await page.addInitScript(() => {
    const { geolocation } = navigator;
    // Bound to its object, because the browser rejects this method when it is called without its
    // receiver.
    const getCurrentPosition = geolocation.getCurrentPosition.bind(geolocation);
    // One promise serves the whole document: requests made before the event wait for it, and later
    // ones pass straight through.
    const released = new Promise((resolve) => addEventListener('release-position', resolve));
    geolocation.getCurrentPosition = (...options) => void released.then(() => getCurrentPosition(...options));
  });
  return () => page.evaluate(() => dispatchEvent(new Event('release-position')));
}

test('allowing everything shows the current location and turns on its notifications', async ({
  page,
  context,
}) => {
  const releasePosition = await holdPosition(page);
  await page.goto('/');
  // The first step has to be on screen before access is granted. With access granted from the
  // start, onboarding can take a shorter path, as a later test shows.
  await expect(button(page, 'Use my location')).toBeVisible();
  await context.setGeolocation({ latitude: 35.685, longitude: 139.751 });
  await context.grantPermissions(['geolocation', 'notifications']);
  await button(page, 'Use my location').click();
  await page.getByRole('checkbox', { name: 'Warnings and advisories' }).click();
  await button(page, 'Allow notifications').click();

  // The held position keeps the forecast from loading, so the placeholders stay long enough to be
  // seen.
  await expect(page.getByTestId('current-conditions-skeleton')).toBeVisible();
  await expect(page.getByTestId('forecast-sheet-skeleton-oneColumn')).toBeVisible();
  await releasePosition();
  await expect(forecastOf(page, 'Tokyo')).toBeVisible();
  const readRecord = () =>
    page.evaluate(() => JSON.parse(localStorage['@zarvo-weather/notification-preferences:v1'] ?? '{}'));
  // Clearing the checkbox above has to turn off only the severe alerts. Until the record is
  // written, the reader returns an empty object, so the poll retries instead of failing to parse.
  await expect.poll(readRecord).toMatchObject({
    preferences: { severe: { enabled: false }, daily: { enabled: true, locations: ['current'] } },
  });
});

/** London is its one saved place. */
const seedLegacyData = (page: Page) =>
  page.addInitScript(() => {
    // Assigns the whole object, so a test that needs further settings has to add them here; a
    // second init script would overwrite one or the other.
    window.phoneSetup = {
      legacyData: {
        prefs: {},
        locations: [{ woeid: 1019, isCurrentLocation: 0, city: 'London' }],
        source: 'files',
      },
    };
  });

test('a user of the previous application keeps the saved places', async ({ page }) => {
  await seedLegacyData(page);
  await page.goto('/');
  await expect(page.getByText('Share your location to get weather where you are now.')).toBeVisible();
  await button(page, 'Use my location').click();
  await button(page, 'Not now').click();
  await expect(forecastOf(page, 'London')).toBeVisible();
  await expect(page.getByTestId('user-settings-popover')).toBeVisible();
});

test('a user of the previous application with location access only has to press the start button', async ({
  page,
  context,
}) => {
  await context.setGeolocation({ latitude: 35.685, longitude: 139.751 });
  await context.grantPermissions(['geolocation']);
  await seedLegacyData(page);
  await page.goto('/');
  // Access was granted before the launch, so no location or notification question comes up, and
  // the current position wins over the saved London.
  await button(page, 'Get started').click();
  await expect(forecastOf(page, 'Tokyo')).toBeVisible();
});

test('a later launch without any place prompts for location, and offers the search', async ({ page }) => {
  await startOnboarded(page);
  await page.goto('/');
  await expect(searchField(page)).toBeVisible();
  await button(page, 'Close places').click();
  await button(page, 'Add place').click();
  await pickOslo(page);
  await expect(forecastOf(page, 'Oslo')).toBeVisible();
  // Closing the search and opening it again must not ask for the permission a second time.
  expect(await nativeCalls(page, 'requestForegroundPermission')).toHaveLength(1);
});

/** Performs whichever onboarding step is on screen until the target is visible. */
async function advanceTo(page: Page, target: Locator) {
  // The order matters when several controls are visible: an open search field is used before the
  // button that would open it.
  const steps: [Locator, () => Promise<void>][] = [
    [searchField(page), () => pickOslo(page)],
    [button(page, 'Search for a city'), () => button(page, 'Search for a city').click()],
    [button(page, 'Not now'), () => button(page, 'Not now').click()],
  ];
  // Each attempt performs at most one step and then gives the target half a second to appear; a
  // failed check starts the next attempt. The target is tested first because it can itself be one
  // of the step controls, such as Not now, which must then be left unpressed.
  await expect(async () => {
    if (await target.isVisible()) return;
    for (const [control, act] of steps) {
      if (!(await control.isVisible())) continue;
      await act();
      break;
    }
    await expect(target).toBeVisible({ timeout: 500 });
  }).toPass({ intervals: [50] });
}

const interruptions: Record<string, (page: Page) => Promise<unknown>> = {
  'a restart': (page) => page.reload(),
  'the back button': async (page) => {
    // Going back either returns to an earlier step or leaves for the blank page. In the second
    // case, going forward opens the application again.
    await page.goBack();
    // Back has left the application.
    if (page.url() === 'about:blank') await page.goForward();
  },
};

for (const [name, interrupt] of Object.entries(interruptions))
  test(`onboarding can be completed after ${name} at any step`, async ({ page }) => {
    // The delay of 1.5 seconds keeps the loading indicator on screen long enough for the last
    // interruption to hit it.
    await page.addInitScript(() => {
      window.phoneSetup = { faults: { 'privacy.checkConsentTrap': { delayMs: 1500 } } };
    });
    await page.goto('/');
    const notNow = button(page, 'Not now');
    // After an interruption, the next call starts from whatever step is showing, so repeating
    // steps already done is allowed. The last interruption happens at Not now, which is why it has
    // to be reached again below.
    for (const step of [button(page, 'Search for a city'), searchField(page), notNow]) {
      await advanceTo(page, step);
      await interrupt(page);
    }
    await advanceTo(page, notNow);
    await notNow.click();
    await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeVisible();
    await interrupt(page);
    await advanceTo(page, forecastOf(page, 'Oslo'));
  });

test('a lost network is reported, and onboarding continues once it is back', async ({ page, context }) => {
  await page.goto('/');
  await button(page, 'Search for a city').click();
  await context.setOffline(true);
  await searchField(page).fill('Oslo');
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await context.setOffline(false);
  // Emptied first, so that typing the same word again counts as a change and starts a new search.
  await searchField(page).clear();
  await pickOslo(page);

  await expect(button(page, 'Not now')).toBeVisible();
  await context.setOffline(true);
  await button(page, 'Not now').click();
  await expect(page.getByText('No internet connection')).toBeVisible({ timeout: 10_000 });
  await context.setOffline(false);
  // The automatic retry may come first.
  const tryAgain = button(page, 'Try again').click({ timeout: 3000 });
  // If the retry has already removed the button, the click times out after three seconds. That is
  // accepted, because the checks below decide whether the forecast has arrived.
  await tryAgain.catch(() => {});
  await expect(page.getByText('Today', { exact: true })).toBeVisible();
  await expect(forecastOf(page, 'Oslo')).toBeVisible();
});
