/*
 * Tests of the places sheet: searching for a city, saving it, reordering and removing places, the
 * current location and the analytics along the way. The helpers at the top split a drag into
 * press, move and release, so that one test body can serve both mouse and touch, and they can hold
 * back a search response. Many tests end by loading the page again, because the list on screen
 * proves nothing about what was stored. Seeded records are written only where none exist, so such
 * a reload keeps the edits.
 */
import { expect, type Locator, type Page } from '@playwright/test';
import { type Point, startTouch } from './drag';
import { test } from './fixtures';
import { button, centreOf, placeName, searchField, tabTo } from './on-screen';
import { startOnboarded } from './onboarded';
import { backgroundAndResume, nativeCalls } from './phone';
import { control, holdRequests, london, seattle, tokyo } from './weather-service';

const handleOf = (page: Page, name: string) => button(page, `Reorder ${name}`);

/** Matches saved places and search results alike. */
const expectPlaces = (page: Page, ...names: string[]) =>
  expect(page.locator('[aria-description="Tap to view weather for this location"]')).toHaveText(
    names.map((name) => new RegExp(`^${name}`)),
  );
/**
 * The reorder handles exist only while editing. Their labels are read together in document order
 * and polled, as evaluateAll does not wait by itself.
 */
const expectRows = (page: Page, ...names: string[]) =>
  expect
    .poll(() =>
      page.getByRole('button', { name: /^Reorder / }).evaluateAll((all) => all.map((one) => one.ariaLabel)),
    )
    .toEqual(names.map((name) => `Reorder ${name}`));
const expectForecast = (page: Page, name: string) => expect(placeName(page)).toHaveText(name);

async function openPlaces(page: Page) {
  // A full page load, so calling this after an edit also checks that the stored list is right.
  await page.goto('/');
  await button(page, 'Search places').click();
  await expect(button(page, 'Close places')).toBeVisible();
}

const done = (page: Page) => button(page, 'Done editing places');

async function startMousePress(page: Page, from: Point) {
  await page.mouse.move(...from);
  await page.mouse.down();
  // The same shape as the pointer from startTouch, so that either function can be passed to the
  // drag helpers.
  return {
    // Moves in 15 steps, so that the list sees the pointer travel across the rows and not jump to
    // the end.
    moveTo: (to: Point) => page.mouse.move(...to, { steps: 15 }),
    release: () => page.mouse.up(),
  };
}

/** Long-presses a row's handle until the drag starts. */
async function startDrag(page: Page, name: string, press: typeof startTouch) {
  const handle = handleOf(page, name);
  // The sortable list ignores a drag until it has measured and positioned its rows.
  await expect(page.locator('[style*="position: absolute"]', { has: handle })).toBeVisible();
  // The centre is measured only now that the rows have their final positions.
  const pointer = await press(page, await centreOf(handle));
  // Done is disabled for as long as a drag lasts, which makes it the sign that the long press was
  // recognised.
  await expect(done(page)).toBeDisabled();
  return pointer;
}

/** Drags a row over another one, without releasing it. */
async function dragOver(page: Page, name: string, target: string, press: typeof startTouch) {
  // Measured before the drag, while the target row is still at rest.
  const to = await centreOf(handleOf(page, target));
  const pointer = await startDrag(page, name, press);
  await pointer.moveTo(to);
  // Once the target's handle has left its old centre, the list has made room. A release before
  // that could drop the row back where it came from.
  await expect.poll(() => centreOf(handleOf(page, target))).not.toEqual(to);
  return pointer;
}

/** Holds back the response to a search until it is released. */
async function holdSearch(page: Page, query: string) {
  // Matches the search text in the request body with its closing quote, so a search for a longer
  // word is not held.
  const text = `"query":"${query}"`;
  const release = await holdRequests(page, text);
  return async () => {
    // The wait is set up before the request is let go; a fast response could otherwise slip by
    // unnoticed.
    const responded = page.waitForResponse((response) => !!response.request().postData()?.includes(text));
    release();
    // Resolves when the body has arrived too, so the caller can check what the late response did.
    await (await responded).finished();
  };
}

