/*
 * Tests the ad slots from the outside, with the native view replaced by a function that keeps its
 * latest props. A test renders a slot, plays the native side by calling the kept callbacks, and
 * then reads the calls recorded on the fake phone: releases, log messages and session properties.
 * Analytics events go to an array of their own. Fake timers drive the load timing, and the last
 * tests check the request fields and the sizing of the view directly.
 */
import { act, render, screen } from '@testing-library/react';
import '@/i18n/set-up';
import { type LoggedEvent, ZAnalytics } from '@packages/analytics';
import type { AdvertisingViewProps } from '@packages/platform/advertising-view';
import { switchApplication, nativeCalls } from '@packages/platform/testing';
import { BANNER_SIZES, BANNER_UNIT, GAM_UNIT_ANDROID } from './ad-config';
import { buildInstrumentation, warnOfMissingPosition } from './card/instrumentation';
import { PXAdView } from './sdk/px-ad-view';
import { SpotlightAdSlot } from './spotlight-ad-slot';
import { WeatherAdCard } from './weather-ad-card';

/**
 * Hoisted because `vi.mock` factories are moved above the imports and could not otherwise reach
 * this object.
 */
const app = vi.hoisted(() => ({ status: 'ready', isTornel: false, view: {} as AdvertisingViewProps }));
vi.mock('@/core/features', () => ({ useAdsEnabled: () => true, useTornelAdPlacement: () => app.isTornel }));
vi.mock('./ads-provider', () => ({ useAdsStatus: () => app.status }));
// `void` makes the component render nothing. Each render overwrites `app.view`, so callbacks and
// style must be read from it afresh.
vi.mock('@packages/platform/advertising-view', () => ({
  AdvertisingView: (props: AdvertisingViewProps) => void (app.view = props),
}));

const SLOT_ID = 'forecast-under-map-spotlight:saved-7';
const slot = (active = true) => <SpotlightAdSlot pageKey="saved-7" active={active} />;
const load = (adRef: string, width = 300, height = 250) =>
  act(() => app.view.onAdLoaded?.({ adRef, width, height }));
const released = () => nativeCalls('releaseAd').map(({ reference }) => reference);
const written = () =>
  Object.fromEntries(nativeCalls('addSessionProperty').map(({ key, value }) => [key, value]));

let events: LoggedEvent[];
// The card's content is lazy: once it has loaded, later renders are synchronous.
beforeAll(async () => {
  // Real timers are still in use here, as the fake ones start in `beforeEach`.
  const view = render(slot(false));
  await act(() => vi.dynamicImportSettled());
  view.unmount();
});
beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(app, { status: 'ready', isTornel: false });
  phone!.log.length = 0;
  events = [];
  ZAnalytics.setLogger({ logEvent: (event) => events.push(event) });
});
afterEach(() => void vi.useRealTimers());

// First in the file: the counters run on for the whole process.
it('counts a late load as silent and as recovered, and releases each reference once', () => {
  const view = render(slot());
  // The slot is reported as silent at 10 seconds, so the load at 12 seconds comes late and counts
  // as a recovery.
  vi.advanceTimersByTime(12_000);
  const attributes = { outcome: 'silent', ms: '10000', uniqueId: SLOT_ID, adUnit: GAM_UNIT_ANDROID };
  expect(nativeCalls('logMessage')).toEqual([{ text: 'pxsdk ad outcome', severity: 'warning', attributes }]);

  load('a', 390, 520);
  act(() => app.view.onAdImpression?.());
  const common = {
    zModuleName: 'forecast_under_map_spotlight',
    ad_platform: 'gam',
    ad_unit_name: GAM_UNIT_ANDROID,
  };
  expect(events).toEqual([
    { eventName: 'ad_request', params: common },
    { eventName: 'ad_response', params: { ...common, zActionOutcome: 'success', ad_format: '390x520' } },
    { eventName: 'ad_impression', params: { ...common, ad_source: 'gam', ad_format: '390x520' } },
  ]);

  // The same reference again: it is still in use, so nothing may be released yet.
  load('a');
  expect(released()).toEqual([]);
  load('b');
  view.rerender(slot(false));
  expect(released()).toEqual(['a', 'b']);
  // The clock stands at 12 seconds for all three loads, so the total is 3 × 12000 = 36000 and the
  // slowest 12000. The loads split into one of 390x520 and two of 300x250, as the served counts
  // do.
  expect(written()).toEqual({
    ads_silent: '1',
    ads_silent_recovered: '1',
    ads_loaded: '3',
    ads_load_ms_total: '36000',
    ads_load_ms_slowest: '12000',
    ads_served_e2e: '1',
    ads_served_fallback: '2',
  });
});

it('takes no room after a failure, until its page is visited again', () => {
  const view = render(slot());
  load('a');
  act(() => app.view.onAdFailed?.({ error: 'no fill', adUnitPath: '/1/x' }));
  expect(released()).toEqual(['a']);
  view.rerender(slot(false));
  // Ten seconds is the time of a silent outcome; the single log entry below shows that none
  // follows a failure.
  vi.advanceTimersByTime(10_000);
  expect(screen.queryByText('ADVERTISEMENT')).toBeNull();
  expect(nativeCalls('logMessage')).toMatchObject([
    { severity: 'error', attributes: { error: 'no fill', adUnitPath: '/1/x' } },
  ]);

  view.rerender(slot());
  expect(screen.queryByText('ADVERTISEMENT')).not.toBeNull();
  expect(events.filter(({ eventName }) => eventName === 'ad_request')).toHaveLength(2);
});

