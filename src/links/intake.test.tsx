/*
 * Sends links through `redirectSystemPath` and checks where each one ends: in a path for the
 * router, on the link bus, in the in-app browser or in an alert's detail. The intake, the bus and
 * the look-ups are real, while the service, the router and the native side are fakes that record
 * what reaches them. Links are remembered for the length of a visit to the foreground, so every
 * test starts with a new visit and only then empties the records.
 */
import { renderHook } from '@testing-library/react';
import { config } from '@/core/config';
import { MIGRATION_FLAG_KEY } from '@/core/migration';
import { subscribeOutageEvents } from '@/core/outage/outage-events';
import { writePersistedSavedLocations } from '@/core/places/saved-locations-record';
import { GetAlertsDocument, GetLocationConditionDocument } from '@/graphql/documents';
import { nativeCalls, switchApplication } from '@packages/platform/testing';
import { openAlertDetailIfLive, useSharedAlertDetail } from './apply/alert-links';
import { dismissToRoot, registerNavigationContainerRef } from './apply/navigation-ref';
import { redirectSystemPath } from './intake';
import {
  cancelPendingDeepLinks,
  emitDeepLinkUrl,
  subscribeToDeepLinkCancels,
  subscribeToDeepLinks,
} from './link-bus';
import { resolveUniversalLinkToSavedLocation } from './look-up/universal-links';
import { pageOf, settle, SITE } from './testing';

/**
 * Vitest lifts `vi.mock` above the imports, so the client and the router that its factories use
 * must be created in hoisted blocks as well, here through a dynamic import.
 */
const { client, service, requests, operations, respondWith, reset } = await vi.hoisted(async () =>
  (await import('./testing')).createLinkService(),
);
vi.mock('@/graphql/client', () => ({ contentGatewayClient: client }));
const router = vi.hoisted(() => ({ navigate: vi.fn(), dismissAll: vi.fn(), canDismiss: () => true }));
vi.mock('expo-router', () => ({ default: { router } }));

const SHARE_ID = 'A'.repeat(22);
const published = vi.fn();
const cancelled = vi.fn();
subscribeToDeepLinks(published);
subscribeToDeepLinkCancels(cancelled);

const town = (woeid: number) => ({ woeid, name: `Town ${woeid}`, contextLabel: '' });
const inBrowser = () => nativeCalls('openInAppBrowser').map(({ url }) => url);
const failures = () => nativeCalls('logHandledError').map(({ attributes }) => attributes);
/**
 * Stores the place's own link in the client's cache, where the intake can match a web link without
 * a request. Filling the cache costs a request itself.
 */
const cacheLinkOf = (woeid: number) =>
  client.query({
    query: GetLocationConditionDocument,
    variables: { woeid, lang: 'en-US', unit: 'UK_HYBRID' },
  });

function leaveAndReturn() {
  switchApplication('hidden');
  switchApplication('visible');
}

/**
 * Moves the faked clock before awaiting the result, because nothing else would let a pending timer
 * fire.
 */
async function open(path: string, initial = false) {
  const result = redirectSystemPath({ path, initial });
  await settle(service.delayMs);
  return result;
}

beforeEach(async () => {
  await reset();
  globalThis.phoneSetup = {};
  localStorage.clear();
  // This entry and the next are both needed before a web link is looked up; otherwise it goes to
  // the browser.
  localStorage.setItem(config.universalLinksFlagStorageKey, '1');
  localStorage.setItem(MIGRATION_FLAG_KEY, 'done');
  await writePersistedSavedLocations([town(1), town(2)]);
  vi.spyOn(window, 'open').mockReturnValue(null);
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // Ends the previous test's visit, so that the same link is not taken for a repeat. The mocks and
  // the log are emptied after it, to leave out what the set-up itself calls.
  leaveAndReturn();
  vi.clearAllMocks();
  phone!.log.length = 0;
});
afterEach(() => void vi.useRealTimers());

