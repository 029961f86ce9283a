/*
 * Scans the application's screens with findViolations in both colour schemes, then drives the
 * application by keyboard to check where the focus goes. Where a test needs certain weather or
 * stored places, it sets them before it navigates. It then waits for something that shows the
 * screen has loaded, because a scan judges the page as it stands and could pass on an empty one.
 * The last tests cover scrolling to the focused control, focus while animations run, large text on
 * a small display and a double tap.
 */
import { expect } from '@playwright/test';
import { findViolations } from './accessibility-scan';
import { test } from './fixtures';
import { boxOf, button, placeName, raiseSheet, searchField, tabTo, weatherSheet } from './on-screen';
import { startOnboarded } from './onboarded';
import { backgroundAndResume, openLink, removeWebGL } from './phone';
import { allFlagsOn, control, london, seattle } from './weather-service';

/** A wet spring afternoon in Seattle, with pollen and an alert. */
const weather = { weather: 'rain', clock: '2026-04-14T22:10:00Z' };

/** The screens that no other test scans in both themes, each with a text or label that it shows once loaded. */
const otherScreens = {
  '/preferences/notification-settings/severe': 'Severe weather notifications',
  '/preferences/notification-settings/time-picker': 'Notify me at',
  [`/share?woeid=${seattle}`]: 'New image',
  '/radar?latitude=47.6&longitude=-122.3': 'Radar timeline',
  '/widget-location': 'Keep your widget current',
  '/brand-partnership': 'Zarvo x Orlo on Instagram',
  '/nowhere': "This screen doesn't exist.",
};

// Registers every test of this block twice, since a colour pair that has enough contrast in one
// theme can lack it in the other.
for (const colorScheme of ['dark', 'light'] as const)
  test.describe(`in the ${colorScheme} theme`, () => {
    test.use({ colorScheme });
    test.beforeEach(({ page }) => control(page, weather));

    test('onboarding passes the accessibility scan', async ({ page }) => {
      await page.goto('/');
      await expect(button(page, 'Search for a city')).toBeVisible();
      expect(await findViolations(page)).toEqual([]);
      await button(page, 'Search for a city').click();
      await searchField(page).fill('Seattle');
      await button(page, 'View weather for Seattle, Washington, USA').click();
      await expect(button(page, 'Allow notifications')).toBeVisible();
      expect(await findViolations(page)).toEqual([]);
    });

    test('the forecast passes the accessibility scan', async ({ page }) => {
      await startOnboarded(page, seattle, london);
      await page.goto('/');
      const credit = weatherSheet(page).getByRole('img', { name: 'Powered by AccuWeather' });
      await expect(credit).toBeAttached();
      expect(await findViolations(page)).toEqual([]);
      await raiseSheet(page);
      // The service's clock stands at a Tuesday afternoon in Seattle, so the row that starts with
      // "Wed, " is the next day.
      const day = weatherSheet(page).getByRole('button', { name: /^Wed, / });
      await day.click();
      // Without this wait the scan could run before the day has opened, and would miss the details
      // inside it.
      await expect(day).toHaveAttribute('aria-expanded', 'true');
      expect(await findViolations(page)).toEqual([]);
      await credit.scrollIntoViewIfNeeded();
      expect(await findViolations(page)).toEqual([]);
    });

    test('the places pass the accessibility scan', async ({ page }) => {
      await startOnboarded(page, seattle, london);
      await page.goto('/places');
      await expect(page.getByRole('button', { name: /^Seattle, Rain, / })).toBeVisible();
      expect(await findViolations(page)).toEqual([]);
      await button(page, 'Edit').click();
      await expect(button(page, 'Reorder London')).toBeVisible();
      expect(await findViolations(page)).toEqual([]);
      await button(page, 'Done editing places').click();
      await button(page, 'Add place').click();
      await searchField(page).fill('San');
      // The space after "San" lets San Francisco match but not Santiago. Several places fit, and
      // Playwright refuses to assert visibility on a locator with more than one match, hence
      // first().
      await expect(page.getByRole('button', { name: /^View weather for San / }).first()).toBeVisible();
      expect(await findViolations(page)).toEqual([]);
    });

    test('the optional cards and the other screens pass the accessibility scan', async ({
      page,
      context,
    }) => {
      // Eleven scans share this limit: three cards, seven linked screens and the details. Waiting
      // up to 30 seconds for each of the eight screens could alone use up the 240.
      test.setTimeout(240_000);
      await context.grantPermissions(['notifications']);
      await control(page, { remoteConfig: allFlagsOn });
      // Brings the browser's date in line with the clock given to the weather service. Only the
      // date is set; timers go on running normally.
      await page.clock.setSystemTime(weather.clock);
      await removeWebGL(page);
      await startOnboarded(page, seattle);
      // An init script runs before the page's own scripts on each navigation, so the setup is in
      // place when the application starts, and again after the goto to the details below.
      await page.addInitScript(() => {
        window.phoneSetup = { widgets: { canPinWidgets: true }, privacyNotice: 'Our policy has changed.' };
      });
      await page.goto('/');
      await expect(page.getByRole('region', { name: 'Privacy notice' })).toBeVisible();
      await expect(weatherSheet(page).getByRole('img', { name: 'Powered by AccuWeather' })).toBeAttached();
      await raiseSheet(page);
      for (const card of ['brand-partnership-card', 'widget-promo-card', 'weather-ad-card']) {
        await weatherSheet(page).getByTestId(card).scrollIntoViewIfNeeded();
        // A soft expectation records its failure and lets the test go on, so one run reports the
        // violations of all cards and screens. The second argument names the card in the report.
        expect.soft(await findViolations(page), card).toEqual([]);
      }

      // The landmark may be a text or a label, and the same words can occur more than once, also
      // on a screen that stays mounted underneath. Taking the last visible match leaves exactly
      // one element to wait for.
      const scanScreen = async (path: string, text: string) => {
        const landmark = page.getByText(text).or(page.getByLabel(text)).filter({ visible: true }).last();
        await expect(landmark).toBeVisible({ timeout: 30_000 });
        expect.soft(await findViolations(page), path).toEqual([]);
      };
      for (const [path, text] of Object.entries(otherScreens)) {
        // The scheme is followed by one slash only, because each path brings the second one
        // itself.
        await openLink(page, `zarvo-weather:/${path}`);
        await scanScreen(path, text);
        await page.goBack();
        // Every link has to open from the forecast. Going on before the address is back to "/"
        // would mix the screen being left with the next one.
        await expect(page).toHaveURL('/');
      }
      // No link leads to this one.
      await page.goto('/details?name=Ada');
      await scanScreen('/details', 'Showing details for user Ada');
    });
  });

