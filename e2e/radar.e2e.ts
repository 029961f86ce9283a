/*
 * Checks the radar map by what it actually paints. Coloured tiles replace the real ones, so a
 * screenshot can be turned back into a frame time and an opacity and compared with the label of
 * the timeline. Other tests take away the query, the tiles, a style or WebGL and check that the
 * screen still closes to the London forecast, and the last one measures the gap below the ad
 * banner. Routes, phone setup and service settings are put in place before the page loads, so that
 * its first requests meet them.
 */
import { expect, type Page } from '@playwright/test';
import sharp from 'sharp';
import { findViolations } from './accessibility-scan';
import { drag } from './drag';
import { test } from './fixtures';
import { boxOf, button, centreOf, expectSheetRaised, placeName, raiseSheet, tabTo } from './on-screen';
import { startOnboarded } from './onboarded';
import { nativeCalls, removeWebGL } from './phone';
import { control, defaults, london } from './weather-service';

// WebGL runs in software here, so there are few tests, in a small window.
test.use({ viewport: { width: 360, height: 740 } });
// Triples the time limit of the tests, as a single wait for the map may take 45 s.
test.slow();
// The radar requests the frames around the browser's time.
test.beforeEach(({ page }) => page.clock.setFixedTime(defaults.clock));

const REFERENCE_TIME = Date.parse(defaults.clock) / 1000;
const RADAR_TILES = /\/radar\/(\d+)\/\d+\/\d+\/\d+\.png/;
const AT_LONDON = '/radar?latitude=51.5&longitude=-0.12';
/** Preloading the frames takes up to 8 s, after the large map bundle has loaded. */
const WARMED = { timeout: 45_000 };

const timeline = (page: Page) => page.getByRole('slider', { name: 'Radar timeline' });
const canvas = (page: Page) => page.getByRole('region', { name: 'Current radar' });

const flatTile = (r: number, g: number) =>
  sharp({ create: { width: 256, height: 256, channels: 3, background: { r, g, b: 0 } } })
    .png()
    .toBuffer();

/**
 * Serves a black base map, and radar tiles whose red is full and whose green encodes the frame's time, so that a
 * screenshot tells which frame is rendered and at which opacity. Returns the minutes of the requested frames.
 */
async function serveCodedTiles(page: Page) {
  const requested = new Set<number>();
  await page.route('**/basemap/**', async (route) => route.fulfill({ body: await flatTile(0, 0) }));
  await page.route(RADAR_TILES, async (route) => {
    // The first group of the pattern is the frame's time in seconds, so a tile 600 s after the
    // reference time gives 10.
    const minutes = (Number(RADAR_TILES.exec(route.request().url())![1]) - REFERENCE_TIME) / 60;
    requested.add(minutes);
    // Green is 40 at -40 minutes, 120 at 0 and 240 at 60. A frame at 70 minutes would need 260,
    // more than a colour channel holds.
    await route.fulfill({ body: await flatTile(255, 120 + 2 * minutes) });
  });
  // The caller gets the live set, which goes on filling while the page requests tiles.
  return requested;
}

async function readRenderedFrame(page: Page) {
  const image = await page.screenshot({ clip: { x: 100, y: 100, width: 160, height: 160 } });
  // Leaves three bytes per pixel, so the index modulo 3 picks the channel. An image of 160 by 160
  // pixels has 76800 bytes, 25600 per channel, and the middle one is at 76800 / 6 = 12800.
  const pixels = await sharp(image).removeAlpha().raw().toBuffer();
  // The median ignores roads and town names.
  const median = (channel: number) => pixels.filter((_, at) => at % 3 === channel).sort()[pixels.length / 6]!;
  // Over a black map the result is colour times opacity. At 0.6 the frame of -40 minutes shows red
  // 153 and green 24: 153 / 255 = 0.6, 24 / 0.6 = 40, and (40 - 120) / 2 = -40.
  const opacity = median(0) / 255;
  const minutes = (median(1) / opacity - 120) / 2;
  // Rounding to steps of 10 minutes absorbs the loss from 8-bit colours. Adding 0 turns -0 into 0,
  // which toEqual tells apart.
  return { minutes: Math.round(minutes / 10) * 10 + 0, opacity: Math.round(opacity * 10) / 10 };
}

async function expectFrame(page: Page, label: string, minutes: number, opacity = 0.6) {
  await expect(timeline(page)).toHaveAttribute('aria-valuetext', label, WARMED);
  await expect.poll(() => readRenderedFrame(page), WARMED).toEqual({ minutes: minutes || 0, opacity });
}

async function expectTaps(page: Page, ...expected: string[]) {
  const readTaps = async () =>
    (await nativeCalls(page, 'logEvent'))
      .filter(({ params }) => params.zLinkElementType === 'fullscreen')
      .map(({ params }) => params.zLinkText);
  await expect.poll(readTaps).toEqual(expected);
}

async function close(page: Page) {
  await button(page, 'Close radar').click();
  await expect(placeName(page)).toHaveText('London');
  await expect(page.locator('canvas')).toHaveCount(0);
}

