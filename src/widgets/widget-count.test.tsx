/*
 * Checks how a change in the placed widgets is described, and what a report sends, stores and logs
 * against a stubbed store and a faked native side. Before each test the bridge holds one 2x2 and
 * two 4x2 widgets, a total of 3, so a stored record of a single 2x2 means that widgets were added.
 */
import { config } from '@/core/config';
import { stubStore } from '@/core/storage/testing';
import { ZAnalytics } from '@packages/analytics';
import { nativeCalls } from '@packages/platform/testing';
import { failCalls, handledErrors, setBridge } from './testing';
import { reportWidgetCount, widgetCountChange } from './widget-count';

// The bridge is looked up once, when its module loads.
vi.hoisted(() => (globalThis.phoneSetup = { widgets: {} }));

const KEY = config.widgetCountStorageKey;
/**
 * The stored text is compared as a string, so the keys must stand in the order in which the code
 * writes them.
 */
const record = (countsBySize: object, version = 1) => JSON.stringify({ version, countsBySize });

let store: ReturnType<typeof stubStore>;
const logEvent = vi.fn();
const loggedEvents = () => logEvent.mock.calls.length;

beforeEach(() => {
  phone!.log.length = 0;
  store = stubStore();
  failCalls();
  setBridge({ readPlacedWidgetCountsBySize: { '2x2': 1, '4x2': 2 } });
  vi.spyOn(ZAnalytics, 'logEvent').mockImplementation(logEvent.mockClear());
});

// A size with a count of 0 equals a missing one, so the second case names only 2x2. In the third,
// two sizes fall to zero and none is named. In the last, the total stays 1.
it.each([
  [{ '2x2': 1 }, { '2x2': 1, '4x2': 1 }, { eventDescription: 'widget_added', widgetSize: '4x2' }],
  [{ '2x2': 2, '4x3': 0 }, { '2x2': 0 }, { eventDescription: 'widget_removed', widgetSize: '2x2' }],
  [{ '2x2': 1, '4x2': 1 }, {}, { eventDescription: 'widget_removed' }],
  [{ '2x2': 1 }, { '4x2': 1 }, null],
])('describes the change from %j to %j', (previous, next, change) => {
  expect(widgetCountChange(previous, next)).toEqual(change);
});

it.each([
  ['no record', undefined],
  ['a record of another version', record({}, 2)],
  ['a count that is not a number', record({ '2x2': '1' })],
])('with %s, reports the total and stores the counts but logs no change', async (_, stored) => {
  if (stored) store.texts.set(KEY, stored);

  await reportWidgetCount();

  expect(nativeCalls('addSessionProperty')).toEqual([{ key: 'widget_count', value: '3', permanent: false }]);
  expect(nativeCalls('setUserProperty')).toEqual([{ name: 'zWidgetCount', value: '3' }]);
  expect(store.texts.get(KEY)).toBe(record({ '2x2': 1, '4x2': 2 }));
  expect(loggedEvents()).toBe(0);
});

// The second report must find the total of 3 that the first one stored. If both read the old
// record, both would log.
it('logs a change once when reports overlap', async () => {
  store.texts.set(KEY, record({ '2x2': 1 }));

  await Promise.all([reportWidgetCount(), reportWidgetCount()]);

  expect(loggedEvents()).toBe(1);
});

// The last column is the number of events after the failing report. The user property is set
// beside the comparison, so its failure does not hold the event back.
it.each([
  ['read_count', () => failCalls('widget-bridge.readPlacedWidgetCountsBySize'), 0],
  ['read_stored', () => store.failReads(2), 0],
  ['write_stored', () => store.failWrites(), 0],
  ['set_user_property', () => failCalls('analytics.setUserProperty'), 1],
])('reports a failure at %s, and the change is still logged exactly once', async (stage, fail, logged) => {
  store.texts.set(KEY, record({ '2x2': 1 }));
  fail();
  await reportWidgetCount();
  expect(handledErrors()).toEqual([{ feature: 'widget-count', stage }]);
  expect(loggedEvents()).toBe(logged);

  // Where nothing was logged, the old record is still stored and this report logs the change. In
  // the last case the new counts are already stored, so it adds nothing.
  failCalls();
  await reportWidgetCount();
  expect(loggedEvents()).toBe(1);
});