test('the search tolerates case and accents, and a picked city is saved', async ({ page }) => {
  await startOnboarded(page, london);
  await openPlaces(page);
  await button(page, 'Add place').click();
  for (const text of ['São', 'sao', 'SAO']) {
    await searchField(page).fill(text);
    await expect(button(page, 'View weather for São Paulo, Brazil')).toBeVisible();
    await button(page, 'Clear search text').click();
    // The typing after the loop depends on this focus, since it does not click the field again.
    await expect(searchField(page)).toBeFocused();
  }
  await page.keyboard.type('sao paulo');
  await button(page, 'View weather for São Paulo, Brazil').click();
  await expectForecast(page, 'São Paulo');

  await openPlaces(page);
  // The picked city is added at the end, after a fresh load of the page.
  await expectPlaces(page, 'London', 'São Paulo');
  await button(page, 'Close places').click();
  // After a fresh start, the first place of the list is shown, not the one picked last.
  await expectForecast(page, 'London');
});

test('the search shows its empty, error and loading states', async ({ page }) => {
  await startOnboarded(page, london);
  await page.goto('/places?mode=search');
  await searchField(page).fill('??');
  await expect(page.getByText('No places found')).toBeVisible();

  await control(page, { failOperation: { name: 'SearchLocations' } });
  await searchField(page).fill('osl');
  await expect(page.getByText('Something went wrong')).toBeVisible();

  // The failure is lifted before the next search, which is meant to be slow and not to fail.
  await control(page, { failOperation: null });
  const releaseSearch = await holdSearch(page, 'oslo');
  await searchField(page).fill('oslo');
  await expect(page.getByRole('progressbar')).toBeVisible();
  // The newer query wins, even when the older response arrives later.
  await searchField(page).fill('lisb');
  await expectPlaces(page, 'Lisbon');
  await releaseSearch();
  // The same check again, now that the older Oslo response has arrived in full and must have been
  // ignored.
  await expectPlaces(page, 'Lisbon');
});

test('an unusable search result is dropped and the others are kept', async ({ page }) => {
  await startOnboarded(page, london);
  await page.route('**/graphql*', async (route) => {
    // Other GraphQL requests, such as those for the weather, pass through untouched.
    if (!route.request().postData()?.includes('zarvoWeatherSearchLocations')) return route.continue();
    const response = await route.fetch();
    const body = await response.json();
    // Spoils the first result alone. The expected list has just one entry, so a dropped response
    // or a nameless row would both fail.
    body.data.zarvoWeatherSearchLocations[0].name = null;
    await route.fulfill({ response, json: body });
  });
  await page.goto('/places?mode=search');
  await searchField(page).fill('san jo');
  await expectPlaces(page, 'San José');
});

test('mouse and touch reorder places, and the order is saved', async ({ page }) => {
  await startOnboarded(page, london, seattle, tokyo);
  await openPlaces(page);
  await expectPlaces(page, 'London', 'Seattle', 'Tokyo');
  await button(page, 'Edit').click();

  await expect(button(page, 'Current location is unavailable')).toBeVisible();

  // A drag that is released in place must not start the keyboard's pick-and-drop.
  for (const press of [startMousePress, startTouch]) await (await startDrag(page, 'London', press)).release();
  // From London, Seattle, Tokyo: London takes the third place and the other two move up.
  const mouse = await dragOver(page, 'London', 'Tokyo', startMousePress);
  await mouse.release();
  await expectRows(page, 'Seattle', 'Tokyo', 'London');
  // Now upwards, from the third place to the second, to cover the other direction by touch.
  const finger = await dragOver(page, 'London', 'Tokyo', startTouch);
  await finger.release();
  await expectRows(page, 'Seattle', 'London', 'Tokyo');
  // A cancelled drag ends the drag state too.
  const cancelled = await dragOver(page, 'Seattle', 'London', startTouch);
  await cancelled.release('touchCancel');
  await expectRows(page, 'London', 'Seattle', 'Tokyo');
  // Another drag right after the cancelled one shows that the list is ready for use again.
  await (await dragOver(page, 'Tokyo', 'Seattle', startMousePress)).release();
  await expectRows(page, 'London', 'Tokyo', 'Seattle');
  await done(page).click();
  // Editing has ended, so the new order is confirmed before the sheet is closed.
  await expect(done(page)).toHaveCount(0);
  await button(page, 'Close places').click();
  await expect(page).toHaveURL('/');
  await expectForecast(page, 'London');

  // Loads the page again, so this order comes from storage.
  await openPlaces(page);
  await expectPlaces(page, 'London', 'Tokyo', 'Seattle');
});

