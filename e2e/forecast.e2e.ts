/*
 * Drives the forecast with touch, mouse, wheel and keyboard, and checks the page shown, the
 * resting place of the sheet and the work done behind them, such as requests, renders and memory.
 * Most tests go through openForecast, so clock, init scripts, viewport and location have to be set
 * before it if the first load is to see them. The sheet has two detents: REST_TOP, computed for
 * the default window, and the raised top, which is measured at run time. Positions are checked
 * after a gesture has ended, and counters are read once settle has returned, so that late work is
 * included.
 */
import { expect, type Page } from '@playwright/test';
import { drag, type Point } from './drag';
import { test } from './fixtures';
import {
  boxOf,
  button,
  centreOf,
  expectSheetAt,
  expectSheetRaised,
  measureRaisedTop,
  placeName,
  raiseSheet,
  weatherSheet,
} from './on-screen';
import { startOnboarded } from './onboarded';
import { backgroundAndResume, nativeCalls } from './phone';
import { settle, watchPage } from './watch-page';
import { control, holdRequests, london, newYork, seattle, tokyo } from './weather-service';

/**
 * The places become pages in the order given. Without any, the page has to come from the current
 * location, so geolocation must be granted beforehand. It returns once the conditions are visible,
 * which may be before the lower cards have loaded.
 */
async function openForecast(page: Page, ...woeids: number[]) {
  await startOnboarded(page, ...woeids);
  await page.goto('/');
  await expect(page.getByText('VudaDude').filter({ visible: true })).toBeVisible();
}

/** A touch that the system cancels, as for an incoming call. */
const dragAndCancel = (page: Page, from: Point, to: Point) => drag(page, from, to, undefined, 'touchCancel');

const dots = (page: Page) => page.getByRole('tab', { name: /^Page/ });

/** The sheet's resting position, overlapping the photo's lower edge. */
const REST_TOP = Math.round((412 * 4) / 3 - 50);

/**
 * Reads the log that the service keeps, so requests from the start of the page are included.
 * Callers mostly compare a count taken before with one taken after.
 */
async function countRequests(page: Page, operationName: string) {
  const response = await page.request.get('/control/requests');
  const requests = (await response.json()) as { operationName: string }[];
  return requests.filter((request) => request.operationName === operationName).length;
}

test('a swipe turns the page, on the photo and on the sheet alike', async ({ page }) => {
  await openForecast(page, newYork, london, tokyo);
  await expect(placeName(page)).toHaveText('New York');

  // A swipe of 100 pixels is too short and springs back, while the 320 pixels of the next one turn
  // the page.
  await drag(page, [350, 300], [250, 300]);
  await expect(placeName(page)).toHaveText('New York');
  await drag(page, [380, 300], [60, 300]);
  await expect(placeName(page)).toHaveText('London');
  // At rest the top of the sheet is at 412 * 4 / 3 - 50, rounded to 499, so a touch at 530 begins
  // on the sheet and one at 300 on the photo.
  await drag(page, [380, 530], [60, 530]);
  await expect(placeName(page)).toHaveText('Tokyo');
  // Tokyo is the last page, so the swipe has nowhere to go and must not wrap around to the first.
  await drag(page, [380, 300], [60, 300]);
  await expect(placeName(page)).toHaveText('Tokyo');
  await dragAndCancel(page, [60, 300], [380, 300]);
  await expect(placeName(page)).toHaveText('Tokyo');

  const viewedCities = async () =>
    (await nativeCalls(page, 'logEvent'))
      .filter(({ name }) => name === 'screen_view')
      .map(({ params }) => params.zCity);
  // The exact list also shows that the short swipe, the one past the end and the cancelled one
  // logged no further view.
  await expect.poll(viewedCities).toEqual(['New York', 'London', 'Tokyo']);
});

test('a mouse drag acts like a touch and triggers no press', async ({ page }) => {
  await openForecast(page, seattle, london);
  const alert = page.getByText(/ until /).filter({ visible: true });
  const raised = await measureRaisedTop(page);
  async function dragAlert(x: number, y: number) {
    // The centre is looked up for each drag, because the alert moves along with the sheet.
    const [startX, startY] = await centreOf(alert);
    await page.mouse.move(startX, startY);
    await page.mouse.down();
    await page.mouse.move(startX + x, startY + y, { steps: 20 });
    // The mouse rests before it is released, so that the drag does not end as a flick.
    await page.waitForTimeout(100);
    await page.mouse.up();
  }
  await dragAlert(0, -300);
  await expectSheetAt(page, raised);
  await dragAlert(0, 300);
  await expectSheetAt(page, REST_TOP);
  await dragAlert(-250, 0);
  await expect(placeName(page)).toHaveText('London');
  await dots(page).first().press('Enter');
  await expect(placeName(page)).toHaveText('Seattle');
  // A press on the alert at the end of a drag would have led to another address.
  await expect(page).toHaveURL('/');
});

