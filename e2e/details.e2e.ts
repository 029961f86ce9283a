/*
 * Tests the alert screens and the condition details by touch and by keyboard, across midnight,
 * with oversized text and with an accessibility scan in both colour schemes. Small locator helpers
 * name the chart, the wind tile and the alert chip, and they look elements up afresh at each use,
 * so they stay valid while screens open and close. The browser clock is set before each test. The
 * expected hours and alert pages depend on it, so a test that needs another time overrides it
 * before loading the page.
 */
import { expect, type Page } from '@playwright/test';
import { findViolations } from './accessibility-scan';
import { drag } from './drag';
import { test } from './fixtures';
import { boxOf, button, centreOf, raiseSheet, tabTo, weatherSheet } from './on-screen';
import { startOnboarded } from './onboarded';
import { nativeCalls, removeWebGL } from './phone';
import { conditionMenu, conditions, expectConditionLoaded, showCondition } from './steps';
import { control, defaults, london, newOrleans } from './weather-service';

const chart = (page: Page) => page.getByRole('slider', { name: /^Hourly / });
/**
 * Recognises the tile by its unit, so it works only while speeds are shown in miles per hour.
 */
const windTile = (page: Page) => weatherSheet(page).getByRole('button', { name: /\bmph\b/ });
const alertChip = (page: Page) => page.getByRole('button', { name: '3 weather alerts' });
const expectPage = (page: Page, number: number) =>
  expect(page.getByRole('tab', { name: `Page ${number} of 3` })).toHaveAttribute('aria-selected', 'true');

/**
 * Keeps the order of the calls, so comparing the list checks which closings were reported and also
 * their sequence.
 */
const closeTaps = async (page: Page) =>
  (await nativeCalls(page, 'logEvent'))
    .filter(({ params }) => params.zEventDescription === 'close_tap')
    .map(({ params }) => params.zLinkText);

test.beforeEach(({ page }) => page.clock.setSystemTime(defaults.clock));

test('the alerts and the details can be opened, used and closed by touch', async ({ page }) => {
  // The drags below use absolute coordinates, down to 600, so the viewport has to be at least this
  // tall.
  await page.setViewportSize({ width: 412, height: 700 });
  await startOnboarded(page, newOrleans);
  await page.goto('/');
  await alertChip(page).tap();
  // Not in its middle, where the chip was: that would be the second half of a double tap.
  await page.getByRole('button', { name: /, until Wed / }).tap({ position: { x: 20, y: 20 } });
  await expectPage(page, 1);
  await drag(page, [200, 600], [200, 100]);
  await expect(page.getByText(/^Issued by /).first()).toBeInViewport();
  await drag(page, [380, 400], [60, 400]);
  await expectPage(page, 2);
  await button(page, 'Back to alerts list').tap();
  await expect(page).toHaveURL(/alert-list/);
  await page.getByRole('button', { name: /, until Tue / }).tap();
  await expectPage(page, 3);
  // More than one button can carry this name while screens are stacked, so the last in document
  // order is taken. Unlike the way back to the list, it leads straight to the forecast.
  await button(page, 'Close').last().tap();
  await expect(page).toHaveURL('/');

  // The drag starts on the chip itself and has to count as a scroll, not as a press that opens the
  // alerts.
  await drag(page, await centreOf(alertChip(page)), [200, 50]);
  await windTile(page).tap();
  await expect(chart(page)).toHaveAttribute('aria-valuetext', /^10\sAM, /);
  const { x, y, width } = await boxOf(chart(page));
  // Gives the middle of an hour's column, with the chart split into 24 equal ones. With a width of
  // 360, hour 3 lies at 360 * 3.5 / 24 = 52.5 from the left edge.
  const xOf = (hour: number) => x + (width * (hour + 0.5)) / 24;
  // Below the bars, on the arrows.
  await page.touchscreen.tap(xOf(3), y + 112);
  await expect(chart(page)).toHaveAttribute('aria-valuetext', /^3\sAM, /);
  await drag(page, [xOf(5), y + 50], [xOf(20), y + 50]);
  await expect(chart(page)).toHaveAttribute('aria-valuetext', /^8\sPM, /);
  // Starts over 2 AM but moves straight up. The page has to scroll, and the selection has to stay
  // at 8 PM, where the sideways drag left it.
  await drag(page, [xOf(2), y + 90], [xOf(2), y - 60]);
  await expect.poll(async () => (await boxOf(chart(page))).y).toBeLessThan(y - 100);
  await expect(chart(page)).toHaveAttribute('aria-valuetext', /^8\sPM, /);

  await showCondition(page, 'UV index');
  await button(page, 'Close condition details').tap();
  await expect(page).toHaveURL('/');
  // Only the two Close buttons are expected here. Returning to the alert list must not be reported
  // as a close tap.
  await expect.poll(() => closeTaps(page)).toEqual(['alert-close', 'uv-index-close']);
});

