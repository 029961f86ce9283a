/*
 * Exercises the share preview, from its photo and colour options to the link it sends, and the
 * share button of an alert. The browser's share dialog is replaced by promises that the tests
 * settle by hand, so a dismissed, failed or completed share can be played through. Tests press
 * Share, read the links collected in the page and compare them with what is displayed or logged.
 * The collected dialogs start empty on each page load, so links have to be read before the next
 * navigation.
 */
import { expect, type Page } from '@playwright/test';
import { findViolations } from './accessibility-scan';
import { drag } from './drag';
import { test } from './fixtures';
import { button } from './on-screen';
import { startOnboarded } from './onboarded';
import { backgroundAndResume, nativeCalls } from './phone';
import { settle, watchPage } from './watch-page';
import { control, defaults, london, seattle } from './weather-service';

/**
 * Place IDs for missing data: 1592 gets no Share button, 1574 runs out of photos after one press
 * of 'New image', and 1581 has no photo to choose.
 */
const withoutLink = 1592;
const withOnePhoto = 1574;
const withoutPhoto = 1581;

/** A call of the browser's share dialog, which stays open until the test closes it. */
type Dialog = { url: string; title: string; finish: () => void; fail: (error: Error) => void };

declare global {
  interface Window {
    shareDialogs: Dialog[];
  }
}

test.beforeEach(async ({ page }) => {
  // Runs on each page load, so after a navigation the clock starts from the same time again.
  await page.addInitScript((clock) => {
    // Shifted, not stopped: animations need time to pass.
    const [realNow, offset] = [Date.now, Date.parse(clock) - Date.now()];
    Date.now = () => realNow() + offset;
    window.shareDialogs = [];
    // Keeps the resolve and reject functions of the promise, so the share stays pending until
    // closeDialog settles it.
    navigator.share = (data) =>
      new Promise((finish, fail) => window.shareDialogs.push({ ...(data as Dialog), finish, fail }));
  }, defaults.clock);
});

const carousel = (page: Page) => page.getByRole('slider', { name: 'Forecast card' });
const shareButton = (page: Page) => page.getByTestId('share-forecast-button');

/**
 * Takes plain strings out of the page, because the dialogs also hold functions, which cannot be
 * passed to the test.
 */
const sharedLinks = async (page: Page) =>
  (await page.evaluate(() => window.shareDialogs.map(({ url }) => url))).map(
    (url) => new URL(url).searchParams,
  );
const sharedTokens = async (page: Page) => (await sharedLinks(page)).map((link) => link.get('share_photo'));

const closeDialog = (page: Page, errorName?: string) =>
  page.evaluate((name) => {
    // Settles the latest dialog, so one must have been opened. AbortError ends up in the log as
    // dismissed, NotAllowedError as failed, and no name as completed.
    const dialog = window.shareDialogs.at(-1)!;
    if (name) dialog.fail(new DOMException('', name));
    else dialog.finish();
  }, errorName);

const loggedEvents = async (page: Page) => (await nativeCalls(page, 'logEvent')).map(({ params }) => params);
/**
 * Events without a link text become an empty array, which flatMap drops.
 */
const loggedTaps = async (page: Page) =>
  (await loggedEvents(page)).flatMap(({ zLinkText }) => zLinkText ?? []);

const takeScreenshot = (page: Page) => page.evaluate(() => window.phone!.takeScreenshot());

async function expectCentred(page: Page, card: string) {
  // Equal margins beside a card 245 px wide: a viewport of 405 px would give 80. The comparison
  // allows a difference below 0.05.
  const left = (page.viewportSize()!.width - 245) / 2;
  await expect
    .poll(async () => (await page.getByTestId(`share-card-${card}`).boundingBox())?.x)
    .toBeCloseTo(left, 1);
}

async function openPreview(page: Page, woeid: number) {
  await startOnboarded(page, woeid);
  await page.goto(`/share?woeid=${woeid}`);
  await expect(shareButton(page)).toBeEnabled();
}

test('shares the visible photo once per press, and closes only after a completed share', async ({ page }) => {
  await openPreview(page, london);
  await expect(carousel(page)).toHaveAttribute(
    'aria-valuetext',
    /^Today’s forecast\. London, \d+°\. 5\sPM, /,
  );
  expect(await findViolations(page)).toEqual([]);

  // If the double click opened two dialogs, the second token would repeat the first and fail the
  // comparison below.
  await shareButton(page).dblclick();
  // A dismissed share leaves the preview open, as does the failed one further down; the steps
  // after them depend on it.
  await closeDialog(page, 'AbortError');
  await button(page, 'New image').click();
  await shareButton(page).click();
  await closeDialog(page, 'NotAllowedError');
  await page.getByRole('radio', { name: 'Color' }).click();
  await expect(button(page, 'New image')).toHaveCount(0);
  await shareButton(page).click();
  await closeDialog(page);
  await expect(carousel(page)).toHaveCount(0);

  const [first, second, third] = await sharedTokens(page);
  // The last part identifies the photo; with a plain colour it is 'none'.
  const onPhoto = /^2\.today\.imperial\.1776179400\.[0-9a-f]{16}$/;
  expect([first, second]).toEqual([expect.stringMatching(onPhoto), expect.stringMatching(onPhoto)]);
  expect(second).not.toBe(first);
  expect(third).toBe('2.today.imperial.1776179400.none');
  await expect
    .poll(() => loggedTaps(page))
    .toEqual([
      'today|image',
      'unknown; dismissed',
      'new-image',
      'today|image',
      'unknown; failed',
      'color',
      'today|color',
      'unknown; completed',
    ]);
  // The Set keeps the order of first appearance, so three shares leave three IDs in the order of
  // their links. An ID that changed between a press and its outcome would add another.
  const loggedIds = (await loggedEvents(page)).flatMap(({ zShareId }) => zShareId ?? []);
  expect([...new Set(loggedIds)]).toEqual((await sharedLinks(page)).map((link) => link.get('share_id')));
});