it('releases a request that is under way, unless the next React root has repeated it', () => {
  const oldRoot = render(slot());
  const newRoot = render(slot());
  // Both roots share one identifier, so the first unmount must leave the request to the second. No
  // load has supplied a reference, hence the release by `SLOT_ID`.
  oldRoot.unmount();
  expect(released()).toEqual([]);
  newRoot.unmount();
  expect(released()).toEqual([SLOT_ID]);
});

it.each([
  ['pending', true],
  ['failed', false],
])('requests nothing while the SDK is %s', (status, keepsRoom) => {
  app.status = status;
  render(slot());
  expect(screen.queryByText('ADVERTISEMENT') !== null).toBe(keepsRoom);
  expect(events).toEqual([]);
});

it('waits for the foreground, and requests by placement under Tornel', () => {
  app.isTornel = true;
  // Hidden before the render, so that the request can come only from the later switch to visible.
  switchApplication('hidden');
  render(slot());
  expect(events).toEqual([]);
  act(() => switchApplication('visible'));
  expect(events).toMatchObject([{ params: { zModuleName: 'weather_forecast_mid_center' } }]);
});

it('describes the request of a banner, reports its size and counts no served form', () => {
  const onAdSize = vi.fn();
  const banner = { uniqueId: 'radar-fullscreen-banner', adSizes: BANNER_SIZES };
  render(
    <WeatherAdCard {...banner} screenName="radar" adUnit={BANNER_UNIT} adaptiveBanner onAdSize={onAdSize} />,
  );
  load('a', 320, 50);
  act(() => app.view.onAdSizeChanged?.({ width: 360, height: 56 }));

  // These are the props after `PXAdView`, which sets `loadAdFromRef` to false when the request
  // leaves it undefined.
  expect(app.view.requestConfig).toEqual({
    ...banner,
    adUnitPath: BANNER_UNIT,
    darkMode: true,
    loadAdFromRef: false,
    enableGAMAdLabel: false,
    enableAdaptiveBanners: true,
    adRefreshOptions: { refreshOnForegrounding: false },
    customInstrumentation: { region: 'us', lang: 'en-us', screenname: 'radar', ga_fbid: expect.any(String) },
  });
  expect(onAdSize.mock.calls).toEqual([[{ width: 320, height: 50 }], [{ width: 360, height: 56 }]]);
  expect(Object.keys(written()).join()).not.toContain('served');
});

it('adds the page and the slot position in a store build', () => {
  const request = { screenName: 'radar', language: 'es-419', appId: null };
  const page = { pt: 'weatherInfo', pageType: 'weatherInfo', pageUrl: expect.stringMatching(/^https:/) };
  const always = { region: 'us', lang: 'es-419', screenname: 'radar' };
  expect(buildInstrumentation({ ...request, adUnit: BANNER_UNIT }, true)).toStrictEqual({
    ...page,
    loc: 'btm_center',
    ...always,
  });
  // Strict equality demands that `loc` is absent for this unit, not merely undefined; the same
  // goes for `ga_fbid` without an app id.
  expect(buildInstrumentation({ ...request, adUnit: '/1/side' }, true)).toStrictEqual({ ...page, ...always });

  warnOfMissingPosition(BANNER_UNIT, true);
  warnOfMissingPosition('/1/other', false);
  warnOfMissingPosition('/1/side', true);
  // One entry for three calls: the banner unit has a position, and the second call is not for a
  // store build.
  expect(nativeCalls('logMessage')).toMatchObject([{ attributes: { adUnitPath: '/1/side' } }]);
});

it.each([
  [
    'a fixed ad',
    { width: 300, height: 250 },
    undefined,
    { width: 300, height: 250 },
    { width: 200, height: 90 },
  ],
  ['a fluid ad', { width: 390, height: 262, isFluid: true }, undefined, { height: 262 }, { height: 90 }],
  [
    'a fluid ad in a container',
    { width: 390, height: 262, isFluid: true },
    'container',
    undefined,
    undefined,
  ],
  [
    'an ad without a height',
    { width: 300, height: 0 },
    undefined,
    { width: 320, height: 50 },
    { width: 200, height: 90 },
  ],
])('the view sizes itself for %s', (_, ad, fluidHeight, afterLoad, afterResize) => {
  render(<PXAdView requestConfig={{ fluidHeight }} />);
  // An earlier size to start from: the ad without a height must keep it, and the fluid ad in a
  // container must clear it.
  load('earlier', 320, 50);
  act(() => app.view.onAdLoaded?.(ad));
  expect(app.view.style).toEqual([undefined, afterLoad]);
  // No `isFluid` here, so the view relies on the last load: a fluid ad takes the height 90 alone,
  // a fixed one 200 by 90.
  act(() => app.view.onAdSizeChanged?.({ width: 200, height: 90 }));
  expect(app.view.style).toEqual([undefined, afterResize]);
});
