import { expect, type Page } from '@playwright/test';
import { test } from './fixtures';
import { button, placeName, searchField } from './on-screen';
import { startOnboarded } from './onboarded';
import { nativeCalls, openLink } from './phone';
import { control, london, seattle, tokyo } from './weather-service';

const SITE = 'https://weather.zarvo.example';
/**
 * The number that ends the slug is the place's id: the in-app URLs below carry it as woeid=1389.
 */
const NEW_ORLEANS = `${SITE}/weather/new-orleans-1389`;
const SLOW_LINK = `${SITE}/weather/valletta-1500`;
/**
 * Must come back unchanged as zShareId in the first app_open event.
 */
const SHARE_ID = 'A'.repeat(22);

/** With the records that any earlier launch leaves behind. Browser tabs are logged, but never open. */
async function launch(page: Page, launchLink?: string) {
  // Init scripts run before the page's own scripts on each navigation, so the link and the records
  // exist when the application starts.
  await page.addInitScript((link) => {
    localStorage.setItem('@zarvo-weather/migration:v1', '1');
    localStorage.setItem('@zarvo-weather/universal-links-flag:v1', '1');
    // The spread keeps what another init script has already put into phoneSetup; a plain
    // assignment would drop it.
    window.phoneSetup = { ...window.phoneSetup, launchLink: link };
    window.open = () => null;
  }, launchLink);
  await page.goto('/');
}

const appOpens = async (page: Page) =>
  (await nativeCalls(page, 'logEvent')).filter(({ name }) => name === 'app_open').map(({ params }) => params);
const browserTabs = async (page: Page) => (await nativeCalls(page, 'openInAppBrowser')).map(({ url }) => url);
const selectedDot = (page: Page, name: string) => page.getByRole('tab', { name, selected: true });

async function openPlaces(page: Page) {
  await button(page, 'Search places').click();
  await expect(button(page, 'Close places')).toBeVisible();
}

test('a shared alert launches into its sheet, over its newly saved place; the next link shows its own', async ({
  page,
}) => {
  // Whether an alert is live is decided by the browser's clock.
  await control(page, { clock: null });
  await startOnboarded(page, london);
  // Three things are read from one link: source=share sets the traffic origin, share_id is passed
  // on to analytics, and share_alert picks alert 13892, which is page 2 of 3.
  await launch(page, `${NEW_ORLEANS}?source=share&share_id=${SHARE_ID}&share_alert=13892`);
  await expect(page).toHaveURL('/alert-detail?woeid=1389&alertId=13892');
  await expect(selectedDot(page, 'Page 2 of 3')).toBeVisible();
  // The sheet lies over the forecast, so going back uncovers New Orleans, a place that was not
  // among the seeded ones.
  await page.goBack();
  await expect(placeName(page)).toHaveText('New Orleans');

  // The third alert has ended, and two others are live.
  await openLink(page, `${NEW_ORLEANS}?share_alert=13893`);
  await expect(page).toHaveURL('/alert-list?woeid=1389');
  await openLink(page, `${NEW_ORLEANS}?share_alert=13891`);
  await expect(page).toHaveURL('/alert-detail?woeid=1389&alertId=13891');
  await expect(selectedDot(page, 'Page 1 of 3')).toBeVisible();
  // This form names the alert by its position, not by its id, so the URL carries alertIndex=0 and
  // no alertId.
  await openLink(page, `zarvo-weather://${seattle}/alert-detail/0`);
  await expect(page).toHaveURL('/alert-detail?woeid=1149&alertIndex=0');
  await expect(page.getByText('Seattle, Washington')).toBeInViewport();

  // One entry for the launch link and one for each of the three later links, in order. Polling
  // allows for events that are logged after the screen has changed.
  await expect
    .poll(() => appOpens(page))
    .toEqual([
      { zTrafficOrigin: 'share', zShareId: SHARE_ID },
      { zTrafficOrigin: 'universal-link' },
      { zTrafficOrigin: 'universal-link' },
      { zTrafficOrigin: 'deep-link' },
    ]);
  // Searches the log of all native calls, not just the analytics events, for the place's slug.
  expect(JSON.stringify(await page.evaluate(() => window.phone!.log))).not.toContain('new-orleans');
});