test('a mouse drag on the photo turns the page', async ({ page }) => {
  await openForecast(page, newYork, london);
  // A browser can start its own drag and drop on an image, which takes the mouse moves away from
  // the page. The test therefore waits until there is an image to grab.
  await expect(page.getByTestId('cover-photo-image').locator('img').first()).toBeVisible();
  await page.mouse.move(380, 250);
  await page.mouse.down();
  await page.mouse.move(60, 250, { steps: 20 });
  await page.mouse.up();
  await expect(placeName(page)).toHaveText('London');
});

test('interrupting a page turn and dragging it back restores the header of the visible page', async ({
  page,
}) => {
  // The test needs a page turn that is still moving, which reduced motion could leave out.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.clock.install();
  await openForecast(page, london, tokyo);
  // Pauses the animation at its first frame until the mouse has grabbed the pager.
  await page.clock.pauseAt(Date.now() + 60_000);
  await dots(page).last().press('Enter');
  // The header names the new page as soon as the turn begins, although the pager still stands at
  // its first frame. That is the state which the drag has to undo.
  await expect(placeName(page)).toHaveText('Tokyo');
  await page.mouse.move(100, 250);
  await page.mouse.down();
  await page.mouse.move(200, 250, { steps: 10 });
  // Time runs again before the release, so that the pager can animate back to London once the
  // mouse lets go.
  await page.clock.resume();
  await page.mouse.up();
  await expect(placeName(page)).toHaveText('London');
});

test('the raised sheet clears a header whose place name loads late', async ({ context, page }) => {
  await page.addInitScript(() => void (window.phoneSetup = { fontScale: 2 }));
  await context.setGeolocation({ latitude: 51.5, longitude: -0.12 });
  await context.grantPermissions(['geolocation']);
  // Half a second of delay per response lets the header appear before its name, which has to be
  // fetched because no place is stored.
  await control(page, { latencyMs: 500 });
  await openForecast(page);
  await expect(page.getByTestId('header-subtitle')).toContainText('Local time');
  await raiseSheet(page);
});

test('the page does not scroll while a sheet slides in', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.addInitScript(watchPage);
  await openForecast(page, london);
  // By then the screens are preloaded, and a sheet takes the focus while it still lies below the window.
  await settle(page);
  // Scroll events of inner elements do not bubble, so this listener hears the document itself. The
  // mark stays on the body, so a scroll that is undone a moment later is caught too.
  await page.evaluate(() =>
    document.addEventListener('scroll', () => document.body.setAttribute('data-scrolled', '')),
  );
  await button(page, 'Settings').click();
  // Waits until the button has stopped moving.
  await button(page, 'Send feedback').click({ trial: true });
  await expect(page.locator('[data-scrolled]')).toHaveCount(0);
});

test('two columns hold every card, each in its column', async ({ page }) => {
  await page.setViewportSize({ width: 1000, height: 800 });
  await openForecast(page, london);
  const sheet = weatherSheet(page);
  const columns = {
    left: [/^Coming up$/i, /^Powered by/],
    right: [/AQI/, /^Pollen$/, /Dew point/, /^Moonrise$/],
  };
  for (const [column, titles] of Object.entries(columns)) {
    for (const title of titles) {
      // The left edge of a title tells its column: in a window 1000 wide, an x below 560 counts as
      // left.
      const { x } = await boxOf(sheet.getByText(title).first());
      expect(x < 560 ? 'left' : 'right', `${title}`).toBe(column);
    }
  }
  await expect(sheet).toHaveAccessibleDescription(/^Scroll to view/);
});

test('the sheet follows touch, wheel and keyboard, and snaps to two detents', async ({ page }) => {
  await openForecast(page, newYork);
  const raised = await measureRaisedTop(page);
  // Measuring the raised top must leave the sheet lowered, as the drags below start from there.
  await expectSheetAt(page, REST_TOP);

  await drag(page, [200, 700], [200, 400]);
  await expectSheetAt(page, raised);
  await drag(page, [200, 200], [200, 500]);
  await expectSheetAt(page, REST_TOP);
  // At rest the sheet begins at 499, so this touch at 420 starts on the photo and still raises the
  // sheet. The first drag started on the sheet itself.
  await drag(page, [200, 420], [200, 120]);
  await expectSheetAt(page, raised);

  // With the sheet lowered, 600 lies on it and 200 on the photo above. The wheel has to work from
  // both.
  for (const y of [600, 200]) {
    await page.mouse.move(200, y);
    await page.mouse.wheel(0, -100);
    await expectSheetAt(page, REST_TOP);
    await page.mouse.wheel(0, 100);
    await expectSheetAt(page, raised);
  }
  await page.mouse.wheel(0, -100);
  await expectSheetAt(page, REST_TOP);
  // Focus within the header leaves the sheet alone. It rises when the Tab below moves the focus
  // on.
  await page.getByRole('button', { name: 'Share' }).focus();
  await expectSheetAt(page, REST_TOP);
  await page.keyboard.press('Tab');
  await expectSheetAt(page, raised);
});