test('the alerts and the details work by keyboard, and Escape closes one layer at a time', async ({
  page,
}) => {
  const { keyboard } = page;
  // Done before the page loads, because the radar opened at the end of this test has to take focus
  // and react to Escape without WebGL.
  await removeWebGL(page);
  await startOnboarded(page, newOrleans);
  await page.goto('/');
  await expect(windTile(page)).toBeAttached();
  await tabTo(page, alertChip(page));
  await keyboard.press('Enter');
  const firstAlert = page.getByRole('button', { name: /, until Wed / });
  await tabTo(page, firstAlert);
  await keyboard.press('Enter');
  await tabTo(page, page.getByRole('tab', { name: 'Page 2 of 3' }));
  await keyboard.press('Enter');
  await expectPage(page, 2);
  await keyboard.press('Escape');
  await expect(firstAlert).toBeFocused();
  await keyboard.press('Escape');
  await expect(alertChip(page)).toBeFocused();

  await tabTo(page, windTile(page));
  await keyboard.press('Enter');
  await expect(conditionMenu(page)).toBeFocused();
  await keyboard.press('Enter');
  await tabTo(page, page.getByRole('menuitem', { name: 'Wind' }));
  // Moves from Wind to the next menu item, which the chart name below shows to be humidity.
  await keyboard.press('ArrowDown');
  await keyboard.press('Enter');
  await expect(conditionMenu(page)).toBeFocused();
  await tabTo(page, page.getByRole('slider', { name: 'Hourly Relative humidity chart' }));
  await keyboard.press('ArrowRight');
  await expect(chart(page)).toHaveAttribute('aria-valuetext', /^11\sAM, Relative humidity, \d+%$/);

  const metricMenu = page.getByRole('button', { name: /^Choose humidity metric/ });
  await keyboard.press('Shift+Tab');
  await keyboard.press('Enter');
  await expect(page.getByRole('menu')).toBeVisible();
  await keyboard.press('Escape');
  await expect(metricMenu).toBeFocused();
  // The previous Escape closed only the metric menu. This one closes the details and gives focus
  // back to the tile that opened them.
  await keyboard.press('Escape');
  await expect(windTile(page)).toBeFocused();
  // Closing the details with Escape is reported like a press of the button, while the Escapes that
  // closed the alert, the list and the menu add nothing.
  expect(await closeTaps(page)).toEqual(['humidity-close']);

  const radar = button(page, 'Radar map showing current precipitation');
  await tabTo(page, radar);
  await keyboard.press('Enter');
  await expect(button(page, 'Close radar')).toBeFocused();
  await keyboard.press('Escape');
  await expect(radar).toBeFocused();
});