test('the link names the displayed photo, before and after "New image"', async ({ page }) => {
  const responses: Promise<string>[] = [];
  // Attached before the preview opens, so that the response with the first photo is caught too.
  page.on('response', (response) => {
    if (response.request().postData()?.includes('GetLocationPhoto')) responses.push(response.text());
  });
  await openPreview(page, london);
  const image = page.getByTestId('share-card-today').locator('img[src*="/photos/"]').last();

  async function shareDisplayedPhoto() {
    await shareButton(page).click();
    const url = (await image.getAttribute('src'))!;
    await closeDialog(page, 'AbortError');
    const photoId = (await sharedTokens(page)).at(-1)!.split('.').at(-1);
    // Ties the picture to the link: the response that contains the displayed URL must also contain
    // the ID from the token.
    const response = (await Promise.all(responses)).find((body) => body.includes(url));
    expect(response).toContain(`"id":"${photoId}"`);
    return url;
  }
  const first = await shareDisplayedPhoto();
  await button(page, 'New image').click();
  expect(await shareDisplayedPhoto()).not.toBe(first);
});

test.describe('with motion', () => {
  test.use({ contextOptions: { reducedMotion: 'no-preference' } });

  test('opens from the cache, and animates the cards without re-rendering', async ({ page }) => {
    await page.addInitScript(watchPage);
    await startOnboarded(page, london);
    await page.goto('/');
    await expect(page.getByText(/\d°/).first()).toBeVisible();
    await settle(page);
    const countQueries = async () => (await (await page.request.get('/control/requests')).json()).length;
    // Counted after the forecast has settled, so an equal count later means that the preview
    // needed no query of its own.
    const queries = await countQueries();
    await button(page, 'Share').click();
    await expectCentred(page, 'today');
    const atRest = await settle(page);
    expect(await countQueries()).toBe(queries);

    const y = (await carousel(page).boundingBox())!.y + 100;
    await drag(page, [320, y], [120, y], async () => {
      expect(await page.evaluate(() => window.seen.renders)).toBe(atRest);
    });
    await expectCentred(page, '5day');
    await expect(carousel(page)).toHaveAttribute('aria-valuetext', /^Five day forecast\. London\. Today, /);

    /** Clicks a control, and counts the commits between the first and the last frame on which a card changes. */
    const commitsWhileMoving = (selector: string) =>
      page.evaluate(async (control) => {
        const card = document.querySelector('[data-testid=share-card-face-0] > *')!;
        const commits: number[] = [];
        document.querySelector<HTMLElement>(control)!.click();
        let [left, stillFrames] = [card.getBoundingClientRect().left, 0];
        // Goes on until the card has moved and then stood still for 10 frames. The first movement
        // may come some frames after the click, so stillness alone must not end the loop. A card
        // that does not move keeps it running until the test times out.
        while (commits.length === 0 || stillFrames < 10) {
          await new Promise(requestAnimationFrame);
          const previous = left;
          left = card.getBoundingClientRect().left;
          stillFrames = left === previous ? stillFrames + 1 : 0;
          // Records the render count on frames with movement. Counts of 7, 7, 7, 8 lose the last
          // one and leave one distinct value, so the result is 0; 7, 8, 8, 9 would give 1.
          if (left !== previous) commits.push(window.seen.renders);
        }
        // The end of the animation does commit.
        return new Set(commits.slice(0, -1)).size - 1;
      }, selector);
    await settle(page);
    // The drag left the five day card in the middle, so choosing the first tab does start a slide.
    expect(await commitsWhileMoving('[data-testid=share-card-tab-0]'), 'while the cards slide').toBe(0);
    await settle(page);
    expect(await commitsWhileMoving('[role=radio][aria-label=Color]'), 'while the background changes').toBe(
      0,
    );
  });

  test('mouse and keyboard page the cards, and Share during the animation sends the selected card', async ({
    page,
  }) => {
    await openPreview(page, london);
    await carousel(page).hover({ position: { x: 320, y: 100 } });
    await page.mouse.down();
    // The mouse moves in page coordinates, whereas hover took a position within the carousel. The
    // 12 steps produce the moves in between that make up a drag.
    await page.mouse.move(100, (await carousel(page).boundingBox())!.y + 100, { steps: 12 });
    await page.mouse.up();
    await expectCentred(page, '5day');
    await carousel(page).press('ArrowLeft');
    await expectCentred(page, 'today');

    // Both clicks run in the page, one frame apart, so that Share is pressed while the cards are
    // still sliding. Clicks sent from the test could arrive too late.
    await page.evaluate(async () => {
      const click = (id: string) => document.querySelector<HTMLElement>(`[data-testid=${id}]`)!.click();
      click('share-card-tab-1');
      await new Promise(requestAnimationFrame);
      click('share-forecast-button');
    });
    expect(await sharedTokens(page)).toEqual([expect.stringMatching(/^2\.5day\./)]);
    await expect(page.getByRole('tab', { name: '5 day' })).toHaveAttribute('aria-selected', 'true');
  });
});