test('the sheet keeps to its detent whenever the header or the privacy notice changes height', async ({
  page,
}) => {
  await page.addInitScript(() => void (window.phoneSetup = { privacyNotice: 'Our policy has changed.' }));
  await openForecast(page, newYork);
  await expect(page.getByText('Powered by')).toBeAttached();
  const header = page.getByTestId('header-content');
  // The notice pushes the resting place down by its own height: with a notice 60 high, the sheet
  // rests at 499 + 60 = 559.
  const lowered = REST_TOP + (await boxOf(page.getByRole('region', { name: 'Privacy notice' }))).height;

  /** Adds a line to the header, as a late subtitle does, and turns the wheel so many frames later. */
  const growHeader = (frames: number, deltaY = 0) =>
    header.evaluate(
      async (element, options) => {
        const waitFrames = async (count: number) => {
          for (let frame = 0; frame < count; frame++) await new Promise(requestAnimationFrame);
        };
        // Pending animation frames of an earlier move would shift the timing.
        await waitFrames(10);
        // The current height is the base, so the header keeps growing from one call to the next
        // and a step has to start from a fresh position.
        element.style.height = `${element.clientHeight + 15}px`;
        await waitFrames(options.frames);
        // The event is dispatched inside the page, since a call from the test would arrive some
        // unknown number of frames later. With the default deltaY of 0 it asks for no movement.
        const wheel = new WheelEvent('wheel', { deltaY: options.deltaY, bubbles: true });
        document.querySelector('[data-testid=weather-sheet]')!.dispatchEvent(wheel);
      },
      { frames, deltaY },
    );

  await test.step('during a drag, it stays under the finger', () =>
    drag(page, [200, 700], [200, 600], async () => {
      // This callback runs while the finger is still down, so any change of position comes from
      // the header alone.
      const held = await boxOf(weatherSheet(page));
      await growHeader(10);
      expect((await boxOf(weatherSheet(page))).y).toBe(held.y);
    }));
  await expectSheetAt(page, lowered);

  await test.step('after a drag all the way up, it stays raised', async () => {
    await drag(page, [200, 750], [200, 200]);
    await growHeader(10);
    await expectSheetRaised(page);
  });

  // The new height takes a few frames to reach the sheet. The wheel is turned in each of them.
  for (const frames of [0, 1, 2, 3]) {
    await test.step(`raised ${frames} frames after the change`, async () => {
      await page.mouse.move(200, 700);
      await page.mouse.wheel(0, -100);
      // The sheet has to be back at its lower detent before the header grows, or the wheel would
      // have nothing to raise.
      await expectSheetAt(page, lowered);
      await growHeader(frames, 100);
      await expectSheetRaised(page);
    });
  }

  await test.step('while the notice collapses, it keeps its distance from the header in every frame', async () => {
    const gaps = await button(page, 'OK').evaluate(async (dismiss: HTMLElement) => {
      const boxOfId = (id: string) => document.querySelector(`[data-testid=${id}]`)!.getBoundingClientRect();
      const seen = new Set<number>();
      dismiss.click();
      // Watches until the notice has no height left, and for at least ten frames, so that a sheet
      // that follows a little late is seen as well.
      for (let frame = 0; frame < 10 || boxOfId('privacy-banner').height > 0; frame++) {
        // The timeout runs after the other callbacks of the frame, so the boxes are read when both
        // elements have been moved, not between the two.
        await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
        seen.add(Math.round(boxOfId('weather-sheet').top - boxOfId('header-gradient-scrim').bottom));
      }
      return [...seen];
    });
    // The set holds distinct distances rounded to whole pixels. Gaps of 12.2 and 11.8 both count
    // as 12, while a sheet lagging by a few pixels adds a second value.
    expect(gaps).toHaveLength(1);
    await expectSheetRaised(page);
  });
});

