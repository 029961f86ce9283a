/*
 * Walks through one long session, from the first launch to leaving the application, in steps that
 * build on each other. Places, units, permissions and the shared link from earlier steps are the
 * starting point of later ones, so the steps cannot be reordered or run alone. Most screens are
 * opened through a helper that goes back once and requires the earlier URL, and its calls nest to
 * test deeper levels. A watcher started before the first load gathers raw text for the final
 * check.
 */
import { expect as baseExpect, type Locator, type Page } from '@playwright/test';
import { test } from './fixtures';
import { button, option, placeName, raiseSheet, searchField, toggle, weatherSheet } from './on-screen';
import { backgroundAndResume, nativeCalls, openLink, readPhoneState, tapNotification } from './phone';
import { watchForRawText } from './raw-text';
import { addOslo, conditionMenu, conditions, expectConditionLoaded, showCondition } from './steps';
import { allFlagsOn, control, defaults, newOrleans } from './weather-service';

/**
 * Applies to assertions, polls and actions alike. The test as a whole gets 480 seconds, so a
 * single stuck step normally fails by itself, with its own message.
 */
const TIMEOUT_MS = 45_000;
const expect = baseExpect.configure({ timeout: TIMEOUT_MS });

test.use({ actionTimeout: TIMEOUT_MS });

async function expectForecast(page: Page, name: string) {
  await expect(page).toHaveURL('/');
  await expect(placeName(page)).toHaveText(name);
}

/**
 * Opens a screen, which `landmark` identifies. Back must then close that screen and no other: the URL
 * is the previous one, and the opener takes input again.
 */
async function visit(opener: Locator, landmark: Locator, whileOpen?: () => Promise<void>) {
  const page = opener.page();
  await expect(opener).toBeVisible();
  const origin = page.url();
  await opener.click();
  await expect(landmark).toBeVisible();
  // The screen needs a URL of its own, or the step back below would leave the opener's screen
  // instead.
  await expect(page).not.toHaveURL(origin);
  // Whatever runs here has to end on the same history entry, because only one step back follows.
  await whileOpen?.();
  await page.goBack();
  await expect(page).toHaveURL(origin);
  await expect(landmark).toBeHidden();
  // A trial click waits until the opener is visible, stable and uncovered, but does not press it.
  // An invisible overlay left behind would fail here even though the URL is right.
  await opener.click({ trial: true });
}