test('the keyboard alone moves, removes, finds and opens places', async ({ page }) => {
  const { keyboard } = page;
  // Reaches the control by Tab alone, which also proves that it is in the tab order.
  const press = async (target: Locator) => {
    await tabTo(page, target);
    await keyboard.press('Enter');
  };
  await startOnboarded(page, london, seattle, tokyo);
  await page.goto('/');
  await press(button(page, 'Search places'));
  await expectPlaces(page, 'London', 'Seattle', 'Tokyo');
  await press(button(page, 'Edit'));

  await expect(handleOf(page, 'London')).toHaveAccessibleDescription(/^Position 1 of 3\. Picks up/);
  await press(handleOf(page, 'London'));
  // Picking up a row moves the focus to the choice that changes nothing, so a second Enter by
  // mistake does no harm.
  await expect(button(page, 'Keep London where it is')).toBeFocused();
  // The rest of the list is now hidden from screen readers.
  await expect(handleOf(page, 'Seattle')).toHaveCount(0);
  await keyboard.press('Escape');
  // Escape drops the row where it was and returns the focus to its handle.
  await expect(handleOf(page, 'London')).toBeFocused();
  // Space must pick up a row just as Enter does above.
  await keyboard.press('Space');
  await expect(button(page, 'Keep London where it is')).toBeFocused();
  await press(button(page, 'Move London to position 3 of 3'));
  await expectRows(page, 'Seattle', 'Tokyo', 'London');
  // A live region tells screen reader users the result, which they cannot see from the moved row.
  await expect(page.locator('[aria-live]', { hasText: 'London moved to position 3 of 3.' })).toBeAttached();
  // The focus follows the moved row, so the user can go on from there.
  await expect(handleOf(page, 'London')).toBeFocused();

  await press(button(page, 'Remove Seattle'));
  await press(done(page));
  // Seattle, Tokyo, London without Seattle: the move and the removal are confirmed together by
  // Done.
  await expectPlaces(page, 'Tokyo', 'London');
  await press(button(page, 'Add place'));
  // Typed straight away, so the add step must have put the focus into the search field.
  await keyboard.type('lisb');
  const lisbon = button(page, 'View weather for Lisbon, Portugal');
  await expect(lisbon).toBeVisible();
  await press(lisbon);
  await expectForecast(page, 'Lisbon');

  await openPlaces(page);
  await expectPlaces(page, 'Tokyo', 'London', 'Lisbon');
});

test('a double press on Remove removes one place', async ({ page }) => {
  await startOnboarded(page, london, seattle, tokyo);
  await openPlaces(page);
  await button(page, 'Edit').click();
  // Measured once: after the first click the next row may move under the same point, and the
  // second click must not remove Seattle as well.
  const [x, y] = await centreOf(button(page, 'Remove London'));
  await page.mouse.click(x, y);
  await page.mouse.click(x, y);
  await expectRows(page, 'Seattle', 'Tokyo');
  // A slow press, held for 400 ms, still removes its place.
  await button(page, 'Remove Seattle').click({ delay: 400 });
  await expectRows(page, 'Tokyo');
});

test('unconfirmed edits are discarded, and the last place cannot be removed', async ({ page }) => {
  await startOnboarded(page, london, seattle);
  await openPlaces(page);
  await button(page, 'Edit').click();
  await button(page, 'Remove London').click();
  // With no current location, the list may not become empty, so the one remaining place cannot be
  // removed.
  await expect(button(page, 'Remove Seattle')).toBeDisabled();
  // On the backdrop, where a press would otherwise close the sheet.
  await page.mouse.click(200, 10);
  await expect(button(page, 'Remove Seattle')).toBeVisible();
  // Leaves without pressing Done. The next load shows both places, so the removal of London was
  // never stored.
  await page.goBack();
  await openPlaces(page);
  await expectPlaces(page, 'London', 'Seattle');
});