test('opening the details after midnight keeps the forecast cards, and each day keeps its own hours', async ({
  page,
}) => {
  async function setClocks(clock: string) {
    // Service and browser have to agree on the time. London is an hour ahead of UTC in April, so
    // 22:57 UTC is 23:57 there, and 23:01 UTC is one minute past midnight.
    await control(page, { clock });
    await page.clock.setSystemTime(clock);
  }
  async function readHoursOf(weekday: string) {
    const tiles = weatherSheet(page).getByRole('img', { name: / degrees at / });
    // The locator matches the tiles of the hourly strip and those of an expanded day, so the count
    // is taken while no row is open. With 24 tiles before the click, the slice below returns
    // labels 24 to 29, the first six of the opened day. This relies on the day's tiles following
    // the strip in the document.
    const today = await tiles.count();
    const row = weatherSheet(page)
      .getByRole('button', { name: new RegExp(`^${weekday}, `) })
      .first();
    await row.click();
    // Reading the labels does not wait, so the new tiles have to be there first.
    await expect(tiles).not.toHaveCount(today);
    const labels = await tiles.evaluateAll((all) => all.map((tile) => tile.ariaLabel));
    await row.click();
    await expect(tiles).toHaveCount(today);
    return labels.slice(today, today + 6);
  }
  await setClocks('2026-04-14T22:57:00Z');
  await startOnboarded(page, london);
  await page.goto('/');
  await expect(windTile(page)).toBeAttached();
  await raiseSheet(page);
  const friday = await readHoursOf('Fri');

  await setClocks('2026-04-14T23:01:00Z');
  // There is no reload after the clock change, so the details open over a forecast that was loaded
  // the day before.
  await windTile(page).click();
  await expect(chart(page)).toHaveAttribute('aria-valuetext', /^12\sAM, /);
  for (const condition of ['Air quality', 'Pollen', 'Moon']) {
    await showCondition(page, condition);
    await expectConditionLoaded(page);
  }
  await button(page, 'Close condition details').click();

  for (const card of [/^Air quality, /, /^Pollen/, /\bmph\b/, /^Moon, /])
    await expect(weatherSheet(page).getByRole('button', { name: card }).first()).toBeAttached();
  // The date has moved on by one day. Hours assigned by their distance from today would now show
  // up under the wrong weekday.
  expect(await readHoursOf('Fri')).toEqual(friday);
});

test('long content scrolls to its end in a sheet that fits its content', async ({ page }) => {
  await page.setViewportSize({ width: 740, height: 360 });
  await page.addInitScript(() => {
    window.phoneSetup = { fontScale: 2 };
  });
  await startOnboarded(page, london);
  await page.goto(`/alert-list?woeid=${newOrleans}`);
  const last = page.getByRole('button', { name: /, until Tue / });
  await expect(last).toBeVisible();
  // The wheel scrolls whatever lies under the pointer, so the pointer has to rest on the sheet.
  await page.mouse.move(370, 250);
  // Repeated, because the content can still grow after a first scroll: the header is measured, and the fonts load.
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(last).toBeInViewport({ ratio: 1, timeout: 1000 });
  }).toPass();
  // The list was opened directly by its URL, with no forecast behind it in the history, yet
  // closing has to lead there.
  await button(page, 'Close').click();
  await expect(page).toHaveURL('/');
});

for (const colorScheme of ['dark', 'light'] as const)
  test(`the accessibility scan finds nothing in the ${colorScheme} theme`, async ({ page }) => {
    test.slow();
    await page.emulateMedia({ colorScheme });
    await startOnboarded(page, london);
    await page.goto(`/alert-list?woeid=${newOrleans}`);
    const firstAlert = page.getByRole('button', { name: /, until Wed / });
    await expect(firstAlert).toBeVisible();
    // Soft assertions let the test go on after a violation, so one run reports the findings of the
    // later screens too.
    expect.soft(await findViolations(page), 'alert list').toEqual([]);
    await firstAlert.click();
    await expectPage(page, 1);
    expect.soft(await findViolations(page), 'alert').toEqual([]);

    await page.goto('/condition-details');
    for (const condition of conditions) {
      await showCondition(page, condition);
      await expectConditionLoaded(page);
      expect.soft(await findViolations(page), condition).toEqual([]);
    }
    await conditionMenu(page).click();
    // Hovering brings the highlighted state of a menu item into the scan as well.
    await page.getByRole('menuitem', { name: 'Moon' }).hover();
    expect.soft(await findViolations(page), 'menu').toEqual([]);
  });