// Walks through onboarding, adding a place and removing one without a single click. After each
// step it checks which element has the focus, since a control that disappears while focused would
// otherwise leave the user at the top of the document.
test('the keyboard alone reaches everything, and the focus is never lost', async ({ page }) => {
  const { keyboard } = page;
  const title = (name: string) => page.getByRole('heading', { level: 1, name, exact: true });
  // Enter goes to whatever has the focus, so a button works here only if tabTo has really reached
  // it.
  const press = async (name: string) => {
    await tabTo(page, button(page, name));
    await keyboard.press('Enter');
  };
  await control(page, weather);
  await page.goto('/');
  await expect(title('Weather for people with places to be')).toBeVisible();
  await press('Search for a city');
  // The typing below names no field: the keys go to the focused element, and the search would stay
  // empty if the field had not taken the focus by itself.
  await expect(searchField(page)).toBeFocused();
  await keyboard.type('Seattle');
  await expect(button(page, 'View weather for Seattle, Washington, USA')).toBeVisible();
  await press('View weather for Seattle, Washington, USA');
  await expect(title('Know before it happens')).toBeFocused();
  await press('Not now');
  await expect(title('Seattle')).toBeFocused();

  // The first key press dismisses a tip.
  const tip = page.getByRole('alert').filter({ hasText: 'Manage weather notifications' });
  await expect(tip).toBeVisible();
  const search = button(page, 'Search places');
  await tabTo(page, search);
  await expect(tip).toBeHidden();
  await keyboard.press('Enter');
  await expect(button(page, 'Close places')).toBeFocused();
  await press('Add place');
  await keyboard.type('London');
  await expect(button(page, 'View weather for London, England, UK')).toBeVisible();
  await press('View weather for London, England, UK');
  await expect(placeName(page)).toHaveText('London');
  // Closing the places gives the focus back to the button that opened them. The next step depends
  // on it, as it presses Enter without tabbing first.
  await expect(search).toBeFocused();

  await keyboard.press('Enter');
  await press('Edit');
  await expect(title('Edit places')).toBeFocused();
  // This removes the very button that has the focus, so the application must choose a new target
  // for it.
  await press('Remove Seattle');
  // The last remaining place cannot be edited.
  await expect(button(page, 'Current location is unavailable')).toBeFocused();
  await press('Done editing places');
  await expect(button(page, 'Close places')).toBeFocused();
  await keyboard.press('Enter');
  await expect(search).toBeFocused();
});