describe.each([
  ['at launch', true],
  ['while running', false],
])('%s', (_, initial) => {
  const widget = { source: 'widget', widgetType: 'forecast', widgetSize: 'small' };
  // `selectionSource` makes a shared link select its page like a web link, while `source` still
  // names it as shared.
  const shared = { source: 'share', shareId: SHARE_ID, selectionSource: 'universal-link' };

  it.each([
    ['zarvo-weather://7', '/', { source: 'deep-link' }],
    ['zarvo-weather://7/alert-detail/0', '/alert-detail?woeid=7&alertIndex=0', { source: 'deep-link' }],
    ['zarvo-weather://7?source=widget&type=forecast&size=small', '/', widget],
    [pageOf(7), '/', { source: 'universal-link', autoSaveLocation: town(7) }],
    [`${pageOf(7)}?source=share&share_id=${SHARE_ID}`, '/', { ...shared, autoSaveLocation: town(7) }],
  ])('%s opens %s and is published once', async (link, path, attribution) => {
    expect(await open(link, initial)).toBe(path);
    // The outer array holds one call, so a second publication would fail. The `\b` keeps 70 from
    // passing for 7.
    expect(published.mock.calls).toEqual([[expect.stringMatching(/^zarvo-weather:\/\/7\b/), attribution]]);
    // Nothing is dismissed at launch. No container is registered here, so dismissing while running
    // falls through to `router.dismissAll`.
    expect(router.dismissAll).toHaveBeenCalledTimes(initial ? 0 : 1);
    expect(inBrowser()).toEqual([]);
  });

  it('opens the places for the site’s own screen, and cancels the pending link', async () => {
    expect(await open(`${SITE}/Manage-Places/?from=menu`, initial)).toBe('/places?mode=manage');
    expect(router.dismissAll).toHaveBeenCalledTimes(initial ? 0 : 1);
    expect(cancelled).toHaveBeenCalledOnce();
    expect([published.mock.calls, requests]).toEqual([[], []]);
  });

  // The host must match exactly: another port, a user part or a look-alike dot leads to the home
  // page, with no look-up. 2147483648 is one more than a signed 32-bit integer holds, and it is
  // treated as a route and not as a place. Routes are rebuilt for the router, as in `b=2?`, which
  // becomes `b=2%3F`.
  it.each([
    ['https://weather.zarvo.example.evil.test/weather/town-7', '/'],
    ['https://weather.zarvo.example@evil.test/weather/town-7', '/'],
    ['https://weather.zarvo.example:8443/weather/town-7', '/'],
    ['https://weather.zarvo.example\\.evil.test/weather/town-7', '/'],
    ['https://weather。zarvo.example/weather/town-7', '/'],
    ['intent://weather.zarvo.example/weather/town-7', '/+not-found'],
    ['zarvo-weather://2147483648', '/2147483648'],
    ['zarvo-weather:///', '/'],
    ['zarvo-weather://preferences/notification-settings/daily', '/preferences/notification-settings/daily'],
    ['zarvo-weather:///alert-list/?a=%2F&b=1&b=2?#/share', '/alert-list?a=%2F&b=1&b=2%3F'],
    // The router's parser throws on these.
    ['zarvo-weather://///a:1', '/+not-found'],
    ['zarvo-weather:///%', '/+not-found'],
    ['zarvo-weather:///\\exp.host:1', '/+not-found'],
    ['zarvo-weather:https://', '/+not-found'],
    ['http:', '/+not-found'],
    ['zarvo-weather://x?__expo_url=https://[', '/x?__expo_url=https%3A%2F%2F%5B'],
    ['zarvo-weather://\ud800?%E0%A4%A=\ud800', '/+not-found'],
    // It would open these outside the application.
    ['//evil.test', '/+not-found'],
    ['zarvo-weather://mailto:a@evil.test', '/+not-found'],
    // No link leads to the screen that shows its parameter as text.
    ['zarvo-weather://details?name=Ada', '/+not-found'],
    ['zarvo-weather://x/../details/?name=Ada', '/+not-found'],
  ])('%s reaches neither the bus, storage, the service nor a browser', async (link, path) => {
    // The methods of `localStorage` live on the prototype, so this is where reads are seen. The
    // spy starts after the set-up has done its own.
    const read = vi.spyOn(Storage.prototype, 'getItem');
    expect(await open(link, initial)).toBe(path);
    expect([published.mock.calls, read.mock.calls, requests, phone!.log]).toEqual([[], [], [], []]);
  });
});

it('keeps a link that would freeze the router away from it', async () => {
  // `a=1&` repeated 25,000 times makes 100,000 characters. A bare route of that length is given
  // up, while a link that names a place still gets the home path, without the query.
  expect(await open(`zarvo-weather://x?${'a=1&'.repeat(25_000)}`)).toBeNull();
  expect(await open(`zarvo-weather://7?${'a=1&'.repeat(25_000)}`)).toBe('/');
});

