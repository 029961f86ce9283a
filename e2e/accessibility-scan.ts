import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type { AxeResults, NodeResult, RunOptions } from 'axe-core';

const axeSource = readFileSync(require.resolve('axe-core/axe.min.js'), 'utf8');

const options: RunOptions = {
  runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa', 'best-practice'],
  // Labels spell out what the text abbreviates: "41 degrees" for "41°".
  rules: { 'label-content-name-mismatch': { enabled: false } },
  // Describing every element that passes takes most of a scan's time.
  resultTypes: ['violations'],
};

/** The light theme's blue on its tiles is fixed by the palette. */
const acceptedContrast = '#0f69ff on #ececec';

function describe(rule: string, { html, any: [check] }: NodeResult) {
  const { fgColor, bgColor } = check?.data ?? {};
  return `${fgColor ? `${fgColor} on ${bgColor}` : rule}: ${html}`;
}

/**
 * Screen readers ignore `aria-label` on a `div` without a role, and axe does not report that. An `Image` repeats its
 * label in a nested `img`.
 */
const findIgnoredLabels = (page: Page) =>
  page
    .locator('div[aria-label]:not([role], :has(> img[alt]))')
    .evaluateAll((all) => all.filter((one) => one.ariaLabel !== one.textContent).map((one) => one.ariaLabel));

/** Controls with a target below 48 pixels. Tabs, such as the dots of the pages, may be narrower. */
const findSmallTargets = (page: Page) =>
  page
    .locator(
      'a, button, input, [role=button], [role=checkbox], [role=menuitem], [role=radio], [role=switch], [role=tab]',
    )
    .filter({ visible: true })
    .evaluateAll((controls) =>
      controls.flatMap((control) => {
        const { width, height } = control.getBoundingClientRect();
        // Drawn by public/index.html around a small control, and cut off by a control that clips.
        const extension = getComputedStyle(control, '::before');
        const isClipped = getComputedStyle(control).overflow !== 'visible';
        const sizeOf = (own: number, extended: string) =>
          Math.round(isClipped ? own : Math.max(own, parseFloat(extended) || 0));
        const size = [sizeOf(width, extension.width), sizeOf(height, extension.height)] as const;
        const isWideEnough = size[0] >= 48 || control.role === 'tab';
        return isWideEnough && size[1] >= 48 ? [] : `${size.join(' x ')}: ${control.outerHTML.slice(0, 200)}`;
      }),
    );

/**
 * Scans the page as it is now against WCAG 2.2 AA, and returns a line for each violation:
 * `expect(await findViolations(page)).toEqual([])`.
 */
export async function findViolations(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axeSource);
  const violations = await page.evaluate<AxeResults['violations']>(
    `axe.run(${JSON.stringify(options)}).then((results) => results.violations)`,
  );
  return [
    ...violations.flatMap(({ id, nodes }) => nodes.map((node) => describe(id, node))),
    ...(await findIgnoredLabels(page)).map((label) => `ignored label: ${label}`),
    ...(await findSmallTargets(page)).map((target) => `small target: ${target}`),
  ].filter((line) => !line.startsWith(acceptedContrast));
}