// Tabs through the page until the focus reaches the search button in the toolbar, and checks each
// stop inside the weather sheet on the way. If the focus never got there, the loop would end only
// with the test's time limit.
test('the focused control is scrolled into view', async ({ page }) => {
  await control(page, weather);
  await startOnboarded(page, seattle, london);
  await page.goto('/');
  await expect(weatherSheet(page).getByRole('img', { name: 'Powered by AccuWeather' })).toBeAttached();
  const last = button(page, 'Search places');
  const toolbarTop = (await last.boundingBox())!.y;
  while (!(await last.evaluate((element) => element === document.activeElement))) {
    await page.keyboard.press('Tab');
    const focused = weatherSheet(page).locator(':focus');
    // The focus can also rest outside the sheet, where there is nothing to measure.
    if ((await focused.count()) === 0) continue;
    // The toolbar covers the bottom of the sheet, so its upper edge is the limit, not that of the
    // window. With the toolbar at 700, a control at 640 that is 48 high ends at 688 and passes; at
    // 670 it would end at 718 and be partly hidden. The check is polled because scrolling may
    // still be under way.
    const isInViewport = async () => {
      const { y, height } = await boxOf(focused);
      return y >= 0 && y + height <= toolbarTop;
    };
    await expect
      .poll(isInViewport, `${await focused.getAttribute('aria-label')} is in the viewport`)
      .toBe(true);
  }
});

// Asks the browser for full motion, as both tests concern what happens to the focus around a
// transition.
test.describe('with animations', () => {
  test.use({ contextOptions: { reducedMotion: 'no-preference' } });

  test('a page that was left is inert, even after its cards have faded in', async ({ page }) => {
    await startOnboarded(page, seattle, london);
    await page.goto('/');
    // Each place has a page with its own first day, so first() picks the one on Seattle's page.
    const day = page.getByTestId('coming-up-day-0').first();
    await day.focus();
    await expect(day).toBeFocused();
    await page.getByRole('tab', { name: 'Page 2 of 2' }).click();
    await expect(placeName(page)).toHaveText('London');
    await expect(day).not.toBeInViewport();
    // Calling focus() on an element inside an inert subtree does nothing, which is what the next
    // line relies on.
    await day.focus();
    await expect(day).not.toBeFocused();
  });

  test('the focus moves into the page when a successful retry closes the outage toast', async ({ page }) => {
    await startOnboarded(page, london);
    // The clock must be installed before the page loads, so that the application's timers and
    // dates can be moved forward later.
    await page.clock.install();
    await page.goto('/');
    // The first load has to succeed before the requests are cut off: the outage is meant to hit a
    // forecast that is already on screen.
    await expect(weatherSheet(page).getByText('Moonrise')).toBeAttached();
    await page.route(/graphql/, (route) => route.abort());
    // Six minutes later the forecast is old enough to be requested again on resuming. That request
    // is aborted, which brings up the toast.
    await page.clock.fastForward(6 * 60_000);
    await backgroundAndResume(page);
    const retry = button(page, 'Try again');
    await expect(retry).toBeVisible();
    await page.unroute(/graphql/);
    await retry.press('Enter');
    await expect(placeName(page)).toBeFocused();
  });
});

// A click waits until its target can be scrolled into view and is not covered by another element.
// A layout that pushes the edit controls off the narrow screen therefore fails here by timing out.
test('the places can be edited on a small phone at text scale 2', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await page.addInitScript(() => {
    window.phoneSetup = { fontScale: 2 };
  });
  await startOnboarded(page, seattle, london);
  await page.goto('/places');
  await button(page, 'Edit').click();
  await button(page, 'Remove London').click();
  await expect(button(page, 'Remove London')).toHaveCount(0);
});

// If both taps opened the places, closing them once would reveal a second copy, and the address
// would not return to "/".
test('a second tap before the screen has opened does not push it twice', async ({ page }) => {
  await page.goto('/');
  await button(page, 'Search for a city').dblclick();
  await button(page, 'Close places').click();
  await expect(page).toHaveURL('/');
  await expect(button(page, 'Search for a city')).toBeFocused();
});
