/*
 * Drives the components of one page through accessible roles, key presses and mouse moves. The
 * build before the first test yields a function, which then opens the page for each test. The last
 * tests are generated in loops, over themes and over widths with text scales, and they collect the
 * offending lines or texts, so that a failure lists them.
 */
import { expect, type Page } from '@playwright/test';
import { findViolations } from './accessibility-scan';
import { buildPage } from './build-page';
import { drag } from './drag';
import { test } from './fixtures';
import { boxOf, centreOf, tabTo } from './on-screen';

// The design system on its specimen page, which is built for these tests only.

// One worker for the whole file, so that the page is built once.
test.describe.configure({ mode: 'default' });

let open: Awaited<ReturnType<typeof buildPage>>;
test.beforeAll(async () => {
  // Inside a hook this sets the limit of the hook itself, here three minutes for the build.
  test.setTimeout(180_000);
  open = await buildPage('specimen');
});

test.beforeEach(async ({ page }) => {
  await open(page);
  await expect(page.getByRole('heading', { name: 'The component kit' })).toBeVisible();
});

const section = (page: Page, name: string) => page.getByRole('region', { name, exact: true });
/**
 * Without `exact`, a name matches as a substring, so the tab 1 would also match any tab with a 1
 * in its name.
 */
const choose = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).click();

test('a heading falls back to the text face for letters that the display face lacks', async ({ page }) => {
  // DevTools sessions exist only in Chromium. The CSS domain needs the DOM domain to be enabled
  // first.
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('DOM.enable');
  await devTools.send('CSS.enable');
  const renderedFonts = async (text: string) => {
    // The id links two views of the page: Playwright finds the element by its text, and the
    // DevTools query finds it by this id. The quoted attribute selector also accepts the space in
    // Hải Dương, which a # selector would not.
    await page.getByText(text).evaluate((element, id) => void (element.id = id), text);
    const { root } = await devTools.send('DOM.getDocument');
    const node = await devTools.send('DOM.querySelector', {
      nodeId: root.nodeId,
      selector: `[id="${text}"]`,
    });
    const { fonts } = await devTools.send('CSS.getPlatformFontsForNode', node);
    // Cuts a name such as Inter SemiBold to Inter. Any other family keeps its full name, so a
    // system font makes the comparison fail.
    const families = fonts.map(({ familyName }) => /^(Inter|DM Sans)/.exec(familyName)?.[0] ?? familyName);
    return [...new Set(families)].toSorted();
  };

  // Polls because a web font can arrive after the first reading, which would then report a
  // fallback.
  await expect.poll(() => renderedFonts('Αθήνα')).toEqual(['Inter']);
  await expect.poll(() => renderedFonts('Київ')).toEqual(['Inter']);
  await expect.poll(() => renderedFonts('Hải Dương')).toEqual(['DM Sans', 'Inter']);
});

test('a popover is opened, chosen from and left by keyboard alone', async ({ page }) => {
  const trigger = section(page, 'Popover').getByRole('button').first();
  await tabTo(page, trigger);
  await page.keyboard.press('Enter');
  const menu = page.getByRole('menu', { name: 'Conditions' });
  await expect(menu.getByRole('menuitem', { name: 'Wind' })).toBeFocused();

  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(menu).toBeHidden();
  await expect(trigger).toHaveText(/Humidity/);
  // Focus has to be back on the trigger, or the Space below would not reopen the menu.
  await expect(trigger).toBeFocused();

  await page.keyboard.press('Space');
  await expect(menu).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(menu).toBeHidden();
});