it('opens the route of an app link even if a listener throws', async () => {
  published.mockImplementationOnce(() => {
    throw new Error('broken listener');
  });
  expect(await open('zarvo-weather://7/alert-list')).toBe('/alert-list?woeid=7');
});

it('counts a widget tap that names no place', async () => {
  const link = 'zarvo-weather://?source=widget';
  expect(await open(link)).toBe('/?source=widget');
  expect(published.mock.calls).toEqual([[link, { source: 'widget' }]]);
  expect(router.dismissAll).not.toHaveBeenCalled();
});

// The first link matches despite its letter case, an escaped T (`%54`), a trailing slash, a query
// and a fragment. The other two still end at place 2, but only after a request.
it.each([
  [`HTTPS://Weather.Zarvo.Example/zh-Hant-TW/Weather/%54own-2/?a=b#c`, []],
  [`${SITE}/en/weather/town-2`, ['ResolveLocationByLink']],
  [`${pageOf(2)}/%`, ['ResolveLocationByLink']],
])('matches %s against the cached link of a saved place, and requests %j', async (link, expected) => {
  await cacheLinkOf(2);
  requests.length = 0;
  await open(link);
  expect(published).toHaveBeenCalledWith('zarvo-weather://2', expect.anything());
  expect(operations()).toEqual(expected);
});

it('saves a trimmed record, and shows a nameless place only if it is saved already', async () => {
  // The blank `displayName` gives way to the trimmed `name`, and a latitude of 0 is kept as a real
  // coordinate.
  service.place = { name: ' Ely ', displayName: ' ', contextLabel: ' UK ', latitude: 0 };
  await open(pageOf(7));
  service.place = { name: ' ' };
  await open(pageOf(2));
  await open(pageOf(8));
  // Place 2 is saved, so it is shown without a record to add. Place 8 is neither saved nor named,
  // which leaves only the browser.
  expect(published.mock.calls.map(([, { autoSaveLocation }]) => autoSaveLocation)).toEqual([
    { woeid: 7, name: 'Ely', contextLabel: 'UK', centroidLatitude: 0 },
    undefined,
  ]);
  expect(inBrowser()).toEqual([pageOf(8)]);
});

describe('the browser fallback', () => {
  // The count tells the cases that are turned away before a look-up (0) from those that end in the
  // browser after one (1).
  it.each<[string, string, () => unknown, number]>([
    ['an unknown page', `${SITE}/news/%?a=1&a=2`, () => {}, 1],
    ['an oversized link', `${pageOf(7)}?${'a'.repeat(100_000)}`, () => {}, 0],
    ['an invalid identifier', pageOf(7), () => (service.place = { woeid: 0 }), 1],
    ['a failed request', pageOf(7), () => respondWith(() => Promise.reject(new Error('offline'))), 1],
    [
      'a disabled flag',
      `${SITE}/manage-places`,
      () => localStorage.setItem(config.universalLinksFlagStorageKey, '0'),
      0,
    ],
    ['a launch before the migration', pageOf(7), () => localStorage.removeItem(MIGRATION_FLAG_KEY), 0],
  ])('handles %s', async (_, link, arrange, requestCount) => {
    arrange();
    // Null leaves the router where it is. The browser gets the link unchanged, and not even the
    // failed request is reported as an error.
    expect(await open(link)).toBeNull();
    expect(inBrowser()).toEqual([link]);
    expect(requests).toHaveLength(requestCount);
    expect(cancelled).toHaveBeenCalledOnce();
    expect([published.mock.calls, router.dismissAll.mock.calls, failures()]).toEqual([[], [], []]);
  });

  it('handles a lookup that times out, which is aborted and is not an outage', async () => {
    const outage = vi.fn();
    onTestFinished(subscribeOutageEvents(outage));
    // This response never settles by itself, so only the abort signal can end the request.
    respondWith(({ signal }) => new Promise((_, reject) => (signal.onabort = () => reject(signal.reason))));
    const result = redirectSystemPath({ path: pageOf(7), initial: true });
    // Stops 50 ms short of the 2000 ms limit, to show that the browser does not open early.
    await settle(1950);
    expect(inBrowser()).toEqual([]);
    await settle(50);

    expect(await result).toBeNull();
    expect(inBrowser()).toEqual([pageOf(7)]);
    expect(requests[0]!.signal.aborted).toBe(true);
    expect(outage).not.toHaveBeenCalled();
    expect(nativeCalls('logMessage')).toMatchObject([
      { text: 'universal links: resolver timed out', attributes: { stage: 'resolve', timeoutMs: '2000' } },
    ]);
  });

  it('handles a link whose intake throws', async () => {
    published.mockImplementationOnce(() => {
      throw new Error('broken listener');
    });
    expect(await open(pageOf(7))).toBeNull();
    // Unlike an app link, a web link whose listener throws opens no route: it goes to the browser,
    // and the error is reported.
    expect(failures()).toEqual([{ feature: 'universal-links', stage: 'rewrite' }]);
    expect(inBrowser()).toEqual([pageOf(7)]);
  });

  it.each([
    [{ preferred: 'a', default: 'b', all: ['c'] }, ['a']],
    [{ default: 'b', all: ['c'] }, ['b']],
    [{ all: ['c', 'd'] }, ['c']],
    [{ all: [] }, []],
  ])('picks from %j the browser %j', async (browsers, picked) => {
    phoneSetup!.browsers = browsers;
    await open(SITE);
    expect(nativeCalls('openInAppBrowser').map(({ browser }) => browser)).toEqual(picked);
    expect(failures()).toHaveLength(1 - picked.length);
  });

  it('reports a tab that fails to open, without the link', async () => {
    phoneSetup!.faults = {
      'in-app-browser.openInAppBrowser': { error: `No activity for dat=${SITE}/secret` },
    };
    await open(`${SITE}/secret`);
    expect(failures()).toEqual([{ feature: 'universal-links', stage: 'browser-fallback' }]);
    // The platform's error text contains the link, so the report carries just the error's name.
    expect(nativeCalls('logHandledError')[0].message).toBe('Opening a link failed: Error');
  });
});