test('each step is logged to analytics, without the typed text', async ({ page }) => {
  await startOnboarded(page, london, seattle);
  await openPlaces(page);
  await expectPlaces(page, 'London', 'Seattle');
  await button(page, 'Edit').click();
  await button(page, 'Remove London').click();
  await done(page).click();
  await button(page, 'Add place').click();
  // Mixed case, so that it is not a substring of the place name.
  const typed = 'LiSb';
  await searchField(page).fill(typed);
  await button(page, 'View weather for Lisbon, Portugal').click();
  await expectForecast(page, 'Lisbon');

  async function readSteps() {
    // Impressions depend on what happens to be in view, so they are left out. A screen view is
    // listed by its screen name, another event by its description and link text.
    const events = (await nativeCalls(page, 'logEvent'))
      .filter(({ name }) => name !== 'impression')
      .map(({ params }) => params.screen_name ?? `${params.zEventDescription} ${params.zLinkText}`);
    // Starts at the first view of the places screen. Until that is logged, indexOf gives -1 and
    // the slice cannot hold the eight expected steps, so the poll goes on.
    const start = events.indexOf('locations');
    return events.slice(start, start + 8);
  }
  await expect
    .poll(readSteps)
    .toEqual([
      'locations',
      'manage_places_tap manage-places-edit',
      'edit-places',
      'unfollow_tap London',
      'done_tap manage-places-done',
      'locations',
      'add-a-place',
      'city_tap Lisbon',
    ]);
  // Covers the log of all native calls, not only the steps listed above.
  expect(await page.evaluate(() => JSON.stringify(window.phone!.log))).not.toContain(typed);
});

test('an unavailable location shows the card that leads to its permission', async ({ context, page }) => {
  // Granting one permission makes Chromium deny all others.
  await context.grantPermissions(['clipboard-read']);
  await startOnboarded(page, london);
  await page.goto('/places?mode=manage');
  // London is the last saved place and there is no current location to fall back on.
  await expect(button(page, 'Remove London')).toBeDisabled();
  const unavailable = button(page, 'Current location is unavailable');
  await unavailable.click();
  await expect(page.getByRole('alertdialog', { name: 'Turn on location' })).toBeVisible();
  await button(page, 'Not now').click();

  // The position is set before the permission is granted, so that it is there as soon as the
  // application asks for it.
  await context.setGeolocation({ latitude: 51.18, longitude: -115.57 });
  // The user grants it in the system settings and returns.
  await context.grantPermissions(['geolocation']);
  // The return to the foreground is what makes the application look at the permission again.
  await backgroundAndResume(page);
  // The current location now has its own row, which cannot be removed here.
  await expect(button(page, 'Remove Current location')).toBeDisabled();
  await expect(unavailable).toHaveCount(0);

  // With a current location, the last saved place can be removed.
  await button(page, 'Remove London').click();
  await done(page).click();
  // Outside the editing state, the current location goes by the name of its city.
  await expectPlaces(page, 'Banff');
  // With no saved places there is nothing to edit.
  await expect(button(page, 'Edit')).toHaveCount(0);
  await page.reload();
  // The empty saved list survives the reload: the seeding script finds a record and does not put
  // London back.
  await expectPlaces(page, 'Banff');
});

test('a long press on the current location does nothing', async ({ context, page }) => {
  // This position lies in London, so the London row is the current location and Tokyo is the saved
  // place.
  await context.setGeolocation({ latitude: 51.5, longitude: -0.12 });
  await context.grantPermissions(['geolocation']);
  await startOnboarded(page, tokyo);
  await openPlaces(page);
  await expectPlaces(page, 'London', 'Tokyo');
  // The press lasts a full second. The name is matched by its start, as the row's label goes on
  // after it.
  await page.getByRole('button', { name: /^London/ }).click({ delay: 1000 });
  // Edit can be pressed only if the long press has neither opened the forecast nor started
  // editing.
  await button(page, 'Edit').click();
  await expect(done(page)).toBeVisible();
});
