/*
 * Checks that the app follows the language of the device and that long words, large text and wide
 * numbers still fit. Expected texts come from the app's own translation tables, so the tests look
 * for what a user of that language would read. Locale and viewport are set per describe block,
 * while font scale and the state of the service are set before the page loads. Fit is judged by
 * comparing boxes or by the width by which a text overflows.
 */
import { expect, type Locator, type Page } from '@playwright/test';
import { resources } from '../src/i18n/tables';
import { test } from './fixtures';
import { boxOf, button, placeName } from './on-screen';
import { startOnboarded } from './onboarded';
import { openLink } from './phone';
import { allFlagsOn, control, london, yakutsk } from './weather-service';

test.use({ locale: 'de-AT' });

/**
 * Pairs of a device language and the supported one it should lead to. A region without a table of
 * its own falls back to a relative: zh-HK leads to zh-Hans-CN, while zh-TW gets the traditional
 * script.
 */
const devices = [
  ['de-AT', 'de-DE'],
  ['es-AR', 'es-MX'],
  ['fr-CH', 'fr-FR'],
  ['no-NO', 'nb-NO'],
  ['pt-AO', 'pt-BR'],
  ['zh-TW', 'zh-Hant-TW'],
  ['zh-HK', 'zh-Hans-CN'],
] as const;

test('texts, requests and the lang attribute follow the device language, also when it changes', async ({
  page,
}) => {
  await startOnboarded(page, london);
  let requestedLanguage: unknown;
  // Listens before the page opens, so that the first request is caught. Later requests overwrite
  // the value, which therefore holds the latest language asked for.
  page.on('request', (request) => {
    const body = request.url().includes('/graphql') ? request.postDataJSON() : undefined;
    if (body?.operationName === 'GetCurrentConditions') requestedLanguage = body.variables.lang;
  });
  await page.goto('/');

  for (const [device, language] of devices) {
    await page.evaluate((tag) => {
      // The browser already starts with de-AT, so the first pair tests the language at launch and
      // the others test a change while running.
      if (navigator.languages[0] === tag) return;
      // Without configurable, defining the property again for the next device would throw.
      Object.defineProperty(navigator, 'languages', { value: [tag], configurable: true });
      dispatchEvent(new Event('languagechange'));
    }, device);
    await expect(page.locator('html')).toHaveAttribute('lang', language);
    await expect(button(page, resources[language].translation.forecast.toolbarSettingsLabel)).toBeVisible();
    await expect.poll(() => requestedLanguage).toBe(language);
  }
});

for (const locale of ['en-US', 'fr-FR'])
  test.describe(`in frost, in ${locale}`, () => {
    test.use({ locale });

    test('the temperatures of the coming days are never cut', async ({ page }) => {
      // Three o'clock UTC is noon in Yakutsk, on a day in January, when two-digit frost makes the
      // temperatures wide.
      await control(page, { clock: '2027-01-10T03:00:00Z' });
      await startOnboarded(page, yakutsk);
      await page.goto('/');
      const temperatures = page.getByTestId(/^coming-up-day-/).getByText('°');
      // The count comes first, because an empty list would also contain no cut texts.
      await expect(temperatures).toHaveCount(18);
      await expect(temperatures.first()).toHaveText(/^-\d\d/);
      const listCut = () =>
        temperatures.evaluateAll((all) =>
          all.filter((text) => text.scrollWidth > text.clientWidth).map((text) => text.textContent),
        );
      // A text is cut when its content is wider than its box. Collecting the texts makes a failure
      // name them.
      await expect.poll(listCut).toEqual([]);
    });
  });

test.describe('in Russian on a small phone', () => {
  test.use({ locale: 'ru-RU', viewport: { width: 360, height: 740 } });
  const { conditions, notifications, places, preferences } = resources['ru-RU'].translation;
  const setFontScale = (page: Page, scale: number) =>
    page.addInitScript((fontScale) => {
      window.phoneSetup = { fontScale };
    }, scale);
  // The pixels by which the content is wider than its box, 0 when it fits.
  const overflowOf = (text: Locator) => text.evaluate((element) => element.scrollWidth - element.clientWidth);

  test('a value of the preferences moves below a title that would not fit beside it', async ({ page }) => {
    await control(page, { remoteConfig: allFlagsOn });
    await startOnboarded(page, london);
    await setFontScale(page, 1.15);
    await page.goto('/preferences');
    const row = page.getByRole('button', { name: notifications.severe.title });
    const title = await boxOf(row.getByText(notifications.severe.title));
    const value = await boxOf(row.getByText(notifications.off));
    // The value starts at or below the lower edge of the title: with a title at y 100 and 48 high,
    // at 148 or more.
    expect(value.y).toBeGreaterThanOrEqual(title.y + title.height);
  });

  test('long words at font scale 2 neither push controls off screen nor run into their neighbours', async ({
    page,
  }) => {
    await control(page, { remoteConfig: allFlagsOn });
    await startOnboarded(page, london);
    await setFontScale(page, 2);
    await page.goto('/places');
    await button(page, places.headerEditLabel).click();
    // A ratio of 1 demands the whole button. By default, any visible part would be enough.
    await expect(button(page, places.headerManageDoneLabel)).toBeInViewport({ ratio: 1 });

    await page.goto('/');
    // The link has to reach an app that is already running, so its first screen must be up.
    await expect(placeName(page)).toBeVisible();
    await openLink(page, 'zarvo-weather://preferences');
    await expect.poll(() => overflowOf(page.getByRole('heading', { name: preferences.title }))).toBe(0);

    await button(page, notifications.daily.title).click();
    const label = await boxOf(page.getByText(notifications.currentLocation));
    const toggle = await boxOf(page.getByRole('switch', { name: notifications.currentLocation }));
    // The right edge of the label has to end before the switch begins, since touching would
    // already look like one running into the other.
    expect(label.x + label.width).toBeLessThan(toggle.x);

    await openLink(page, `zarvo-weather://condition-details?condition=wind&woeid=${london}`);
    const row = page.getByLabel(`${conditions.details.about.labels.location}, London`);
    const name = await boxOf(row.getByText(conditions.details.about.labels.location));
    const value = await boxOf(row.getByText('London'));
    expect(value.y).toBeGreaterThanOrEqual(name.y + name.height);
  });
});