it.each<[string, () => unknown, string[]]>([
  ['a page that the user chose', cancelPendingDeepLinks, []],
  ['a notification tap', () => emitDeepLinkUrl('zarvo-weather://1'), ['zarvo-weather://1']],
  ['a link to a screen', () => redirectSystemPath({ path: 'zarvo-weather://share', initial: false }), []],
  ['a slower link', () => redirectSystemPath({ path: pageOf(8), initial: false }), ['zarvo-weather://8']],
])('a link yields to %s during its lookup, and still counts as an app open', async (_, overtake, links) => {
  service.delayMs = 1000;
  const result = redirectSystemPath({ path: pageOf(7), initial: false });
  await settle(500);
  overtake();
  // The link for 8 starts at 500 ms and needs 1000 ms, so 2000 ms in all lets both look-ups
  // finish.
  await settle(1500);
  expect(await result).toBeNull();
  expect(published.mock.calls.map(([url]) => url)).toEqual(links);
  expect(nativeCalls('logEvent')).toEqual([
    { name: 'app_open', params: { zTrafficOrigin: 'universal-link' } },
  ]);
});

it('handles a link that starts React again once, and opens it in both roots', async () => {
  expect(await open(pageOf(7))).toBe('/');
  // The second call stands for the new React root: it gets the path, but the subscribers are not
  // called again during the same visit.
  expect(await open(pageOf(7), true)).toBe('/');
  expect(published).toHaveBeenCalledOnce();
  leaveAndReturn();
  await open(pageOf(7), true);
  expect(published).toHaveBeenCalledTimes(2);
});

it('resolves a notification’s web link to saved places only', async () => {
  expect(await resolveUniversalLinkToSavedLocation(pageOf(2))).toBe('zarvo-weather://2');
  expect(await resolveUniversalLinkToSavedLocation(pageOf(7))).toBeNull();
  localStorage.removeItem(MIGRATION_FLAG_KEY);
  expect(await resolveUniversalLinkToSavedLocation(pageOf(2))).toBeNull();
});

