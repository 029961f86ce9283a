/*
 * Checks in a browser how the forecast screen loads its data and gets over trouble: a service that
 * is down, silent or partial, a revoked location permission, a place without data and a forced
 * upgrade. A test stores its places with startOnboarded, shapes the service through control or
 * page.route, opens a page and reads what is visible. Whatever acts on the load itself, such as an
 * init script or the fake clock, has to be set before page.goto. Recovery means that the fault is
 * cleared and the clock moved on or the app resumed, without a reload.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './fixtures';
import { boxOf, button, placeName, raiseSheet, weatherSheet } from './on-screen';
import { startOnboarded } from './onboarded';
import { backgroundAndResume } from './phone';
import { settle, watchPage } from './watch-page';
import { control, goldenGatePark, london, newOrleans, newYork } from './weather-service';

/**
 * The anchors demand that the whole text is a temperature, so "-5°" matches and "Dew point 5°"
 * does not. Several elements of a page can match, hence the first one.
 */
const temperature = (page: Page) =>
  page
    .getByText(/^-?\d+°$/)
    .filter({ visible: true })
    .first();
/**
 * The pages beside the visible one keep their text in the DOM, so without the filter the locator
 * could match several elements and a strict assertion would fail.
 */
const conditions = (page: Page) => page.getByText('VudaDude').filter({ visible: true });
const placeholder = (page: Page) => page.getByTestId('current-conditions-skeleton').filter({ visible: true });

test('the conditions are requested first, and show without any other response', async ({ page }) => {
  await startOnboarded(page, london);
  const requested: string[] = [];
  // A request that the handler does not continue stays pending, which is stricter than an error:
  // the conditions have to show while their neighbours, remote config included, are still without
  // an answer. A request without a body yields null here, so it has no operation name and is held
  // as well.
  await page.route(/graphql|remote-config/, async (route) => {
    const { operationName } = (route.request().postDataJSON() ?? {}) as { operationName?: string };
    if (operationName) requested.push(operationName);
    if (operationName === 'GetCurrentConditions') await route.continue();
  });
  await page.goto('/');
  await expect(conditions(page)).toBeVisible();
  await expect(placeName(page)).toHaveText('London');
  expect(requested[0]).toBe('GetCurrentConditions');
});

test('an idle forecast re-renders only for its clock', async ({ page }) => {
  await startOnboarded(page, newYork, london);
  // Init scripts run before the scripts of the page, so the render counter is in place when the
  // first render happens.
  await page.addInitScript(watchPage);
  await page.goto('/');
  await expect(conditions(page)).toBeVisible();
  const before = await settle(page);
  await page.waitForTimeout(10_000);
  // One render is allowed because the minute may change once within the ten seconds. For example,
  // a count of 40 before the wait may become 41, but not 42.
  expect((await page.evaluate(() => window.seen.renders)) - before).toBeLessThanOrEqual(1);
});