test('disables the options for which the place has no photo or data', async ({ page }) => {
  await openPreview(page, withOnePhoto);
  await button(page, 'New image').click();
  await expect(button(page, 'New image')).toBeDisabled();
  await expect(shareButton(page)).toBeEnabled();

  await openPreview(page, withoutPhoto);
  await expect(page.getByRole('radio', { name: 'Image' })).toBeDisabled();
  await expect(page.getByRole('radio', { name: 'Color' })).toBeChecked();

  await page.goto('/share?woeid=999999&entryPoint=nonsense');
  // For an unknown place the text stops after the title, as there is no data to describe.
  await expect(carousel(page)).toHaveAttribute('aria-valuetext', 'Today’s forecast. ');
  await expect(shareButton(page)).toBeDisabled();
  await page.keyboard.press('Escape');
  await expect(carousel(page)).toHaveCount(0);
});

test('a preview of the current location keeps its choices when the device moves', async ({
  page,
  context,
}) => {
  await context.setGeolocation({ latitude: 51.5, longitude: -0.12 });
  await context.grantPermissions(['geolocation']);
  await startOnboarded(page);
  await page.goto('/share');
  await page.getByRole('radio', { name: 'Color' }).click();

  await context.setGeolocation({ latitude: 35.685, longitude: 139.751 });
  await backgroundAndResume(page);
  // The forecast has to show Tokyo first; otherwise the checks below could pass before the move
  // was noticed.
  await expect(page.getByTestId('header-content')).toContainText('Tokyo');
  await expect(page.getByRole('radio', { name: 'Color' })).toBeChecked();
  await expect(carousel(page)).toHaveAttribute('aria-valuetext', /London/);
});

test('a place without a link has no share button, and with the flag off the route redirects', async ({
  page,
}) => {
  await startOnboarded(page, withoutLink);
  await page.goto('/');
  // Waits for the place to appear, since a missing button proves nothing before that.
  await expect(page.getByRole('heading', { name: 'Vaduz' })).toBeVisible();
  await expect(button(page, 'Share')).toHaveCount(0);

  await control(page, { remoteConfig: { shareTheWeather: false } });
  await page.goto(`/share?woeid=${london}`);
  await expect(page).toHaveURL('/');
});

test('only the first screenshot of the forecast opens the preview', async ({ page }) => {
  await startOnboarded(page, london);
  await page.goto('/');
  await button(page, 'Search places').click();
  await expect(button(page, 'Edit')).toBeVisible();
  await takeScreenshot(page);
  // A screenshot of the places screen opens nothing, and does not use up the one that counts, as
  // the next screenshot shows.
  await expect(page).toHaveURL('/places');
  await page.goBack();
  await expect(button(page, 'Edit')).toHaveCount(0);

  await takeScreenshot(page);
  await expect
    .poll(() => loggedEvents(page))
    .toContainEqual(expect.objectContaining({ zShareEntryPoint: 'screenshot' }));
  await page.goBack();
  await expect(carousel(page)).toHaveCount(0);
  // The preview must stay closed this time, so that the places screen can be opened from the
  // forecast.
  await takeScreenshot(page);
  await button(page, 'Search places').click();
  await expect(page).toHaveURL('/places');
});

test('an alert is shared straight from its sheet', async ({ page }) => {
  await startOnboarded(page, seattle);
  await page.goto(`/alert-detail?woeid=${seattle}`);
  await page.getByRole('button', { name: 'Share', description: /^Shares a link/ }).dblclick();
  await closeDialog(page);

  const links = await sharedLinks(page);
  // One link with a numeric alert ID, although the button was pressed twice.
  expect(links.map((link) => link.get('share_alert'))).toEqual([expect.stringMatching(/^\d+$/)]);
  expect(await page.evaluate(() => window.shareDialogs[0]!.title)).toBe('Weather in Seattle');
  await expect.poll(() => loggedTaps(page)).toEqual([expect.stringMatching(/-alert$/), 'unknown; completed']);
});
