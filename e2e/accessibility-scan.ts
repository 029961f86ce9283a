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
  ].filter((line) => !line.startsWith(acceptedContrast));
}