test.describe('recovers by itself', () => {
  const faults: [string, object, notice: string][] = [
    ['a service that is down', { status: 503 }, 'Trouble loading some data'],
    ['HTML error pages in place of JSON', { body: 'html' }, 'Trouble loading some data'],
    ['a service that never responds', { silent: true }, 'No internet connection'],
  ];
  for (const [title, fault, notice] of faults) {
    test(`from ${title}`, async ({ page }) => {
      await startOnboarded(page, london);
      // The clock is installed before the page loads, so that the timers the app starts are the
      // ones that fastForward can fire.
      await page.clock.install();
      await control(page, fault);
      await page.goto('/');
      // The placeholder comes first: at this point the failure has not yet been given up on, and
      // the notice is expected after the jump in time.
      await expect(placeholder(page)).toBeVisible();
      await page.clock.fastForward(31_000);
      await expect(page.getByText(notice)).toBeVisible();

      await control(page, { reset: true });
      // Nothing is pressed between the reset and this jump, so the conditions can come back only
      // through a retry that the app makes by itself.
      await page.clock.fastForward(31_000);
      await expect(conditions(page)).toBeVisible();
      await expect(placeName(page)).toHaveText('London');
      await expect(page.getByText(notice)).toBeHidden();
    });
  }

  test('from a partial response, and shows the rest meanwhile', async ({ page }) => {
    await startOnboarded(page, newOrleans);
    await page.clock.install();
    await control(page, { failOperation: { name: 'GetDailyForecast' } });
    await page.goto('/');
    await expect(conditions(page)).toBeVisible();
    await expect(weatherSheet(page).getByRole('button', { name: /alerts/i })).toBeVisible();
    // toBeHidden passes at once when nothing is there yet. The wait gives a wrong notice the time
    // to appear before the check below.
    await page.waitForTimeout(5000);
    await expect(conditions(page)).toBeVisible();
    await expect(page.getByText('Trouble loading some data')).toBeHidden();
    const hours = page.getByRole('heading', { name: /^To(day|night)$/ });
    await expect(hours).toBeHidden();

    await control(page, { reset: true });
    await page.clock.fastForward(15_000);
    await expect(hours).toBeVisible();
  });

  test('from a location permission that is revoked and granted again', async ({ page, context }) => {
    await context.setGeolocation({ latitude: 51.5, longitude: -0.12 });
    await context.grantPermissions(['geolocation']);
    await startOnboarded(page);
    await page.goto('/');
    await expect(placeName(page)).toHaveText('London');
    await expect(conditions(page)).toBeVisible();

    // Replaces the query in the running document, while the browser's own permission stays
    // granted. No change event is fired, so the app has to ask again when it is resumed, and a
    // reload would drop the replacement.
    const setPermission = (state: 'denied' | 'granted') =>
      page.evaluate((value) => {
        navigator.permissions.query = async () => ({ state: value }) as PermissionStatus;
      }, state);
    await setPermission('denied');
    await backgroundAndResume(page);
    await expect(page.getByRole('heading', { name: 'No places added' })).toBeVisible();
    await setPermission('granted');
    await backgroundAndResume(page);
    await expect(placeName(page)).toHaveText('London');
    await expect(conditions(page)).toBeVisible();
  });
});

test('failed retries take no card away, and their button fits a narrow window', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 780 });
  await page.addInitScript(() => void (window.phoneSetup = { fontScale: 2 }));
  await startOnboarded(page, newOrleans);
  await control(page, { weather: 'rain' });
  await page.clock.install();
  await page.goto('/');
  const cards = [/weather alerts/, /MINUTECAST/, /^US EPA/, /^Pollen$/, /Dew point/, /^Moonrise$/];
  // Holds handles to the DOM nodes themselves, where a locator would look them up anew and accept
  // a card that had been removed and built again.
  const elements = await Promise.all(
    cards.map((text) => weatherSheet(page).getByText(text).first().elementHandle()),
  );

  await page.route(/graphql/, (route) => route.abort());
  await page.clock.fastForward(6 * 60_000);
  await backgroundAndResume(page);
  await expect(page.getByText('No internet connection')).toBeVisible();
  const retry = button(page, 'Try again');
  const { x, width } = await boxOf(retry);
  // The right edge, x plus width, has to lie within the 360 pixels of the window. A button at x
  // 250 may be at most 110 wide.
  expect(x + width).toBeLessThanOrEqual(360);
  for (let press = 0; press < 3; press++) {
    // The wait is registered before the click, since a request that is aborted at once could
    // otherwise fail before anyone listens.
    const failed = page.waitForEvent('requestfailed', (request) => /GetMoon/.test(request.postData() ?? ''));
    await retry.click();
    await failed;
    // A card that had been away would have come back as another element.
    const isConnected = elements.map((element) => element?.evaluate((node) => node.isConnected));
    expect(await Promise.all(isConnected)).toEqual(cards.map(() => true));
  }

  await page.unroute(/graphql/);
  await page.clock.fastForward(31_000);
  await expect(conditions(page)).toBeVisible();
  await expect(page.getByText('Coming up')).toBeAttached();
});

