import { expect, type Page } from '@playwright/test';
import { buildPage } from './build-page';
import { test } from './fixtures';
import { told } from './on-screen';

// Analytics events and consent: in the application, and on a test page with cards and buttons.

// One worker for the whole file, so that the page is built once.
test.describe.configure({ mode: 'default' });

let openBuilt: Awaited<ReturnType<typeof buildPage>>;
test.beforeAll(async () => {
  test.setTimeout(180_000);
  openBuilt = await buildPage('analytics');
});

async function openPage(page: Page) {
  await openBuilt(page);
  await expect(page.getByText('upper')).toBeVisible();
}

type Consent = { record: Record<string, string> | null; isGDPR: boolean };
const agreed: Consent = {
  record: { jurisdictionType: 'GDPR', thirdPartyAnalytics: 'optedIn' },
  isGDPR: true,
};
const refused: Consent = {
  record: { jurisdictionType: 'GDPR', thirdPartyAnalytics: 'optedOut' },
  isGDPR: true,
};

const setUp = (page: Page, consent: Consent | null = null) =>
  page.addInitScript((given) => {
    window.phoneSetup = { consent: given, identity: { sid: 'user-1', bid: 'browser-1' } };
  }, consent);

const decide = (page: Page, ...decisions: Consent[]) =>
  page.evaluate((given) => {
    for (const consent of given) window.phone!.change({ consent });
  }, decisions);

/** The consent state after all calls so far. */
async function heldConsent(page: Page) {
  const [consents, users, defaults] = await Promise.all(
    ['setConsent', 'setUserId', 'setDefaultEventParameters'].map((call) => told(page, call)),
  );
  return [consents!.at(-1), users!.at(-1), Object.assign({}, ...(defaults as object[]))];
}

const edition = { zPropertySection: 'zarvo_weather', zLocale: 'en-us', zMarket: 'us' };
const everythingDenied = [
  { analytics_storage: false, ad_storage: false, ad_user_data: false, ad_personalization: false },
  { id: null },
  { ...edition, zBID: null },
];
const analyticsGranted = [
  { analytics_storage: true, ad_storage: false, ad_user_data: false, ad_personalization: false },
  { id: 'user-1' },
  { ...edition, zBID: 'browser-1' },
];

const theme = { zTheme: 'dark' };
const cardsView = {
  name: 'screen_view',
  params: {
    screen_name: 'cards',
    zPageType: 'minihome',
    zPageTypeDetail: 'forecast',
    screen_class: 'cards',
    zPageScreenName: 'cards',
    zHasMigrated: 'false',
    zCity: 'Oslo',
    ...theme,
  },
};
const detailsView = {
  name: 'screen_view',
  params: {
    screen_name: 'details',
    zPageType: 'utility',
    zPageTypeDetail: 'details',
    screen_class: 'details',
    zPageScreenName: 'details',
    zHasMigrated: 'false',
    ...theme,
  },
};
const moreTap = {
  name: 'tap',
  params: {
    zEventDescription: 'details_tap',
    zModuleName: 'lower',
    zLinkElement: 'button',
    zLinkText: 'more',
    zClickCount: 1,
    zModulePosition: 2,
    zLinkPosition: 1,
    ...theme,
  },
};
const seen = (zModuleName: string, zModulePosition: number) => ({
  name: 'impression',
  params: { zEventDescription: 'module_impression', zModuleName, zImpressionCount: 1, zModulePosition },
});

/** From the cards to the details and back, down to the last card. Without a consent the events are the same. */
async function walk(page: Page) {
  await openPage(page);
  await expect.poll(() => told(page, 'logEvent')).toHaveLength(3);
  await page.getByRole('button', { name: 'More' }).click();
  await page.getByRole('button', { name: 'Details' }).click();
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByText('far-below').scrollIntoViewIfNeeded();
  await expect
    .poll(() => told(page, 'logEvent'))
    .toEqual([
      cardsView,
      seen('upper', 1),
      seen('lower', 2),
      moreTap,
      detailsView,
      cardsView,
      seen('far-below', 3),
    ]);
}

test('a walk through the screens gives each event with exactly its parameters', async ({ page }) => {
  await setUp(page, agreed);
  await walk(page);
  expect(await heldConsent(page)).toEqual(analyticsGranted);
});

test('the same walk without a consent record denies every consent type', async ({ page }) => {
  await setUp(page);
  await walk(page);
  expect(await told(page, 'setConsent')).toEqual([everythingDenied[0]]);
  expect(await told(page, 'setUserId')).toEqual([{ id: null }]);
  expect(await heldConsent(page)).toEqual(everythingDenied);
});

test('a consent withdrawn in the middle of quick changes stays withdrawn', async ({ page }) => {
  await setUp(page, agreed);
  await openPage(page);
  await expect.poll(() => heldConsent(page)).toEqual(analyticsGranted);

  const slowly = (delayMs: number) =>
    page.evaluate((ms) => {
      window.phone!.change({ troubles: { 'analytics.setConsent': { delayMs: ms } } });
    }, delayMs);
  await slowly(400);
  await decide(page, refused, agreed);
  await slowly(0);
  await decide(page, agreed, refused);
  // Time for a delayed call to overtake the last decision.
  await page.waitForTimeout(1000);
  await expect.poll(() => heldConsent(page)).toEqual(everythingDenied);
});

test('the application starts analytics under the same consent rules', async ({ page }) => {
  await setUp(page);
  for (const path of ['/', '/radar', '/places', '/preferences']) {
    await page.goto(path);
    await expect.poll(() => heldConsent(page)).toEqual(everythingDenied);
    await expect.poll(() => told(page, 'setCollectionEnabled')).toContainEqual({ enabled: true });
  }
});