test('a day of use with every flag on shows no raw text, and back always leads one step back', async ({
  page,
  context,
}) => {
  test.setTimeout(480_000);
  const sheet = weatherSheet(page);
  const rawText = await watchForRawText(page);
  const sharedLinks: string[] = [];
  await control(page, { remoteConfig: allFlagsOn });
  await page.clock.setSystemTime(defaults.clock);
  // The links are kept in the test process, so they outlive page loads. The init script below
  // replaces the browser's share function in each new document, before the application's own
  // scripts run.
  await page.exposeFunction('onShare', (url: string) => void sharedLinks.push(url));
  await page.addInitScript('navigator.share = ({ url }) => onShare(url)');
  await page.addInitScript(() => {
    window.phoneSetup = { widgets: { canPinWidgets: true }, advertisements: 'load' };
  });

  await test.step('first run', async () => {
    await page.goto('/');
    await visit(button(page, 'Search for a city'), searchField(page));
    // Position and permissions have to be in place before the button that asks for them is
    // pressed.
    await context.setGeolocation({ latitude: 29.95, longitude: -90.07 });
    await context.grantPermissions(['geolocation', 'notifications']);
    await button(page, 'Use my location').click();
    await button(page, 'Allow notifications').click();
    await expectForecast(page, 'New Orleans');
    await expect(sheet).toContainText('mph');
  });

  await test.step('an alert', () =>
    visit(button(page, '3 weather alerts'), page.getByText('3 alerts'), () =>
      visit(page.getByRole('button', { name: /, until Wed / }), button(page, 'Back to alerts list')),
    ));

  await test.step('a second place', async () => {
    await addOslo(page);
    await expectForecast(page, 'Oslo');
    await visit(button(page, 'Search places'), button(page, 'Close places'));
  });

  await test.step('other units and the light theme', async () => {
    await button(page, 'Settings').click();
    await option(page, 'Metric').click();
    await option(page, 'Light').click();
    await button(page, 'Apply units').click();
    await expectForecast(page, 'Oslo');
    await expect(sheet).toContainText('km/h');
  });

  await test.step('the details of each condition', async () => {
    await raiseSheet(page);
    // The button is found by its km/h, so the change to metric units must come first. Switching
    // conditions must not add history entries, since a single step back has to return to the
    // forecast.
    await visit(sheet.getByRole('button', { name: /km\/h/ }), conditionMenu(page), async () => {
      for (const condition of conditions) {
        await showCondition(page, condition);
        await expectConditionLoaded(page);
      }
    });
  });

  await test.step('the radar', () =>
    visit(sheet.getByRole('button', { name: /^Radar map / }), button(page, 'Close radar'), async () => {
      const timeline = page.getByRole('slider', { name: 'Radar timeline' });
      await expect(timeline).toHaveAttribute('aria-valuetext', 'Radar now');
      await timeline.press('ArrowLeft');
      await expect(timeline).toHaveAttribute('aria-valuetext', /10 min ago$/);
    }));

  await test.step('the sponsored card', () =>
    visit(sheet.getByTestId('brand-partnership-card'), button(page, 'Zarvo x Orlo on Instagram')));

  await test.step('a shared card', async () => {
    const send = page.getByTestId('share-forecast-button');
    // This first opening only tests going back. The second one sends, which closes the screen
    // without a step back and must leave exactly one link, used again in a later step.
    await visit(button(page, 'Share'), send);
    await button(page, 'Share').click();
    await send.click();
    await expect(send).toBeHidden();
    await expectForecast(page, 'Oslo');
    expect(sharedLinks).toEqual([expect.stringMatching(/oslo.*metric/)]);
  });

  await test.step('a daily notification and its tap', async () => {
    await visit(button(page, 'Settings'), option(page, 'Metric'), () =>
      visit(button(page, 'Daily forecast'), toggle(page, 'Daily forecast notifications'), async () => {
        await toggle(page, 'Oslo').click();
        await visit(button(page, 'Notify me at'), page.getByRole('dialog', { name: 'Notify me at' }));
      }),
    );
    // Counts only topics in metric units, so a subscription that did not follow the change of
    // units would be missing from the two expected.
    const dailyTopics = async () =>
      ((await readPhoneState(page, 'push-topics')) as string[]).filter((topic) =>
        /^daily-.*-metric-/.test(topic),
      );
    await expect.poll(dailyTopics).toHaveLength(2);
    await tapNotification(page, { type: 'daily', woeid: String(newOrleans) });
    await expectForecast(page, 'New Orleans');
  });

  await test.step('the shared link', async () => {
    // The notification has just switched the forecast to New Orleans, so seeing Oslo shows that
    // the link chose the place.
    await openLink(page, sharedLinks[0]!);
    await expectForecast(page, 'Oslo');
  });

  await test.step('the widget offer', async () => {
    await raiseSheet(page);
    await sheet.getByRole('button', { name: 'Add Current conditions widget' }).click();
    await expect.poll(() => nativeCalls(page, 'requestPinWidget')).toHaveLength(1);
    await backgroundAndResume(page);
    const priming = page.getByRole('heading', { name: 'Keep your widget current' });
    await expect(priming).toBeVisible();
    await page.goBack();
    await expect(priming).toBeHidden();
    await expectForecast(page, 'Oslo');
  });

  await test.step('a restart', async () => {
    // Asserted before and after the reload, so that errors of the long session and errors of the
    // restart can be told apart.
    expect(await nativeCalls(page, 'logHandledError')).toEqual([]);
    await page.reload();
    await expect(sheet).toContainText('km/h');
    await expect(sheet.getByRole('img', { name: /^Powered by / })).toBeAttached();
    await expect(page.getByRole('tab', { name: /^Page \d of 2$/ })).toHaveCount(2);
    await expect(page.getByTestId('widget-promo-card')).toHaveCount(0);
    await visit(button(page, 'Settings'), option(page, 'Light'), async () => {
      await expect(option(page, 'Light')).toBeChecked();
      await expect(button(page, 'Daily forecast')).toContainText('Oslo');
    });
    expect(await nativeCalls(page, 'logHandledError')).toEqual([]);
  });

  await test.step('back from the forecast leaves the application', async () => {
    // The tab started on the blank page. Reaching it in one step shows that no screen opened
    // earlier is left in the history before the forecast.
    await page.goBack();
    await expect(page).toHaveURL('about:blank');
  });

  expect([...rawText]).toEqual([]);
});
