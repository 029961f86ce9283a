/*
 * Runs the application on a simulated phone and checks what it sends to the widget bridge, when it
 * offers a widget, and how it asks for background location. `launch` prepares the gateway, the
 * stored state and the phone before the page opens. From then on the tests act on the page or send
 * it to the background and back, and read the results from two places: the log of native calls,
 * which also holds the analytics events, and the records in localStorage.
 */
import { expect, type Page } from '@playwright/test';
import type { PhoneSetup } from '../packages/platform/browser-phone';
import { drag } from './drag';
import { test } from './fixtures';
import { boxOf, button, placeName, raiseSheet, weatherSheet } from './on-screen';
import { startOnboarded } from './onboarded';
import { backgroundAndResume, nativeCalls } from './phone';
import { addOslo } from './steps';
import { control, tokyo } from './weather-service';

test.use({ permissions: ['geolocation'], geolocation: { latitude: 51.5, longitude: -0.12 } });

/**
 * The pinning test sees the location request three times, once after declining it, which needs
 * this cadence: up to three showings, no cooldown, and decliners asked again.
 */
const remoteConfig = {
  androidWidgetPromo: true,
  androidWidgetLocationPriming: true,
  androidWidgetLocationPrimingCadence: '{"maxShows":3,"cooldownDays":0,"reAskDecliners":true}',
};
/**
 * Stands for timestamps, which differ from run to run.
 */
const anyTime = expect.any(Number);

async function launch(page: Page, setup: PhoneSetup) {
  await control(page, { weather: 'clear', remoteConfig });
  await startOnboarded(page, tokyo);
  // Runs before the application's scripts at each load, so the setup is also there after a reload.
  await page.addInitScript((text) => localStorage.setItem('phone:setup', text), JSON.stringify(setup));
  await page.goto('/');
  // The position set above is in London, so that page comes first, before the saved Tokyo.
  await expect(placeName(page)).toHaveText('London');
}

/**
 * Limited to the current weather sheet, because each page of places can have its own card. Checks
 * on the whole page count them all.
 */
const card = (page: Page) => weatherSheet(page).getByTestId('widget-promo-card');
const primingTitle = (page: Page) => page.getByRole('heading', { name: 'Keep your widget current' });

async function scrollToCard(page: Page) {
  // Waits for the complete card, as later content could move it after the scroll.
  await expect(card(page).getByRole('button')).toHaveCount(4);
  await raiseSheet(page);
  await card(page).evaluate((element) => element.scrollIntoView({ block: 'center' }));
}

async function chooseMetric(page: Page) {
  await button(page, 'Settings').click();
  await page.getByRole('radio', { name: /^Metric/ }).click();
  await button(page, 'Apply units').click();
  await expect(page.getByRole('radiogroup', { name: 'Units' })).toBeHidden();
}

/**
 * Redefining the property fires no event, so the event is sent by hand. The new property cannot be
 * redefined, so this works once per load.
 */
const setDeviceLanguage = (page: Page, tag: string) =>
  page.evaluate((value) => {
    Object.defineProperty(navigator, 'languages', { value: [value] });
    dispatchEvent(new Event('languagechange'));
  }, tag);

/**
 * A missing record gives null, because the text 'null' is parsed in its place.
 */
const readRecord = (page: Page, name: string) =>
  page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? 'null'), `@zarvo-weather/${name}:v1`);

/** The parameters of the events of one analytics module, each with the event's name. */
const eventsOf = async (page: Page, module: string) =>
  (await nativeCalls(page, 'logEvent'))
    .filter(({ params }) => params?.zModuleName === module)
    .map(({ name, params }) => ({ name, ...params }));

/**
 * Compares the whole list, so an additional or repeated step fails too. The list starts again
 * after a reload.
 */
const expectSteps = (page: Page, ...steps: string[]) =>
  expect
    .poll(async () => (await eventsOf(page, 'widget_location')).map(({ zLinkElement }) => zLinkElement))
    .toEqual(steps);