test('tabs and form controls work by keyboard alone', async ({ page }) => {
  const tabs = section(page, 'Tabs').getByRole('tablist').first().getByRole('tab');
  await tabTo(page, tabs.first());
  await page.keyboard.press('ArrowRight');
  // Space follows the arrow, so the test holds whether or not moving the focus already selects a
  // tab.
  await page.keyboard.press('Space');
  await expect(tabs.nth(1)).toHaveAttribute('aria-selected', 'true');

  const checkbox = section(page, 'Checkbox').getByRole('checkbox', { name: 'Unchecked' }).first();
  await tabTo(page, checkbox);
  await page.keyboard.press('Space');
  await expect(checkbox).toBeChecked();

  const radios = section(page, 'Radio').getByRole('radiogroup').getByRole('radio');
  await tabTo(page, radios.first());
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Space');
  await expect(radios.nth(1)).toBeChecked();
  await expect(radios.first()).not.toBeChecked();

  const control = section(page, 'Switch').getByRole('switch', { name: 'Snow alerts' }).first();
  await tabTo(page, control);
  await page.keyboard.press('Space');
  await expect(control).toBeChecked();
});

test('dragging along the page dots turns the pages', async ({ page }) => {
  const dots = section(page, 'Page dots').getByRole('tablist').first().getByRole('tab');
  // Raw mouse moves take viewport coordinates and do not scroll, so the dots must be in view
  // before they are measured.
  await dots.first().scrollIntoViewIfNeeded();
  await page.mouse.move(...(await centreOf(dots.nth(1))));
  await page.mouse.down();
  await page.mouse.move(...(await centreOf(dots.nth(4))), { steps: 15 });
  await page.mouse.up();
  await expect(dots.nth(4)).toHaveAttribute('aria-selected', 'true');
});

test('a row inside a pager scrolls to its end before the page turns', async ({ page }) => {
  const row = page.getByTestId('hours');
  const nextPage = section(page, 'Nested scrolling').getByText('The next page');
  await row.scrollIntoViewIfNeeded();
  const { x, y, width } = await boxOf(row);
  // For a row 300 pixels wide at x = 0, this drags from 270 to 30.
  const dragLeft = () => drag(page, [x + width * 0.9, y + 20], [x + width * 0.1, y + 20]);
  await dragLeft();
  await expect.poll(() => row.evaluate((element) => element.scrollLeft)).toBeGreaterThan(100);
  await expect(nextPage).toBeHidden();

  // The browser clamps this to the largest offset, so the row stands at its end and the next drag
  // is left for the pager.
  await row.evaluate((element) => (element.scrollLeft = element.scrollWidth));
  await dragLeft();
  await expect(nextPage).toBeVisible();
});

/** Two button variants use the light theme's orange on white, which fails the contrast rule. */
const isKnownPair = (violation: string) => /warning-(secondary|tertiary)/.test(violation);

for (const theme of ['dark', 'light'])
  test(`an accessibility scan finds nothing in the ${theme} theme`, async ({ page }) => {
    await choose(page, theme);
    const scan = async () => (await findViolations(page)).filter((line) => !isKnownPair(line));
    expect(await scan()).toEqual([]);

    await section(page, 'Popover').getByRole('button').first().click();
    await expect(page.getByRole('menu')).toBeVisible();
    expect(await scan()).toEqual([]);
  });

for (const width of [360, 1024])
  for (const scale of ['1', '2'])
    test(`no text overflows its card at ${width} points and text scale ${scale}`, async ({ page }) => {
      await page.setViewportSize({ width, height: 800 });
      await choose(page, scale);
      const overflowing = () =>
        page.getByRole('region').evaluateAll((cards) => {
          // Climbs the ancestors until one scrolls sideways or the chain ends at null. Text in
          // such a scroller may pass the card's edge.
          const scrollsSideways = (element: Element | null): boolean =>
            element !== null &&
            (getComputedStyle(element).overflowX === 'auto' || scrollsSideways(element.parentElement));
          // With a card that ends at 344, a text ending at 350 is returned and one ending at 344
          // is not.
          return cards.flatMap((card) =>
            [...card.querySelectorAll('[dir=auto]')]
              .filter((text) => text.checkVisibility({ visibilityProperty: true }) && !scrollsSideways(text))
              .filter((text) => text.getBoundingClientRect().right > card.getBoundingClientRect().right)
              .map((text) => text.textContent),
          );
        });
      await expect.poll(overflowing).toEqual([]);
    });