test('the lower cards of a page mount on its first visit and stay mounted', async ({ page }) => {
  await openForecast(page, newYork, london);
  // Hidden pages keep their text in the DOM.
  const [first, last] = [page.getByText('Coming up'), page.getByText('Powered by')];
  await expect(last).toHaveCount(1);
  // Both pages already have their upper part, so the counts of one around this line show that just
  // the lower cards wait for a visit.
  await expect(page.getByText('Today', { exact: true })).toHaveCount(2);
  await expect(first).toHaveCount(1);

  await drag(page, [380, 300], [60, 300]);
  await expect(last).toHaveCount(2);
  await drag(page, [60, 300], [380, 300]);
  await expect(placeName(page)).toHaveText('New York');
  // Still two after going back: the cards of London were not unmounted when its page was left.
  await expect(first).toHaveCount(2);
});

test('pull to refresh triggers only past its threshold, and ends even when the request fails', async ({
  page,
}) => {
  await openForecast(page, newYork);
  // The requests for the lower cards are the last of a start.
  await expect.poll(() => countRequests(page, 'GetMoon')).toBeGreaterThan(0);
  const before = await countRequests(page, 'GetCurrentConditions');

  // Sixty pixels stay below the threshold. The next pull goes 120 pixels, far enough to refresh,
  // but is cancelled instead of released.
  await drag(page, [200, 200], [200, 260]);
  await dragAndCancel(page, [200, 200], [200, 320]);
  await expectSheetAt(page, REST_TOP);
  expect(await countRequests(page, 'GetCurrentConditions')).toBe(before);

  async function pull(from: Point, to: Point) {
    // Holding the response keeps the refresh going for as long as the test needs to see the sheet
    // 20 pixels lower, at 519. The hold has to be in place before the drag sends the request.
    const release = await holdRequests(page, 'GetCurrentConditions');
    await drag(page, from, to);
    await expectSheetAt(page, REST_TOP + 20);
    release();
    await expectSheetAt(page, REST_TOP);
  }
  await pull([200, 200], [200, 320]);
  expect(await countRequests(page, 'GetCurrentConditions')).toBe(before + 1);

  await control(page, { status: 500 });
  // The service now answers with an error, and the sheet still has to return to rest. This pull
  // starts at 600, on the sheet rather than on the photo.
  await pull([200, 600], [200, 800]);
});

test('a resize keeps the page, and swiping still works', async ({ page }) => {
  await openForecast(page, newYork, london, tokyo);
  await drag(page, [380, 300], [60, 300]);
  await expect(placeName(page)).toHaveText('London');

  await page.setViewportSize({ width: 870, height: 412 });
  await expect(page.getByTestId('forecast-layout-twoColumn').filter({ visible: true })).toHaveCount(1);
  await expect(placeName(page)).toHaveText('London');
  await drag(page, [800, 150], [100, 150]);
  await expect(placeName(page)).toHaveText('Tokyo');
});

test('granting location later adds the first page without changing the visible one', async ({
  page,
  context,
}) => {
  await openForecast(page, newYork, london);
  await drag(page, [380, 300], [60, 300]);
  await expect(placeName(page)).toHaveText('London');

  await context.setGeolocation({ latitude: 35.685, longitude: 139.751 });
  await context.grantPermissions(['geolocation']);
  await backgroundAndResume(page);

  await expect(dots(page)).toHaveCount(3);
  await expect(placeName(page)).toHaveText('London');
  // London was the second of two pages and is now the third of three. The selection has to move
  // with the place, not stay at its index.
  await expect(dots(page).last()).toHaveAttribute('aria-selected', 'true');
  await dots(page).first().click();
  await expect(placeName(page)).toHaveText('Tokyo');
});