test('the widgets get the position, units, language and places, with a reload after each write', async ({
  page,
}) => {
  await launch(page, { widgets: {} });
  const first = { id: '1001', name: 'Place 1001', woeid: 1001 };
  const oslo = expect.objectContaining({ name: 'Oslo' });
  // After the change only the id of the first place is compared, so its name may differ from the
  // one first written.
  const anyFirst = expect.objectContaining({ id: '1001' });
  await expect
    .poll(async () => (await nativeCalls(page, 'writeLastKnownCoords')).at(-1))
    .toEqual([51.5, -0.12, anyTime]);
  expect((await nativeCalls(page, 'writeSavedLocations'))[0]).toEqual([first]);

  await addOslo(page);
  const lists = await nativeCalls(page, 'writeSavedLocations');
  expect(lists.at(-1)).toEqual([anyFirst, oslo]);

  // Dragging 300 pixels to the right goes back one page, from Oslo to Tokyo.
  await drag(page, [60, 250], [360, 250]);
  await expect(placeName(page)).toHaveText('Tokyo');
  expect(await nativeCalls(page, 'writeSavedLocations'), 'a page turn writes nothing').toEqual(lists);

  await backgroundAndResume(page);
  // The return from the background writes the same list once more, although nothing changed.
  expect(await nativeCalls(page, 'writeSavedLocations')).toEqual([...lists, lists.at(-1)]);

  await chooseMetric(page);
  await setDeviceLanguage(page, 'en-GB');
  // Joins the values of each call in key order. The units change before the language, so METRIC
  // appears with en-US first and then with en-GB.
  await expect
    .poll(async () =>
      (await nativeCalls(page, 'writeWidgetSettings')).map((each) => Object.values(each).join(' ')),
    )
    .toEqual(['IMPERIAL en-US', 'IMPERIAL en-US', 'METRIC en-US', 'METRIC en-GB']);

  const calls = await page.evaluate(() =>
    window.phone!.log.filter(({ service }) => service === 'widget-bridge').map(({ call }) => call),
  );
  // Matches by prefix, so the count covers settings, places and coordinates together. Four
  // settings writes alone call for four reloads.
  const count = (prefix: string) => calls.filter((call) => call.startsWith(prefix)).length;
  expect(count('reload')).toBe(count('write'));
});

test('a pinned widget ends the offer, is counted, and leads to background location', async ({ page }) => {
  await launch(page, {
    widgets: { canPinWidgets: true, getBackgroundPermissionOptionLabel: 'Allow all the time' },
    location: { backgroundRequest: 'denied' },
  });
  await scrollToCard(page);
  await expect.poll(() => eventsOf(page, 'widget_promo')).toHaveLength(1);

  // Tab moves from the first slide's button to the second, which must then be scrolled fully into
  // view.
  await button(page, 'Add Current conditions widget').focus();
  await page.keyboard.press('Tab');
  await expect(button(page, 'Add 3 hours ahead widget')).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('Enter');
  // The pending pin keeps the number placed before the request, here 0. After the return the count
  // for 4x2 is 1, and `pinnedAt` replaces the pending entry.
  await expect
    .poll(() => readRecord(page, 'widget-promo'))
    .toEqual({ version: 1, pendingPin: { size: '4x2', placedBefore: 0, expiresAt: anyTime } });

  await backgroundAndResume(page);
  await expect(primingTitle(page)).toBeVisible();
  await expect(page.getByText('Next, choose Allow all the time.')).toBeVisible();
  await expect(page.getByTestId('widget-promo-card')).toHaveCount(0);
  expect(await readRecord(page, 'widget-promo')).toEqual({ version: 1, pinnedAt: anyTime });
  expect(await readRecord(page, 'widget-count')).toEqual({ version: 1, countsBySize: { '4x2': 1 } });
  const pin = { name: 'tap', zLinkElement: 'widget_add', zLinkText: '4x2' };
  // The array must have exactly these three entries, although each may carry more fields than
  // listed.
  await expect
    .poll(() => eventsOf(page, 'widget_promo'))
    .toMatchObject([
      { name: 'module_impression', zEventDescription: 'next_impression', zModulePosition: 3 },
      { ...pin, zEventDescription: 'next_tap', zModulePosition: 3 },
      { ...pin, zEventDescription: 'pin_confirmed', zActionOutcome: 'success' },
    ]);
  await expect
    .poll(() => eventsOf(page, 'widget'))
    .toMatchObject([{ name: 'custom', zEventDescription: 'widget_added', zWidgetSize: '4x2' }]);

  await button(page, 'Not now').click();
  await expectSteps(page, 'shown', 'declined');
  await expect(primingTitle(page)).toBeHidden();

  // The first Continue requests the permission, which is denied here.
  await page.reload();
  await button(page, 'Continue').click();
  // The earlier decline is absent because the log began again with the reload.
  await expectSteps(page, 'shown', 'accepted');
  await expect(primingTitle(page)).toBeHidden();
  expect(await nativeCalls(page, 'requestBackgroundPermission')).toHaveLength(1);

  // The second opens the settings.
  await page.reload();
  await button(page, 'Continue').click();
  await expect(primingTitle(page)).toBeHidden();
  expect(await nativeCalls(page, 'openAppSettings')).toHaveLength(1);
  // Plays the user who grants the permission in the settings. The application notices it on the
  // return below.
  await page.evaluate(() => window.phone!.change({ location: { isBackgroundGranted: true } }));
  await backgroundAndResume(page);
  await expectSteps(page, 'shown', 'accepted', 'returned_granted');
  // The record spans all three loads: one showing in each, with the time of the decline kept after
  // the later acceptances.
  expect(await readRecord(page, 'widget-location-priming')).toEqual({
    version: 1,
    shownCount: 3,
    lastShownAt: anyTime,
    declinedAt: anyTime,
    requestedBackgroundAt: anyTime,
  });
});