test('nothing beneath the upgrade screen can be reached', async ({ page }) => {
  await startOnboarded(page, london);
  await control(page, { failOperation: { name: 'GetMoon', errorCode: 'UPGRADE_REQUIRED' } });
  await page.goto('/');
  await expect(button(page, 'Update now')).toBeVisible();
  // getByRole leaves out what is hidden from assistive technology, so a count of one means that
  // the buttons of the forecast below are gone from the accessibility tree too.
  await expect(page.getByRole('button')).toHaveCount(1);
  await page.keyboard.press('Tab');
  await expect(button(page, 'Update now')).toBeFocused();
});

test('the home link of the not-found screen returns to the forecast without mounting a second one', async ({
  page,
}) => {
  await startOnboarded(page, london);
  await page.goto('/no-such-page');
  await page.getByRole('link', { name: 'Go to home screen!' }).click();
  await expect(placeName(page)).toHaveText('London');
  // A locator by id also counts hidden elements, so a second forecast mounted behind the first
  // would make this two.
  await expect(page.locator('#forecast-pager')).toHaveCount(1);
});

test('a place unknown to the service keeps its name and does not affect the others', async ({ page }) => {
  await startOnboarded(page, 999_999, london);
  await page.goto('/');
  await expect(placeName(page)).toHaveText('Place 999999');
  // The missing data must not look like an endless load, so the placeholder has to go although no
  // conditions arrive for this place.
  await expect(placeholder(page)).toBeHidden();
  await page.getByRole('tab', { name: 'Page 2 of 2' }).click();
  await expect(placeName(page)).toHaveText('London');
  await expect(conditions(page)).toBeVisible();
});

test('a screen reader hears the place, the condition and the temperature first', async ({ page }) => {
  await startOnboarded(page, newYork, london);
  await page.goto('/');
  // Being on the second page also tests that the hidden first page puts nothing in front of London
  // in the snapshot below.
  await page.getByRole('tab', { name: 'Page 2 of 2' }).click();
  await expect(placeName(page)).toHaveText('London');
  await expect(temperature(page)).toBeVisible();
  // The local time renders after the weather.
  await expect
    .poll(() => page.locator('body').ariaSnapshot())
    .toMatch(
      /^- main:\n +- heading "London".*\n +- text: "England, UK\s· Local time: [\d:]+ [AP]M"\n +- button "Share"\n +- text: [A-Z][a-z ]+ -?\d+°/,
    );
});

test('large text leaves the conditions below the header in landscape', async ({ page }) => {
  await page.addInitScript(() => void (window.phoneSetup = { fontScale: 2 }));
  await page.setViewportSize({ width: 844, height: 390 });
  await startOnboarded(page, london);
  await page.goto('/');
  const subtitle = page.getByTestId('header-subtitle');
  await expect(subtitle).toContainText('Local time');
  // The parent of the text is measured, so that everything grouped with it has to clear the header
  // as well.
  const conditions = page.getByText('VudaDude').filter({ visible: true }).locator('..');
  const { y, height } = await boxOf(subtitle);
  await expect.poll(async () => (await boxOf(conditions)).y).toBeGreaterThanOrEqual(y + height);
});

test('large text grows without touching the raised sheet', async ({ page }) => {
  await page.addInitScript(() => void (window.phoneSetup = { fontScale: 2 }));
  await startOnboarded(page, goldenGatePark);
  await page.goto('/');
  const subtitle = page.getByTestId('header-subtitle');
  await expect(subtitle).toContainText('Local time');
  // Shows that the font scale has taken effect. With small text the distance checked below would
  // prove nothing.
  expect((await boxOf(subtitle)).height).toBeGreaterThan(60);

  await raiseSheet(page);
  // Measured again because raising the sheet may have moved or resized the header.
  const { y, height } = await boxOf(subtitle);
  expect((await boxOf(weatherSheet(page))).y).toBeGreaterThan(y + height);
});