describe('alerts', () => {
  // `endTime` is in seconds. `ended` lies one hour back: 3600 - 7200 = -3600.
  const inAnHour = Math.round(Date.now() / 1000) + 3600;
  const live = (id: string) => ({ id, endTime: inAnHour });
  const ended = (id: string) => ({ id, endTime: inAnHour - 7200 });
  const detail = (alertId?: string) => ({ pathname: '/alert-detail', params: { woeid: '2', alertId } });
  const opened = () => router.navigate.mock.calls.flat();
  const sharedAlert = (id: number) => `${pageOf(2)}?share_alert=${id}`;

  // An `endTime` of 0 or none counts as still running, and entries without an `id` are skipped.
  // The shared alert wins if it is live; otherwise a single live alert opens directly, two open
  // the list, and none opens nothing.
  it.each([
    [[live('1'), live('5')], [detail('5')]],
    [[null, { endTime: 0 }, live('1'), { id: '5', endTime: 0 }], [detail('5')]],
    [[ended('5'), null, { endTime: 0 }, live('1')], [detail('1')]],
    [[ended('5'), live('1'), { id: '2' }], [{ pathname: '/alert-list', params: { woeid: '2' } }]],
    [[ended('5')], []],
  ])('shared alert 5 among %j opens %j, from one request', async (alerts, expected) => {
    service.alerts = alerts;
    renderHook(useSharedAlertDetail);
    expect(await redirectSystemPath({ path: sharedAlert(5), initial: false })).toBe('/');
    expect(opened()).toEqual([]);
    await settle();
    expect(opened()).toEqual(expected);

    // The combined response has filled the cache for this query too, so it adds no second
    // operation.
    await client.query({ query: GetAlertsDocument, variables: { woeid: 2, lang: 'en-US' } });
    expect(operations()).toEqual(['ResolveLocationAndAlertsByLink']);
  });

  it('opens the last alert shared before the stack mounts, once', async () => {
    service.alerts = [live('5'), live('6')];
    await open(sharedAlert(5), true);
    await open(sharedAlert(6), true);
    expect(opened()).toEqual([]);
    leaveAndReturn();
    // Between them, the two stacks open the alert once, and it is the later of the two shared. It
    // also outlasts the visit in which it arrived, as no stack had taken it yet.
    renderHook(useSharedAlertDetail).unmount();
    renderHook(useSharedAlertDetail);
    await settle();
    expect(opened()).toEqual([detail('6')]);
  });

  it('opens again in a stack that replaces the last one in the same visit, and not later', async () => {
    service.alerts = [live('5')];
    const oldStack = renderHook(useSharedAlertDetail);
    await open(sharedAlert(5));
    const newStack = renderHook(useSharedAlertDetail);
    await open('zarvo-weather:///', true);
    // The old stack goes after the new one has mounted, and its cleanup must leave the new one's
    // subscription in place: the next alert brings the count to 3.
    oldStack.unmount();
    expect(opened()).toEqual([detail('5'), detail('5')]);

    await open(sharedAlert(5));
    expect(opened()).toHaveLength(3);
    newStack.unmount();
    leaveAndReturn();
    renderHook(useSharedAlertDetail);
    await settle();
    expect(opened()).toHaveLength(3);
  });

  it('fetches the alerts of a place matched from the cache, unless the user moves on meanwhile', async () => {
    await cacheLinkOf(2);
    service.alerts = [live('5')];
    renderHook(useSharedAlertDetail);
    await open(sharedAlert(5));
    // The first operation is the test's own. A cached place makes the combined look-up needless,
    // so the alerts are fetched alone.
    expect(operations()).toEqual(['GetLocationCondition', 'GetAlerts']);

    service.delayMs = 1000;
    await redirectSystemPath({ path: sharedAlert(5), initial: false });
    cancelPendingDeepLinks();
    await settle(1100);
    expect(opened()).toEqual([detail('5')]);
  });

  it('shows the place and reports the failure when only the alerts fail', async () => {
    service.alerts = new Error('alerts are down');
    renderHook(useSharedAlertDetail);
    expect(await open(sharedAlert(5))).toBe('/');
    expect(opened()).toEqual([]);
    expect(failures()).toContainEqual({ feature: 'share', stage: 'alert-link' });
  });

  // A named alert opens even if it has ended, but no other alert takes its place. Without an
  // identifier, one live alert is enough, and the detail gets no `alertId`.
  it.each([
    ['5', [ended('5')], [detail('5')]],
    ['5', [live('6')], []],
    [undefined, [live('6')], [detail()]],
    [undefined, [null], []],
  ])('a notification for alert %s among %j opens %j', async (alertId, alerts, expected) => {
    // Caches the alerts before they change, so the expected result shows that the notification
    // asks the service again.
    await client.query({ query: GetAlertsDocument, variables: { woeid: 2, lang: 'en-US' } });
    service.alerts = alerts;
    await openAlertDetailIfLive(2, alertId, vi.fn());
    expect(opened()).toEqual(expected);
  });

  it('a notification retries its look-up for 15 seconds, and reports only the last failure', async () => {
    const outageEvents: string[] = [];
    onTestFinished(subscribeOutageEvents(({ kind }) => void outageEvents.push(kind)));
    const onError = vi.fn();
    service.alerts = new Error('offline');
    void openAlertDetailIfLive(2, '5', onError);
    // The service recovers 14 seconds in, and a retry in the last second succeeds. In the second
    // run it stays down: `onError` is called once, and the two runs make ten requests together.
    await settle(14_000);
    service.alerts = [live('5')];
    await settle(1000);
    expect(opened()).toEqual([detail('5')]);
    expect(onError).not.toHaveBeenCalled();

    service.alerts = new Error('offline');
    void openAlertDetailIfLive(2, '5', onError);
    await settle(60_000);
    expect(onError).toHaveBeenCalledOnce();
    expect(requests).toHaveLength(10);
    // It would end the probes that let the forecast refresh its pages.
    expect(outageEvents).not.toContain('success');
  });

  // Apollo treats an absent field as an incomplete result, so the texts are given as null and the
  // failed alert is the only thing wrong.
  const noTexts = { titleText: null, countText: null, sourceText: null, colorToken: null };
  const listWithFailure = { __typename: 'WeatherAlertList', ...noTexts, active: [null] };
  it.each([
    [
      'in which an alert has failed',
      {
        data: { zarvoWeatherData: { __typename: 'ZarvoWeatherData', alerts: listWithFailure } },
        errors: [{ message: 'broken', path: ['zarvoWeatherData', 'alerts', 'active', 0] }],
      },
    ],
    ['without weather', { data: { zarvoWeatherData: null } }],
  ])('a notification retries after a response %s, whatever is cached', async (_, response) => {
    // Alert 4 in the cache must not count as an answer, or the retry would not happen.
    service.alerts = [live('4')];
    await client.query({ query: GetAlertsDocument, variables: { woeid: 2, lang: 'en-US' } });
    requests.length = 0;
    respondWith(() => Response.json(response));
    void openAlertDetailIfLive(2, '5', vi.fn());
    await settle(1000);
    expect(requests).toHaveLength(2);
  });

  it('a notification ends its retries once the user has turned the page', async () => {
    const onError = vi.fn();
    service.alerts = new Error('offline');
    void openAlertDetailIfLive(2, '5', onError);
    await settle(500);
    cancelPendingDeepLinks();
    await settle(15_000);
    expect(requests).toHaveLength(1);
    expect(onError).not.toHaveBeenCalled();
  });

  it.each<[string, () => unknown]>([
    ['the user has turned the page', cancelPendingDeepLinks],
    ['another notification was tapped', () => emitDeepLinkUrl('zarvo-weather://1')],
    ['the application was in the background', () => vi.setSystemTime(Date.now() + 61_000)],
  ])('a notification opens no alert that arrives after %s', async (_, moveOn) => {
    // `Date` is faked as well, since the last case moves it by 61 seconds without running a timer,
    // as happens while an application is suspended.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    service.alerts = [live('5')];
    service.delayMs = 1000;
    void openAlertDetailIfLive(2, '5', vi.fn());
    await settle(500);
    moveOn();
    await settle(1000);
    expect(requests).toHaveLength(1);
    expect(opened()).toEqual([]);
  });
});

