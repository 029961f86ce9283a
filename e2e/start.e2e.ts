/*
 * Launches the application on prepared localStorage records, then on damaged ones, and with a
 * failing store or network, and checks that it stays usable and keeps what was stored. A test
 * first installs its fault, because init scripts and routes must be in place before the navigation
 * in `start`. `expectUsable` then proves that the launch ended, and `readStore` shows what is left
 * to compare with the seeded records.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './fixtures';

const place = (woeid: number, name: string, centroidLatitude: number, centroidLongitude: number) => ({
  centroidLatitude,
  centroidLongitude,
  woeid,
  name,
  displayName: name,
  contextLabel: 'Somewhere',
});

const placesKey = '@zarvo-weather/saved-locations:v1';
const notificationsKey = '@zarvo-weather/notification-preferences:v1';

/** The stored records of a returning user. */
const versionedRecords = {
  [placesKey]: JSON.stringify({
    version: 2,
    savedLocations: [place(2490383, 'Seattle', 47.6, -122.3), place(980389, 'Reykjavik', 64.1, -21.9)],
  }),
  '@zarvo-weather/units-preference:v1': JSON.stringify({ version: 1, unitSystem: 'METRIC' }),
  '@zarvo-weather/onboarding:v1': JSON.stringify({ version: 1, completed: true }),
  [notificationsKey]: JSON.stringify({
    version: 1,
    preferences: {
      severe: { enabled: true, severities: ['extreme'], locations: [2490383] },
      daily: { enabled: true, time: '07:30', locations: ['current'] },
    },
  }),
};
/**
 * The display preference is a bare word without JSON or a version, so it stays out of the records
 * that the corruption tests go through.
 */
const records = { ...versionedRecords, '@zarvo-weather/display-preference:v1': 'light' };
type Records = Record<string, string>;

/**
 * Reads the entries as properties, not through `getItem`, so it still works in the test that makes
 * `getItem` throw.
 */
const readStore = (page: Page): Promise<Records> =>
  page.evaluate(() => Object.fromEntries(Object.entries(localStorage)));

/** Starts the application with these records. A reload finds what the previous run stored. */
async function start(page: Page, stored: Records = records) {
  // An init script runs at each load. `window.name` outlives a reload in the same tab, so the
  // records are written at the first load only.
  await page.addInitScript((texts) => {
    if (window.name === 'started') return;
    window.name = 'started';
    // Assigns properties and does not call `setItem`, so the records get in even when a test makes
    // `setItem` throw.
    Object.assign(localStorage, texts);
  }, stored);
  await page.goto('/');
}

/** The launch splash is gone, and a press leads to another screen and back. */
async function expectUsable(page: Page) {
  await expect(page.getByRole('progressbar', { name: 'Loading', exact: true })).toHaveCount(0);
  await page.getByRole('button', { name: 'Search places' }).click();
  await expect(page).toHaveURL('/places');
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL('/');
}

// With location access, a lost onboarding record does not bring onboarding back.
test.use({ permissions: ['geolocation'], geolocation: { latitude: 40.7, longitude: -74 } });

test('restores every record, on the next launch too', async ({ page, context }) => {
  // Without location access the first page is the first saved place.
  await context.clearPermissions();
  await start(page);
  await expectUsable(page);
  await expect(page.getByText('Seattle').first()).toBeVisible();
  // White shows that the stored light preference was applied.
  await expect(page.locator('html')).toHaveCSS('background-color', 'rgb(255, 255, 255)');
  const afterLaunch = await readStore(page);
  expect(afterLaunch).toMatchObject(records);

  await page.reload();
  await expectUsable(page);
  await expect(page.getByText('Seattle').first()).toBeVisible();
  // The first check tolerates additional keys. This one is exact: a second launch may neither add
  // nor change anything.
  expect(await readStore(page)).toEqual(afterLaunch);
});

/**
 * Cutting off the last character removes the closing brace, which leaves invalid JSON. The other
 * three results still parse, but have an unexpected version, wrong types or a huge additional
 * field.
 */
const corruptions: Record<string, (text: string) => string> = {
  'cut off': (text) => text.slice(0, -1),
  'of another version': (text) => text.replace(/"version":\d/, '"version":99'),
  'of another form': () => '{"version":1,"savedLocations":{"0":null},"unitSystem":7,"preferences":[]}',
  'three megabytes long': (text) => text.replace(/}$/, `,"more":"${'x'.repeat(3_000_000)}"}`),
};

for (const [key, text] of Object.entries(versionedRecords)) {
  // Four records with four corruptions each give sixteen tests.
  for (const [corruption, corrupt] of Object.entries(corruptions)) {
    test(`starts with a record ${corruption}: ${key}`, async ({ page }) => {
      await start(page, { ...records, [key]: corrupt(text) });
      await expectUsable(page);
      // The damaged record is left out of the comparison, so the application may replace or keep
      // it. The others must survive.
      const { [key]: _, ...others }: Records = records;
      // Losing the saved places prunes them from the notification preferences. An oversized record is still valid.
      if (key === placesKey && corruption !== 'three megabytes long')
        others[notificationsKey] = others[notificationsKey]!.replace('[2490383]', '[]');
      // Polls because the pruned preferences may be written after the screen is already usable.
      await expect.poll(() => readStore(page)).toMatchObject(others);
    });
  }
}

/** Each case breaks something before the application starts. */
const startFailures: Record<string, (page: Page) => Promise<unknown>> = {
  'a store that fails to write': (page) =>
    page.addInitScript(() => {
      Storage.prototype.setItem = () => {
        throw new Error('disk full');
      };
    }),
  'no network': (page) => page.route(/graphql|remote-config/, (route) => route.abort()),
  'an error page': (page) =>
    page.route(/graphql|remote-config/, (route) =>
      route.fulfill({ contentType: 'text/html', body: '<h1>Welcome to the hotel</h1>' }),
    ),
};

for (const [failure, inject] of Object.entries(startFailures)) {
  test(`starts with ${failure}, and loses nothing`, async ({ page }) => {
    // Must come before `start`, which navigates at once.
    await inject(page);
    await start(page);
    await expectUsable(page);
    expect(await readStore(page)).toMatchObject(records);
  });
}

test('starts with a store that fails to read, and loses nothing', async ({ page }) => {
  await page.addInitScript(() => {
    Storage.prototype.getItem = () => {
      throw new Error('disk error');
    };
  });
  await start(page);
  // With an unreadable store, the application cannot know that onboarding was completed.
  await page.getByRole('button', { name: 'Not now' }).click();
  await expectUsable(page);
  expect(await readStore(page)).toMatchObject(records);
});

test('reports a lost network, retries on a press, and recovers', async ({ page }) => {
  await page.route('**/graphql', (route) => route.abort());
  await start(page);
  const notice = page.getByText('No internet connection');
  await expect(notice).toBeVisible();

  // Starts listening before the click, as the request could otherwise go out unnoticed. The route
  // still aborts at this point, so the press is tested while the network is lost.
  const tried = page.waitForRequest('**/graphql', { timeout: 3000 });
  await page.getByRole('button', { name: 'Try again' }).click();
  await tried;
  await page.unroute('**/graphql');
  // No second press follows, so the notice has to go by itself once requests get through.
  await expect(notice).toHaveCount(0, { timeout: 30_000 });
});
