/*
 * Runs the forecast with advertising, measurement or neither switched on, and judges it by the
 * calls it makes to the simulated phone. launch fixes the remote configuration and the phone's
 * answers before the page loads, and changeSetup alters those answers while it runs. The small
 * readers below filter the phone's call log, which grows throughout a test, so the closing
 * assertions see everything since launch in order. The last test leaves the application aside and
 * runs the web bridge script alone.
 */
import { expect, type Page } from '@playwright/test';
import { buildPageScript } from '../packages/analytics/web-bridge/page-script';
import type { PhoneSetup } from '../packages/platform/browser-phone';
import { findViolations } from './accessibility-scan';
import { test } from './fixtures';
import { boxOf, button, placeName, raiseSheet, weatherSheet } from './on-screen';
import { startOnboarded } from './onboarded';
import { backgroundAndResume, nativeCalls } from './phone';
import { control, london, newYork, tokyo } from './weather-service';

/**
 * The order of the places decides the page numbers used later: London is 1, Tokyo 2 and New York
 * 3. The setup is handed over as an argument because the init script runs in the browser and
 * cannot see this function's variables.
 */
async function launch(page: Page, remoteConfig: object, setup: PhoneSetup) {
  await control(page, { weather: 'clear', remoteConfig });
  await startOnboarded(page, london, tokyo, newYork);
  await page.addInitScript((given) => void (window.phoneSetup = given), setup);
  await page.goto('/');
  await expect(placeName(page)).toHaveText('London');
}

const changeSetup = (page: Page, setup: PhoneSetup) =>
  page.evaluate((part) => window.phone!.change(part), setup);
const slot = (page: Page) => weatherSheet(page).getByTestId('weather-ad-card');
const slotId = (woeid: number) => `forecast-under-map-spotlight:saved-${woeid}`;
const requests = async (page: Page) => (await nativeCalls(page, 'requestAd')).map(({ uniqueId }) => uniqueId);

/**
 * Shortens each event of the ad module to one string, such as "ad_response success". An event
 * without an outcome leaves a trailing space, which trim removes.
 */
const adEvents = async (page: Page) =>
  (await nativeCalls(page, 'logEvent'))
    .filter(({ params }) => params?.zModuleName === 'forecast_under_map_spotlight')
    .map(({ name, params }) => [params.zEventDescription ?? name, params.zActionOutcome].join(' ').trim());

/**
 * A property set several times keeps its last value. Keys that start with ads_load_ms are left
 * out, as a measured duration differs from run to run; ads_loaded still passes the pattern.
 */
const counters = async (page: Page) =>
  Object.fromEntries(
    (await nativeCalls(page, 'addSessionProperty'))
      .filter(({ key }) => /^ads_(?!load_ms)/.test(key))
      .map(({ key, value }) => [key, value]),
  );

async function goToPage(page: Page, number: number, name: string) {
  await page.getByRole('tab', { name: `Page ${number} of 3` }).click();
  await expect(placeName(page)).toHaveText(name);
}

// Gives each of the three places another fate: London's ad loads, Tokyo's fails and New York's
// gets no answer. The phone's behaviour is changed before each move to the next page, because
// showing a page triggers its request.
test('ads that load, fail and never respond are counted, and every reference is released', async ({
  page,
}) => {
  await launch(page, { advertisingEnabled: true }, { advertisements: 'stay silent' });
  await expect.poll(() => requests(page)).toEqual([slotId(london)]);
  // Measured while the phone is still silent, to prove that the arriving ad does not move the
  // content below it.
  const reserved = await boxOf(slot(page));
  await changeSetup(page, { advertisements: 'load' });
  const ad = slot(page).getByRole('link', { name: /Sample ad/ });
  await expect(ad).toBeAttached();
  expect((await boxOf(slot(page))).height).toBeCloseTo(reserved.height);

  await raiseSheet(page);
  await ad.click();
  expect(await findViolations(page)).toEqual([]);
  await changeSetup(page, { advertisementSize: { width: 300, height: 400 } });
  // An ad 400 high makes the slot 150 higher than reserved, so the reserved space fits one of 250.
  await expect.poll(async () => (await boxOf(slot(page))).height).toBeCloseTo(reserved.height + 150);

  await changeSetup(page, { advertisements: 'fail' });
  await goToPage(page, 2, 'Tokyo');
  await expect.poll(() => counters(page)).toMatchObject({ ads_failed: '1' });
  await expect(slot(page)).toHaveCount(0);

  await changeSetup(page, { advertisements: 'stay silent' });
  await goToPage(page, 3, 'New York');
  // The application counts an ad as silent only after a waiting time of its own, hence the longer
  // limit. Unlike the failed one, this slot stays, with just its caption.
  await expect.poll(() => counters(page), { timeout: 25_000 }).toMatchObject({ ads_silent: '1' });
  await expect(slot(page)).toHaveText('ADVERTISEMENT');

  await control(page, { remoteConfig: { advertisingEnabled: false } });
  await backgroundAndResume(page);
  await expect(slot(page)).toHaveCount(0);

  expect(await requests(page)).toEqual([london, tokyo, newYork].map(slotId));
  // New York contributes a request but no response, so the list ends there.
  expect(await adEvents(page)).toEqual([
    'ad_request',
    'ad_response success',
    'ad_impression',
    'ad_tap',
    'ad_request',
    'ad_response failed',
    'ad_request',
  ]);
  expect(await counters(page)).toEqual({
    ads_loaded: '1',
    ads_served_fallback: '1',
    ads_failed: '1',
    ads_silent: '1',
  });
  // The loaded ad is released under the reference the phone gave it, the other two under the id of
  // their request.
  expect((await nativeCalls(page, 'releaseAd')).map(({ reference }) => reference)).toEqual([
    'ad-1',
    slotId(tokyo),
    slotId(newYork),
  ]);
  // Three requests and a changed configuration must still lead to a single initialisation.
  expect(await nativeCalls(page, 'initialize')).toHaveLength(1);
});

