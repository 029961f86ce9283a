/*
 * Runs the promo provider and card together against a stubbed store, a simulated phone and a fake
 * clock. A test arranges the stored record, the flag or the bridge, launches the app, then presses
 * buttons or leaves and returns. It judges the outcome by the stored record, the logged events,
 * the handled errors and whether the card is on screen. What hydration should see has to be
 * arranged before `launch`.
 */
import { act, render, screen } from '@testing-library/react';
import { config } from '@/core/config';
import { FeatureProvider } from '@/core/features';
import { stubStore } from '@/core/storage/testing';
import { stubLayout } from '@/core/testing';
import { failCalls, flush, handledErrors, leaveAndReturn, loggedParams, press, setBridge } from '../testing';
import { useWidgetPromo, type WidgetPromo, WidgetPromoProvider } from './widget-promo';
import { WidgetPromoCard } from './widget-promo-card';

// The bridge is looked up once, when its module loads.
vi.hoisted(() => (globalThis.phoneSetup = { widgets: {} }));

const KEY = config.widgetPromoStorageKey;
const NOW = Date.UTC(2026, 5, 1);
const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
/**
 * One widget was already placed, so a count of 2 confirms this pin and a count of 1 does not.
 */
const pendingPin = { size: '4x2', placedBefore: 1, expiresAt: NOW + DAY };

let store: ReturnType<typeof stubStore>;
let promo: WidgetPromo;

const seed = (fields: object) => store.texts.set(KEY, JSON.stringify({ version: 1, ...fields }));
const stored = () => JSON.parse(store.texts.get(KEY) ?? 'null') as unknown;
const isShown = () => screen.queryByTestId('widget-promo-card') !== null;
const events = () => loggedParams().map((params) => [params.zEventDescription, params.zLinkText]);
const setFlag = (androidWidgetPromo: boolean) =>
  vi.stubGlobal('fetch', async () => ({ ok: true, json: async () => ({ androidWidgetPromo }) }));

/**
 * Hands the context value out on each render, so `promo` holds the latest state and tests can call
 * its methods directly.
 */
function Probe({ onValue }: { onValue: (value: WidgetPromo) => void }) {
  onValue(useWidgetPromo());
  return null;
}

/**
 * The card is rendered with `visible` false, so it logs no impression by itself. Strict mode runs
 * the provider's effect, its cleanup and the effect again, which exercises the abort path in each
 * test.
 */
async function launch() {
  render(
    <FeatureProvider>
      <WidgetPromoProvider>
        <WidgetPromoCard visible={false} />
        <Probe onValue={(value) => (promo = value)} />
      </WidgetPromoProvider>
    </FeatureProvider>,
    { reactStrictMode: true },
  );
  await flush();
  await flush();
}

// The returned function is run by Vitest after each test. The layout stub supplies a width because
// the slides, and with them the Add buttons, are rendered only once the track has one.
beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  phone!.log.length = 0;
  globalThis.phoneSetup = { widgets: { canPinWidgets: true, readPlacedWidgetCount: 1 } };
  store = stubStore();
  stubLayout(() => new DOMRect(0, 0, 372, 300));
  setFlag(true);
  return () => void vi.useRealTimers();
});

it.each([
  ['shows without a record', () => {}, true],
  ['shows when the record cannot be read', () => store.failReads(9), true],
  ['stays hidden with the flag off', () => setFlag(false), false],
  ['stays hidden once dismissed', () => seed({ dismissedAt: 5 }), false],
  ['stays hidden once pinned', () => seed({ pinnedAt: 5 }), false],
  ['stays hidden on a launcher that cannot pin', () => setBridge({ canPinWidgets: false }), false],
])('the card %s', async (_, arrange, expected) => {
  arrange();
  await launch();

  expect(isShown()).toBe(expected);
});

// The provider starts twice in strict mode, yet one error is expected: the aborted first start
// must not report its failure.
it('resolves the pin capability as absent when the bridge fails', async () => {
  failCalls('widget-bridge.canPinWidgets');
  await launch();

  expect([promo.isPinCapabilityResolved, promo.canPin]).toEqual([true, false]);
  expect(handledErrors()).toEqual([{ feature: 'widget-promo', stage: 'can_pin' }]);
});

