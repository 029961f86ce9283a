/*
 * Checks the exact events and consent calls that reach the phone's analytics service, mostly on
 * the test page with the cards, and finally in the application itself. Consent and identity are
 * planted before the page loads; changeConsent then alters the consent while it runs. The expected
 * events and consent states are constants shared by the tests, and effectiveConsent reduces the
 * call log to the state that results from it.
 */
import { expect, type Page } from '@playwright/test';
import { buildPage } from './build-page';
import { test } from './fixtures';
import { nativeCalls } from './phone';

// Analytics events and consent: in the application, and on a test page with cards and buttons.

// One worker for the whole file, so that the page is built once.
test.describe.configure({ mode: 'default' });

let openTestPage: Awaited<ReturnType<typeof buildPage>>;
test.beforeAll(async () => {
  // Called inside the hook, this extends the time of the hook itself, which has to build the page.
  test.setTimeout(180_000);
  openTestPage = await buildPage('analytics');
});

async function openPage(page: Page) {
  await openTestPage(page);
  await expect(page.getByText('upper')).toBeVisible();
}

type Consent = { record: Record<string, string> | null; isGDPR: boolean };
const optedIn: Consent = {
  record: { jurisdictionType: 'GDPR', thirdPartyAnalytics: 'optedIn' },
  isGDPR: true,
};
const optedOut: Consent = {
  record: { jurisdictionType: 'GDPR', thirdPartyAnalytics: 'optedOut' },
  isGDPR: true,
};

/**
 * The identity is supplied even when there is no consent record. A null user id in the log
 * therefore means that the application withheld it, not that none was known.
 */
const setUpConsent = (page: Page, consent: Consent | null = null) =>
  page.addInitScript((given) => {
    window.phoneSetup = { consent: given, identity: { sid: 'user-1', bid: 'browser-1' } };
  }, consent);

/**
 * All decisions are applied within one evaluate call, so they follow each other without a pause.
 */
const changeConsent = (page: Page, ...decisions: Consent[]) =>
  page.evaluate((given) => {
    for (const consent of given) window.phone!.change({ consent });
  }, decisions);

/** The consent state after all calls so far. */
async function effectiveConsent(page: Page) {
  // For consent and user the last call counts, whereas default parameters add up over several
  // calls, a later value replacing an earlier one. Before the first call the entries are
  // undefined, which matches no expected state, so a poll goes on waiting.
  const [consents, users, defaults] = await Promise.all(
    ['setConsent', 'setUserId', 'setDefaultEventParameters'].map((call) => nativeCalls(page, call)),
  );
  return [consents!.at(-1), users!.at(-1), Object.assign({}, ...(defaults as object[]))];
}

const edition = { zPropertySection: 'zarvo_weather', zLocale: 'en-us', zMarket: 'us' };
const everythingDenied = [
  { analytics_storage: false, ad_storage: false, ad_user_data: false, ad_personalization: false },
  { id: null },
  { ...edition, zBID: null },
];
/**
 * The record opts in to analytics only, so the three advertising types stay denied here too.
 */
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
/**
 * The tap names the module "lower", the second card on the page, and so takes position 2.
 */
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
/**
 * Impressions are expected without zTheme, unlike views and taps.
 */
const impression = (zModuleName: string, zModulePosition: number) => ({
  name: 'impression',
  params: { zEventDescription: 'module_impression', zModuleName, zImpressionCount: 1, zModulePosition },
});

/** Goes from the cards to the details and back, then scrolls to the last card. */
async function navigateAndExpectEvents(page: Page) {
  await openPage(page);
  // The screen view and the impressions of the two visible cards must be logged before the first
  // click, or the tap could come between them.
  await expect.poll(() => nativeCalls(page, 'logEvent')).toHaveLength(3);
  await page.getByRole('button', { name: 'More' }).click();
  await page.getByRole('button', { name: 'Details' }).click();
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByText('far-below').scrollIntoViewIfNeeded();
  // Returning logs the view of the cards again but not the impressions of "upper" and "lower".
  // Comparing the whole list also catches duplicates and a wrong order.
  await expect
    .poll(() => nativeCalls(page, 'logEvent'))
    .toEqual([
      cardsView,
      impression('upper', 1),
      impression('lower', 2),
      moreTap,
      detailsView,
      cardsView,
      impression('far-below', 3),
    ]);
}

test('navigating logs each event with exactly its parameters', async ({ page }) => {
  await setUpConsent(page, optedIn);
  await navigateAndExpectEvents(page);
  expect(await effectiveConsent(page)).toEqual(analyticsGranted);
});

test('without a consent record the events are the same, and every consent type is denied', async ({
  page,
}) => {
  await setUpConsent(page);
  await navigateAndExpectEvents(page);
  // Exactly one call is expected: a missing record is reported as a denial, not passed over in
  // silence.
  expect(await nativeCalls(page, 'setConsent')).toEqual([everythingDenied[0]]);
  expect(await nativeCalls(page, 'setUserId')).toEqual([{ id: null }]);
  expect(await effectiveConsent(page)).toEqual(everythingDenied);
});

test('a consent withdrawn in the middle of quick changes stays withdrawn', async ({ page }) => {
  await setUpConsent(page, optedIn);
  await openPage(page);
  await expect.poll(() => effectiveConsent(page)).toEqual(analyticsGranted);

  const delaySetConsent = (delayMs: number) =>
    page.evaluate((ms) => {
      window.phone!.change({ faults: { 'analytics.setConsent': { delayMs: ms } } });
    }, delayMs);
  // The first two decisions meet a service that takes 400 ms per call, the next two one that
  // answers at once. If calls could overtake each other, the slow opt-in of the first pair might
  // land after the final withdrawal and undo it. Two slow calls in a row take 800 ms, which the
  // wait of 1000 below covers.
  await delaySetConsent(400);
  await changeConsent(page, optedOut, optedIn);
  await delaySetConsent(0);
  await changeConsent(page, optedIn, optedOut);
  // Time for a delayed call to overtake the last decision.
  await page.waitForTimeout(1000);
  await expect.poll(() => effectiveConsent(page)).toEqual(everythingDenied);
});

test('the application starts analytics under the same consent rules', async ({ page }) => {
  await setUpConsent(page);
  // Each goto loads the application afresh, so the rules are checked for four different entry
  // points.
  for (const path of ['/', '/radar', '/places', '/preferences']) {
    await page.goto(path);
    await expect.poll(() => effectiveConsent(page)).toEqual(everythingDenied);
    // Collection is switched on even though every consent type is denied.
    await expect.poll(() => nativeCalls(page, 'setCollectionEnabled')).toContainEqual({ enabled: true });
  }
});