test.describe('at the current location', () => {
  test.use({ permissions: ['geolocation'], geolocation: { latitude: 51.5, longitude: -0.12 } });

  test('the map renders the frame that the label names, and logs one tap for each gesture', async ({
    page,
  }) => {
    const requested = await serveCodedTiles(page);
    await startOnboarded(page);
    await page.goto('/');
    const card = button(page, 'Radar map showing current precipitation');
    await expect(card).toBeAttached();
    await raiseSheet(page);
    await card.scrollIntoViewIfNeeded();
    await card.click();
    await expectFrame(page, 'Radar now', 0);
    // Without a layout, the sheet beneath would forget its position.
    await expectSheetRaised(page);
    // At first the current frame and its two neighbours are loaded; the rest of the 13 follow once
    // the timeline has been dragged.
    expect([...requested].sort((a, b) => a - b)).toEqual([-10, 0, 10]);
    expect(await findViolations(page)).toEqual([]);

    const { x, y, height } = await boxOf(timeline(page));
    // The thumb moves 21 px per frame, and index 6 is now. Index 2 lies 84 px further left, which
    // is four frames or 40 minutes earlier.
    const thumbAt = (index: number): [number, number] => [x + 25 + index * 21, y + height - 23];
    await drag(page, thumbAt(6), thumbAt(2));
    await expectFrame(page, '10:30 AM, 40 min ago', -40);
    await expect.poll(() => requested.size).toBe(13);

    await button(page, 'Close radar').focus();
    await tabTo(page, timeline(page));
    // The thumb stands at index 2, so ten presses reach the last index, 12, and the eleventh
    // checks that it stays there.
    for (let presses = 0; presses < 11; presses++) await page.keyboard.press('ArrowRight');
    await expectFrame(page, '12:10 PM, in 60 min', 60);

    const puckX = async () => Math.round((await centreOf(page.getByTestId('map-puck')))[0]);
    // Dragging 100 px to the right carries the puck from the middle, 180, to about 280.
    await drag(page, [100, 200], [200, 200]);
    await expectTaps(page, 'open-fullscreen', 'map-drag');
    expect(await puckX()).toBeGreaterThan(250);
    await page.mouse.move(180, 200);
    await page.mouse.wheel(0, -200);
    await expectTaps(page, 'open-fullscreen', 'map-drag', 'map-zoom');

    await button(page, 'Back to current location').click();
    await expect.poll(puckX).toBe(180);
    await page.emulateMedia({ colorScheme: 'light' });
    await expectFrame(page, '12:10 PM, in 60 min', 60, 0.8);

    await close(page);
    await expectTaps(page, 'open-fullscreen', 'map-drag', 'map-zoom', 'exit-fullscreen');
  });
});

test.describe('the screen can still be closed', () => {
  test.beforeEach(({ page }) => startOnboarded(page, london));

  test('after a failed query', async ({ page }) => {
    await serveCodedTiles(page);
    await control(page, { failOperation: { name: 'RadarTiles' } });
    await page.goto(AT_LONDON);
    // Waits for the map first, because toBeHidden also passes while the screen has not rendered at
    // all.
    await expect(canvas(page)).toHaveAttribute('tabindex', '0', WARMED);
    await expect(timeline(page)).toBeHidden();
    await close(page);
  });

  test('after failed tiles and a failed style, whose URLs stay out of the console', async ({ page }) => {
    const logged: string[] = [];
    page.on('console', (message) => logged.push(message.text()));
    await page.route(/\/(radar|basemap)\/.*\.png|style-light/, (route) => route.fulfill({ status: 500 }));
    await page.goto(AT_LONDON);
    await expect(timeline(page)).toBeVisible(WARMED);

    // The wait is registered before the theme changes, as the response could otherwise arrive
    // unnoticed.
    await Promise.all([page.waitForResponse(/style-light/), page.emulateMedia({ colorScheme: 'light' })]);
    await timeline(page).press('ArrowLeft');
    await expect(timeline(page)).toContainText('10 min ago');
    await button(page, 'Back to map location').click();
    await close(page);
    expect(logged.filter((text) => /\.png|\.json|AJAX/.test(text))).toEqual([]);
  });

  test('without WebGL, and with invalid route parameters', async ({ page }) => {
    await removeWebGL(page);
    await page.goto(AT_LONDON);
    await expect(timeline(page)).toBeVisible(WARMED);
    await expect(page.locator('canvas')).toHaveCount(0);

    // Latitude 91 is beyond the limit of 90 and 'east' is not a number, yet the screen must render
    // and close.
    await page.goto('/radar?latitude=91&longitude=east');
    await expect(page.getByLabel('Loading radar frames')).toBeVisible();
    expect(await findViolations(page)).toEqual([]);
    await button(page, 'Back to map location').click();
    await close(page);
  });
});

test('the banner keeps clear of rounded display corners', async ({ page }) => {
  await removeWebGL(page);
  await control(page, { remoteConfig: { advertisingEnabled: true } });
  await startOnboarded(page, london);
  await page.addInitScript(() => {
    window.phoneSetup = { screenCornerRadius: 50 };
  });
  await page.goto(AT_LONDON);
  const gapBelowAd = async () => {
    // The forecast beneath has an ad of its own.
    const { y, height } = await boxOf(page.getByTestId('weather-ad-view').last());
    return page.viewportSize()!.height - y - height;
  };
  await expect
    .poll(() => nativeCalls(page, 'requestAd'))
    .toContainEqual(expect.objectContaining({ adSizes: [[320, 50]] }));
  await expect.poll(gapBelowAd).toBe(16);

  await page.evaluate(() => window.phone!.change({ advertisementSize: { width: 360, height: 50 } }));
  // A banner as wide as the viewport reaches into the corners, so the gap grows to their radius of
  // 50; 16 was enough for the one of 320 px.
  await expect.poll(gapBelowAd).toBe(50);
});