// The counts 3, 2 and 4 give lows of 3, 2 and 2. The clock moves on a minute before each press, so
// the expiry is a day after the third minute, and the size is that of the last request.
it('keeps the lowest count over several requests, and restarts the expiry with each', async () => {
  await launch();
  for (const [placed, label] of [
    [3, 'Current conditions'],
    [2, '3 hours ahead'],
    [4, '5 hours ahead'],
  ] as const) {
    vi.setSystemTime(Date.now() + MINUTE);
    setBridge({ readPlacedWidgetCount: placed });
    await press(`Add ${label} widget`);
  }

  expect(stored()).toEqual({
    version: 1,
    pendingPin: { size: '4x3', placedBefore: 2, expiresAt: NOW + 3 * MINUTE + DAY },
  });
  expect(events()).toEqual(['2x2', '4x2', '4x3'].map((size) => ['next_tap', size]));
});

// A refusal is a normal answer and reports no error, while a rejection does. Neither may leave a
// pending pin or log a tap.
it.each([
  ['is refused', () => setBridge({ requestPinWidget: false }), []],
  [
    'fails',
    () => failCalls('widget-bridge.requestPinWidget'),
    [{ feature: 'widget-promo', stage: 'request_pin' }],
  ],
])('records nothing when the pin request %s', async (_, arrange, errors) => {
  await launch();
  arrange();
  await press('Add 3 hours ahead widget');

  expect([stored(), events(), handledErrors()]).toEqual([null, [], errors]);
});

// The pin expires at `NOW + DAY`. A return at exactly that time still counts, and one a
// millisecond later drops the pin even though the count has risen to 2.
it.each([
  ['confirms it when there are more widgets', 2, DAY, { pinnedAt: NOW + DAY }],
  ['keeps it when there are no more', 1, DAY, { pendingPin }],
  ['drops it once it has expired', 2, DAY + 1, {}],
])('with a pin pending, a return %s', async (_, placed, awayMs, fields) => {
  seed({ pendingPin });
  await launch();
  setBridge({ readPlacedWidgetCount: placed });
  await leaveAndReturn(awayMs);

  const isPinned = 'pinnedAt' in fields;
  expect(stored()).toEqual({ version: 1, ...fields });
  expect(events()).toEqual(isPinned ? [['pin_confirmed', '4x2']] : []);
  // `canShowAtLaunch` stays true after the pin is confirmed, because it keeps the value from
  // hydration.
  expect([isShown(), promo.canShowAtLaunch]).toEqual([!isPinned, true]);
});

it('confirms a pin from an earlier launch once, even when checks overlap', async () => {
  seed({ pendingPin });
  setBridge({ readPlacedWidgetCount: 2 });
  // The delay keeps the check made at launch unfinished while the return starts a second one. Both
  // then find two widgets, and only the first may log.
  phone!.change({ faults: { 'widget-bridge.readPlacedWidgetCount': { delayMs: 100 } } });
  await launch();
  await leaveAndReturn();
  await act(() => vi.advanceTimersByTimeAsync(200));

  expect(events()).toEqual([['pin_confirmed', '4x2']]);
});

// Dismissal hides the card but leaves the pending pin in the record. The second `markDismissed`
// must log nothing, and the failed check must keep the pin so that the next return can confirm it.
it('dismisses once, and still confirms the pending pin after a failed check', async () => {
  seed({ pendingPin });
  await launch();
  await press('Close');
  act(() => promo.markDismissed());
  setBridge({ readPlacedWidgetCount: 2 });
  failCalls('widget-bridge.readPlacedWidgetCount');
  await leaveAndReturn();
  expect(stored()).toEqual({ version: 1, dismissedAt: NOW, pendingPin });
  expect(handledErrors()).toEqual([{ feature: 'widget-promo', stage: 'confirm_pin' }]);

  failCalls();
  await leaveAndReturn();
  expect(stored()).toEqual({ version: 1, dismissedAt: NOW, pinnedAt: NOW });
  expect(events()).toEqual([
    ['next_tap', 'close'],
    ['pin_confirmed', '4x2'],
  ]);
});

it('stays dismissed when the write fails', async () => {
  await launch();
  store.failWrites();
  await press('Close');

  expect(isShown()).toBe(false);
  expect(handledErrors()).toEqual([{ feature: 'widget-promo', stage: 'mark_dismissed' }]);
});

// The second and third absences add up to 58 minutes but neither reaches 30 alone, so the count
// stays at 1. The last one is exactly 30 minutes, which is enough.
it('logs a new impression only after 30 minutes away at a stretch', async () => {
  await launch();
  const impressionsAfter = async (awayMs: number) => {
    await leaveAndReturn(awayMs);
    act(() => promo.markImpression());
    await flush();
    return events().length;
  };

  expect(await impressionsAfter(0)).toBe(1);
  expect(await impressionsAfter(29 * MINUTE)).toBe(1);
  expect(await impressionsAfter(29 * MINUTE)).toBe(1);
  expect(await impressionsAfter(30 * MINUTE)).toBe(2);
});