test('the slides snap after a drag, and dismissing the offer removes it from every page', async ({
  page,
}) => {
  await launch(page, { widgets: { canPinWidgets: true } });
  await scrollToCard(page);
  const { x, y, width, height } = await boxOf(card(page));
  // With a card at x = 16 and 380 wide, the centre is 206. A button at 146 and 120 wide is centred
  // there too, so the distance is 0.
  const distanceFromCentre = async () => {
    const second = await boxOf(button(page, 'Add 3 hours ahead widget'));
    return Math.abs(second.x + second.width / 2 - (x + width / 2));
  };
  // A drag at mid-height moves the slides and must not turn the page, which the unchanged place
  // name confirms. The next drag starts near the card's top edge and does turn it.
  await drag(page, [300, y + height / 2], [130, y + height / 2]);
  await expect.poll(distanceFromCentre).toBeLessThan(1);
  await expect(placeName(page)).toHaveText('London');

  await drag(page, [360, y + 20], [60, y + 20]);
  await expect(placeName(page)).toHaveText('Tokyo');
  // Both pages show the offer now, so closing it on one proves that it goes from the other as
  // well.
  await expect(page.getByTestId('widget-promo-card')).toHaveCount(2);
  await card(page).getByRole('button', { name: 'Close' }).press('Enter');

  await expect(page.getByTestId('widget-promo-card')).toHaveCount(0);
  expect(await readRecord(page, 'widget-promo')).toEqual({ version: 1, dismissedAt: anyTime });
  await expect
    .poll(async () => (await eventsOf(page, 'widget_promo')).filter(({ name }) => name === 'tap'))
    .toMatchObject([{ zLinkElement: 'close', zLinkText: 'close' }]);
});

/**
 * The line break and the indentation count as one separator, so this gives seven names.
 */
const failingCalls =
  `writeWidgetSettings writeSavedLocations writeLastKnownCoords reloadTimelines canPinWidgets
  readPlacedWidgetCountsBySize readCurrentLocationPlacements`.split(/\s+/);
const faults = Object.fromEntries(
  failingCalls.map((call) => [`widget-bridge.${call}`, { error: 'no bridge' }]),
);

// Failing calls must be reported as handled errors, while a phone without the bridge must cause no
// report.
for (const [title, setup, isReported] of [
  ['a bridge that fails at every call', { widgets: { canPinWidgets: true }, faults }, true],
  ['no bridge', {}, false],
] as const)
  test(`with ${title} the forecast works, and nothing is offered or counted`, async ({ page }) => {
    // These steps go through the occasions for a write: launch, units, places and the return from
    // the background.
    await launch(page, setup);
    await chooseMetric(page);
    await addOslo(page);
    await backgroundAndResume(page);
    // Waits for the forecast first, because the checks for absence below would pass at once on a
    // page still loading.
    await expect(weatherSheet(page).getByText(/^Illumination/)).toBeAttached();

    await expect(page.getByTestId('widget-promo-card')).toHaveCount(0);
    await expect(primingTitle(page)).toHaveCount(0);
    expect(await readRecord(page, 'widget-count')).toBeNull();
    expect((await nativeCalls(page, 'logHandledError')).length > 0).toBe(isReported);
  });
