/*
 * Checks the trace store's limits on count and age through its snapshots, on a faked clock and
 * with the store emptied before each test, because its contents are module state that would
 * otherwise carry over.
 */
import { recordCurrentLocationTrace, recordWoeidTrace, resetTraces, snapshotTraces } from './trace-store';

const entry = { traceId: 'a', at: 0, ageSeconds: null, ok: true };
const DAY_MS = 24 * 60 * 60 * 1000;

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  resetTraces();
});
afterEach(() => void vi.useRealTimers());

it('keeps the twelve places recorded last', () => {
  for (let woeid = 1; woeid <= 12; woeid++) recordWoeidTrace(woeid, entry);
  // Recording 1 again moves it behind 12, so 13 pushes out 2 instead.
  recordWoeidTrace(1, entry);
  recordWoeidTrace(13, entry);
  expect(snapshotTraces().byWoeid.map(({ woeid }) => woeid)).toEqual([
    3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 1, 13,
  ]);
});

it('includes an entry in snapshots for exactly 24 hours', () => {
  recordWoeidTrace(1, entry);
  recordCurrentLocationTrace(entry);
  vi.setSystemTime(DAY_MS);
  expect(snapshotTraces()).toEqual({ byWoeid: [{ woeid: 1, entry }], currentLocation: entry });
  vi.setSystemTime(DAY_MS + 1);
  expect(snapshotTraces()).toEqual({ byWoeid: [], currentLocation: null });
});
