// Reads what the test runners of `npm test` report, for its closing lines.

/** @typedef {{ passed: number, failed: number, skipped: number, retried: string[] }} Results */

/** From Vitest's JSON report. */
export const readVitestResults = (report) => ({
  passed: report.numPassedTests,
  failed: report.numFailedTests,
  skipped: report.numPendingTests + report.numTodoTests,
  retried: [],
});

/** From the summary that `node --test` prints last. */
export function readNodeResults(output) {
  const count = (name) =>
    Number([...output.matchAll(new RegExp(`[ℹ#] ${name} (\\d+)`, 'g'))].at(-1)?.[1] ?? 0);
  return {
    passed: count('pass'),
    failed: count('fail') + count('cancelled'),
    skipped: count('skipped') + count('todo'),
    retried: [],
  };
}

function findRetried({ specs = [], suites = [] }, titles = []) {
  return [
    ...specs
      .filter(({ tests }) => tests.some(({ status }) => status === 'flaky'))
      .map(({ file, line, title }) => [`e2e/${file}:${line}`, ...titles, title].join(' › ')),
    ...suites.flatMap((suite) => findRetried(suite, [...titles, suite.title])),
  ];
}

/** From Playwright's JSON report, whose top-level suites are the files. */
export const readPlaywrightResults = ({ stats, suites }) => ({
  passed: stats.expected + stats.flaky,
  failed: stats.unexpected,
  skipped: stats.skipped,
  retried: suites.flatMap((file) => findRetried(file)),
});

/**
 * The tests that needed a retry, then the totals.
 * @param {Results[]} stages
 */
export function closingLines(stages) {
  const total = (key) => stages.reduce((sum, results) => sum + results[key], 0);
  const retried = stages.flatMap((results) => results.retried);
  const skipped = total('skipped') > 0 ? `, ${total('skipped')} skipped` : '';
  return [
    ...retried.map((name) => `Passed only at the second try: ${name}`),
    `${total('passed')} passed, ${total('failed')} failed${skipped}`,
  ];
}