test('links close an open sheet, and a loaded saved place needs no lookup', async ({ page }) => {
  await startOnboarded(page, london, tokyo);
  await launch(page, `zarvo-weather://${tokyo}?source=widget&type=forecast&size=4x2`);
  await expect(placeName(page)).toHaveText('Tokyo');

  await openPlaces(page);
  await openLink(page, `zarvo-weather://${london}`);
  await expect(placeName(page)).toHaveText('London');
  await expect(button(page, 'Close places')).toBeHidden();

  await openPlaces(page);
  // A link to another screen also replaces the open sheet: the places screen appears in its
  // editing state.
  await openLink(page, `${SITE}/manage-places`);
  await expect(button(page, 'Done editing places')).toBeVisible();

  // The locale prefix, the capital letter and the extra query parameter make no difference: the
  // link still leads to Tokyo, id 1001.
  await openLink(page, `${SITE}/en-GB/weather/Tokyo-1001?utm_source=mail`);
  await expect(placeName(page)).toHaveText('Tokyo');
  await expect(page).toHaveURL('/');
  // The service records its requests; none may be a lookup by link, as both places were seeded as
  // saved.
  expect(await (await page.request.get('/control/requests')).text()).not.toContain('ByLink');
});

test('unknown and slow pages go to a browser tab, and hostile links stay inside the application', async ({
  page,
  baseURL,
}) => {
  await startOnboarded(page, london);
  await launch(page, `${SITE}/news`);
  await openPlaces(page);
  await openLink(page, SLOW_LINK);
  // The exact list shows that each page was opened once and in this order, the launch link first.
  await expect.poll(() => browserTabs(page)).toEqual([`${SITE}/news`, SLOW_LINK]);
  // Handing a link to a browser tab leaves the open sheet as it was, unlike the links in the test
  // above.
  await expect(button(page, 'Close places')).toBeVisible();

  for (const link of [
    'zarvo-weather:////evil.test',
    'javascript:alert(1)',
    'zarvo-weather://%E0%A4%A?%',
    'zarvo-weather://_sitemap',
    'zarvo-weather://details?name=Ada',
  ]) {
    // Each of these ends on a page with a single link, which leads home, and the address stays
    // under the application's own base URL.
    await openLink(page, link);
    await expect(page.getByRole('link')).toHaveAttribute('href', '/');
    expect(page.url()).toContain(`${baseURL}/`);
    // The host merely begins with the site's name, so its path must not be read as a link to
    // Tokyo; London stays the place on show.
    await openLink(page, `${SITE}.evil.test/weather/tokyo-1001`);
    await expect(placeName(page)).toHaveText('London');
  }
  // Neither the pages sent to a browser tab nor the links in the loop count as an opening of the
  // application.
  expect(await appOpens(page)).toEqual([]);
});

test('a link does not advance onboarding, and shows its place once that is complete', async ({ page }) => {
  // Nothing is seeded as onboarded here, so the application starts at the first onboarding step
  // despite the link.
  await launch(page, `${SITE}/weather/tokyo-1001`);
  await expect(button(page, 'Search for a city')).toBeVisible();
  await openLink(page, NEW_ORLEANS);
  // Waits until both links have been handled; otherwise onboarding might go on before the second
  // one is known.
  await expect.poll(() => appOpens(page)).toHaveLength(2);
  await button(page, 'Search for a city').click();
  await searchField(page).fill('Oslo');
  await page.getByRole('button', { name: 'View weather for Oslo' }).click();
  await button(page, 'Not now').click();
  // The latest link wins, over both the earlier Tokyo link and Oslo, the city just picked.
  await expect(placeName(page)).toHaveText('New Orleans');
});

test('preferences opened by a link during onboarding apply units and close', async ({ page }) => {
  await page.goto('/');
  const search = page.getByRole('button', { name: 'Search for a city' });
  await expect(search).toBeVisible();
  await openLink(page, 'zarvo-weather://preferences');
  await page.getByRole('radio', { name: 'UK hybrid' }).click();
  await page.getByRole('button', { name: 'Apply units' }).click();
  await expect(page.getByRole('heading', { name: 'Preferences' })).toBeHidden();
  // The onboarding step is still there once the preferences have closed.
  await expect(search).toBeVisible();
});