test('the privacy notice pushes the forecast down until it is dismissed, and measurement starts', async ({
  page,
}) => {
  const consent = { record: { sellPersonalInformation: 'optedIn' }, isGDPR: false };
  await launch(
    page,
    { comscoreEnabled: true },
    { privacyNotice: 'We have updated our privacy policy.', consent },
  );
  const notice = page.getByRole('region', { name: 'Privacy notice' });
  // Read from the strip that makes room for the notice, and polled by the callers because its
  // height takes time to settle.
  const stripHeight = async () =>
    await page.getByTestId('privacy-banner').evaluate((strip) => strip.clientHeight);

  const { height } = await boxOf(notice);
  await expect.poll(stripHeight).toBe(height);
  expect((await boxOf(placeName(page))).y).toBeGreaterThanOrEqual(height);
  expect(await findViolations(page)).toEqual([]);

  await button(page, 'OK').press('Enter');
  await expect.poll(stripHeight).toBe(0);
  // The button that had the focus is gone together with the notice, so the focus has to move on.
  await expect(placeName(page)).toBeFocused();
  await expect.poll(() => nativeCalls(page, 'enableMeasurement')).toMatchObject([{ consent: true }]);
  // Only measurement is enabled in this test, so the advertising service must not have been called
  // at all.
  expect(
    await page.evaluate(() => window.phone!.log.filter(({ service }) => service === 'advertising')),
  ).toEqual([]);
});

test('with ads off, neither the ad view nor the SDK documents are downloaded', async ({ page }) => {
  const scripts: Promise<string>[] = [];
  // The listener has to be in place before launch navigates, or the first scripts would be missed.
  page.on('response', (response) => {
    if (response.url().endsWith('.js')) scripts.push(response.text());
  });
  await launch(page, {}, {});
  await expect(weatherSheet(page).getByText('Moonrise')).toBeAttached();

  const code = (await Promise.all(scripts)).join();
  const isLoaded = (text: string) => code.includes(text);
  // The first string is expected to be found: it proves that the scripts were collected and
  // searched. Without it, an empty collection would pass as well.
  expect(['forecast-under-map-spotlight', 'fluidHeight', 'ad_unit_config'].filter(isLoaded)).toEqual([
    'forecast-under-map-spotlight',
  ]);
});

test('the web bridge script installs its interface, whatever characters the app id contains', async ({
  page,
}) => {
  // Quotes and a backslash could end or distort a string literal, the closing tag could end the
  // script element, and U+2028 counted as a line break in older JavaScript strings.
  const appId = `1:'"\\</script>\u2028`;
  await page.setContent(`<script>window.ZAWebBridge = { own: 1 }; ${buildPageScript(appId)}</script>`);

  // Covers a message sent before the channel exists, a text, which passes unchanged, and an
  // object, which arrives as JSON. The value of the last expression is what evaluate returns.
  const observed = await page.evaluate(`
    ZAWebBridge.postMessage('dropped: there is no channel yet');
    const sent = [];
    window.ReactNativeWebView = { postMessage: (text) => sent.push(text) };
    ZAWebBridge.postMessage('text');
    webkit.messageHandlers.ZAWebBridge.postMessage({ command: 'logEvent' });
    ({ sent, own: ZAWebBridge.own, ids: [ZAWebBridge.getFirebaseAppId(), ZAWebBridge.zaFirebaseAppId] })`);
  expect(observed).toEqual({ sent: ['text', '{"command":"logEvent"}'], own: 1, ids: [appId, appId] });

  // A new document drops the bridge installed above, so the null case starts from nothing.
  await page.goto('about:blank');
  expect(await page.evaluate(buildPageScript(null))).toBe(true);
  expect(await page.evaluate(`[ZAWebBridge.getFirebaseAppId(), 'zaFirebaseAppId' in ZAWebBridge]`)).toEqual([
    null,
    false,
  ]);
});