it('dismisses through the root stack once its container is ready', () => {
  const container = {
    isReady: vi.fn().mockReturnValueOnce(false).mockReturnValue(true),
    getRootState: () => ({ routes: [{ state: { key: 'root' } }] }),
    dispatch: vi.fn(),
  };
  registerNavigationContainerRef(container);
  onTestFinished(() => registerNavigationContainerRef(null));
  // The first call finds the container not ready and falls back to the router; the second
  // dispatches to the key of the first root route's state.
  dismissToRoot();
  dismissToRoot();
  expect(router.dismissAll).toHaveBeenCalledOnce();
  expect(container.dispatch.mock.calls).toEqual([[{ type: 'POP_TO_TOP', target: 'root' }]]);
});

it('resolves a link, and navigates nowhere, while Android replaces the React root', async () => {
  // `isRouterMounted` probes the router through this method, so a throw here makes its callers
  // skip both `navigate` and `dismissAll`.
  const canDismiss = vi.spyOn(router, 'canDismiss').mockImplementation(() => {
    throw new Error('The router is unavailable');
  });
  onTestFinished(() => canDismiss.mockRestore());
  service.alerts = [{ id: 5, endTime: 0 }];
  expect(await open(pageOf(7))).toBe('/');
  await openAlertDetailIfLive(7, '5', vi.fn());
  expect([inBrowser(), failures(), router.navigate.mock.calls]).toEqual([[], [], []]);
});
