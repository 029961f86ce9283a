/*
 * Feeds one small report per runner through its reader and checks the combined closing lines. The
 * browser report nests a group inside a file, which exercises the recursive search for flaky
 * tests.
 */
import { closingLines, readNodeResults, readPlaywrightResults, readVitestResults } from './test-results.mjs';

const spec = (title: string, line: number, status: string) => ({
  title,
  file: 'places.e2e.ts',
  line,
  tests: [{ status }],
});

it('adds up all runners and names the retried tests, also those in groups', () => {
  const unit = readVitestResults({
    numPassedTests: 100,
    numFailedTests: 0,
    numPendingTests: 1,
    numTodoTests: 0,
  });
  const phone = readNodeResults('ℹ tests 23\nℹ pass 20\nℹ fail 1\nℹ cancelled 1\nℹ skipped 0\nℹ todo 1\n');
  const browser = readPlaywrightResults({
    stats: { expected: 1, flaky: 2, unexpected: 1, skipped: 0 },
    suites: [
      {
        title: 'places.e2e.ts',
        specs: [spec('opens', 5, 'expected'), spec('saves', 9, 'flaky'), spec('closes', 12, 'unexpected')],
        suites: [{ title: 'offline', specs: [spec('recovers', 20, 'flaky')] }],
      },
    ],
  });
  expect(closingLines([unit, phone, browser])).toEqual([
    'Passed only at the second try: e2e/places.e2e.ts:9 › saves',
    'Passed only at the second try: e2e/places.e2e.ts:20 › offline › recovers',
    '123 passed, 3 failed, 2 skipped',
  ]);
});