test('the current location keeps its page while its fixes drift, and changes it as a whole after a move', async ({
  page,
  context,
}) => {
  await page.addInitScript(() => void (window.phoneSetup = { widgets: {} }));
  await context.setGeolocation({ latitude: 51.5, longitude: -0.12 });
  await context.grantPermissions(['geolocation']);
  await openForecast(page);
  await expect(weatherSheet(page).getByText('Moonrise')).toBeAttached();
  // The name above a complete page, now and after each change of the document.
  const seen = await page.evaluateHandle(() => {
    const names = new Set<string>();
    const readPage = () => {
      const sheet = document.querySelector('[data-testid=weather-sheet]')?.textContent;
      const name = document.querySelector(
        '[data-testid=header-content] [role=heading], [data-testid=header-content] h1',
      );
      // A name counts only while the sheet below it holds the moon card. An empty name or a sheet
      // still loading is recorded as incomplete.
      names.add((sheet?.includes('Moonrise') && name?.textContent) || 'incomplete');
    };
    readPage();
    // The observer reports after a batch of changes, so it records what each update leaves behind
    // rather than the steps within it.
    new MutationObserver(readPage).observe(document.body, {
      childList: true,
      subtree: true,
      characterData: true,
    });
    return names;
  });
  // Waits until the app has written the new coordinates. Without that, a check could pass because
  // the fix had not been handled yet.
  async function returnAt(latitude: number, longitude: number) {
    await context.setGeolocation({ latitude, longitude });
    await backgroundAndResume(page);
    await expect
      .poll(async () => (await nativeCalls(page, 'writeLastKnownCoords')).at(-1))
      .toMatchObject([latitude, longitude, expect.any(Number)]);
  }

  await returnAt(51.5005, -0.12);
  // A drift of 0.0015 degrees, less than 200 metres, is handled without a connection, so the page
  // has to keep what it already shows.
  await context.setOffline(true);
  await returnAt(51.499, -0.12);
  await context.setOffline(false);
  await returnAt(35.685, 139.751);
  await expect(placeName(page)).toHaveText('Tokyo');
  // The set keeps the order of first appearance. The lack of an incomplete entry proves that
  // London stayed whole until Tokyo replaced it.
  expect(await seen.evaluate((names) => [...names])).toEqual(['London', 'Tokyo']);
  // One request for London and one for Tokyo, so the drifts in between did not load the page
  // again.
  expect(await countRequests(page, 'GetMoon')).toBe(2);
});

test('a drag causes no render', async ({ page }) => {
  test.slow();
  /** The minute may change meanwhile, which re-renders the local time. */
  const clockTick = 1;
  await page.addInitScript(watchPage);
  await openForecast(page, newYork, london);
  const raised = await measureRaisedTop(page);
  await settle(page);
  await dots(page).last().click();
  await expect(placeName(page)).toHaveText('London');

  async function raiseAndLower() {
    await drag(page, [200, 530], [200, 230]);
    await expectSheetAt(page, raised);
    await drag(page, [200, 200], [200, 500]);
    await expectSheetAt(page, REST_TOP);
  }
  // A first round goes uncounted, so that work done just once on the first raise does not blur the
  // measurement.
  await raiseAndLower();
  const before = await settle(page);
  await raiseAndLower();
  const afterDrags = await settle(page);
  // The radar card has entered and left the viewport.
  expect(afterDrags - before).toBeLessThanOrEqual(2 + clockTick);

  await drag(page, [60, 300], [380, 300]);
  await expect(placeName(page)).toHaveText('New York');
  // Up to six renders are accepted for the page turn, plus one for the minute, which makes seven.
  expect((await settle(page)) - afterDrags).toBeLessThanOrEqual(6 + clockTick);
});

test('fifty page turns retain no more memory than five', async ({ page }) => {
  test.slow();
  await page.addInitScript(watchPage);
  await openForecast(page, newYork, london, tokyo);
  // The DevTools protocol gives access to heap figures and is available in Chromium browsers only.
  const cdp = await page.context().newCDPSession(page);
  await cdp.send('Performance.enable');
  async function turn(times: number) {
    for (let turns = 0; turns < times; turns++) {
      // Goes through the second, third, second and first page. Both 8 and 48 are multiples of
      // four, so each measurement is taken on the first page.
      const dot = dots(page).nth([1, 2, 1, 0][turns % 4]!);
      await dot.click();
      await expect(dot).toHaveAttribute('aria-selected', 'true');
    }
    await settle(page);
    // Garbage is collected before the reading, so that the figures show what is still referenced
    // and not what merely awaits collection.
    await cdp.send('HeapProfiler.collectGarbage');
    const { metrics } = await cdp.send('Performance.getMetrics');
    const read = (name: string) => metrics.find((metric) => metric.name === name)!.value;
    return { nodes: read('Nodes'), listeners: read('JSEventListeners'), bytes: read('JSHeapUsedSize') };
  }
  // The lower cards mount only once the pager has settled on a page.
  for (const index of [1, 2, 0]) {
    // Visiting the pages beforehand mounts their lower cards, which would otherwise count as
    // growth.
    await dots(page).nth(index).click();
    await settle(page);
  }
  const before = await turn(8);
  const after = await turn(48);
  // Nodes and listeners may grow by less than 2 percent: from 5000 nodes, 5100 is already too
  // many. The heap gets 10 percent, as its size varies more.
  expect(after.nodes).toBeLessThan(before.nodes * 1.02);
  expect(after.listeners).toBeLessThan(before.listeners * 1.02);
  expect(after.bytes).toBeLessThan(before.bytes * 1.1);
});
