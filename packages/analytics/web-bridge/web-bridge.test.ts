/*
 * Drives the web bridge through onMessage as a web view would and observes both ends: the events
 * that reach the ZAnalytics logger and the warnings written to the console. The tables cover which
 * page addresses are admitted, how commands become logged events, and which messages are refused
 * with which warning.
 */
import { createWebBridge, type LoggedEvent, type WebBridgeAllowlist, ZAnalytics } from '..';

let events: LoggedEvent[];
let warnings: string[];
beforeEach(() => {
  // The logger and the console spy read these variables on each call, so fresh arrays are enough
  // to separate the tests.
  [events, warnings] = [[], []];
  ZAnalytics.setLogger({ logEvent: (event) => events.push(event) });
  vi.spyOn(console, 'warn').mockImplementation(
    (text: string) => void warnings.push(text.replace('[zanalytics-rn] WebBridge: ', '')),
  );
});

const sendText = (data: string, url = 'https://zarvo.example/', allowlist?: WebBridgeAllowlist) =>
  createWebBridge({ allowlist }).onMessage({ nativeEvent: { url, data } });
const send = (command: string, parameters: object) => sendText(JSON.stringify({ command, parameters }));

/**
 * Without arguments this replaces the default domains with nothing, so no named host is admitted.
 */
const replacing = (...patterns: string[]): WebBridgeAllowlist => ({ mode: 'replace', patterns });

// In the first address the part between the last '@' and the port is the host, and it is compared
// in lower case as a subdomain of a default domain. The pattern '(' does not compile and is
// skipped, while the one after it still admits its host. The last pattern is skipped too, since it
// does not compile on its own.
it.each<[string, WebBridgeAllowlist, boolean]>([
  ['https://me:p@ss@Weather.ZARVO.example:8443/a', {}, true],
  ['https://notzarvo.example', {}, false],
  ['https://zarvo.example.evil.test', {}, false],
  ['https://zarvo.example@evil.test', {}, false],
  ['https://evil.test\\@zarvo.example', {}, false],
  ['https://evil.test#@zarvo.example', {}, false],
  ['about:blank', {}, false],
  ['about:blank', { allowNullHost: true }, true],
  ['https://a.test', { hosts: ['a.test'] }, false],
  ['https://a.test', { mode: 'extend', hosts: ['A.test'] }, true],
  ['https://zarvo.example', { mode: 'extend' }, true],
  ['https://zarvo.example', replacing(), false],
  ['https://b.test', replacing('(', 'a\\.test|B\\.test'), true],
  ['https://a.test.evil.test', replacing('a\\.test|b\\.test'), false],
  ['https://a.test.evil.test', replacing('a\\.test)|(?:b'), false],
])('%s with %j is allowed: %s', (url, allowlist, isAllowed) => {
  sendText('{"command":"logevent","parameters":{"zEventDescription":"e"}}', url, allowlist);
  expect(events).toHaveLength(isAllowed ? 1 : 0);
});

/**
 * These use parameter names, as a page sends them, not the option names of the event classes.
 */
const link = { zEventDescription: 'e', zModuleName: 'm', zLinkElement: 'button', zLinkText: 't' };
const content = { ...link, zDestinationContentUUID: 'u', zLinkID: 'id' };
const detail = { zPageTypeDetail: 'd', zPageContentUUID: 'u' };

// Optional fields that are not text vanish: zLinkID 7 and zHasCommerce true are missing from the
// results. Custom values that are no valid parameters become text, so null is logged as 'null' and
// [1, 2] as '1,2'.
it.each([
  [
    'logScreenView',
    { zPageType: 'home', screen_name: '', zPageScreenName: 's' },
    'screen_view',
    { zPageType: 'home', screen_name: 's' },
  ],
  [
    'logContentScreenView',
    { ...detail, zPageType: 'home' },
    'screen_view',
    { ...detail, zPageType: 'content', screen_name: 'webview' },
  ],
  ['LOGTAP', { ...link, zLinkID: 7, own: 1 }, 'tap', { ...link, own: 1, zClickCount: 1 }],
  ['logContentTap', content, 'tap', { ...content, zClickCount: 1 }],
  [
    'logAffiliateLinkTap',
    content,
    'tap',
    { ...content, zLinkElement: 'affiliate_link', zHasCommerce: 'true', zClickCount: 1 },
  ],
  ['logImpression', link, 'impression', { ...link, zImpressionCount: 1 }],
  ['logContentImpression', content, 'impression', { ...content, zImpressionCount: 1 }],
  [
    'logModuleImpression',
    { ...link, zLinkIDList: 'a,b', zHasCommerce: true },
    'impression',
    { ...link, zLinkIDList: 'a,b', zImpressionCount: 1 },
  ],
  [
    'logClick',
    { zEventDescription: 'e', zWebBridge: 'no', a: null, b: [1, 2], c: { toString: 1 } },
    'e',
    { zEventDescription: 'e', a: 'null', b: '1,2', c: '[object Object]' },
  ],
])('%s becomes its event', (command, parameters, eventName, params) => {
  send(command, parameters);
  // The bridge's own zWebBridge replaces one sent by the page, such as the 'no' in the logClick
  // row.
  expect(events).toStrictEqual([{ eventName, params: { ...params, zWebBridge: 'true' } }]);
  expect(warnings).toEqual([]);
});

it('logs an unknown command as a web event, also one named like an inherited property', () => {
  send('constructor', { zEventDescription: 'e' });
  expect(events).toMatchObject([{ eventName: 'e' }]);
  expect(warnings).toEqual(["unsupported command 'constructor'; logging as a generic web event"]);
});

const invalidFormat = 'invalid message format (expected { command: string, parameters: object })';

it.each([
  ['{', 'message data was not valid JSON'],
  ['null', invalidFormat],
  ['{"command":"logtap","parameters":[]}', invalidFormat],
  ['{"command":"logclick","parameters":{}}', "'logevent' missing required parameter(s): zEventDescription"],
  [
    JSON.stringify({ command: 'logAffiliateLinkTap', parameters: { ...link, zLinkID: 7 } }),
    "'logaffiliatelinktap' missing required parameter(s): zEventDescription, zModuleName, zLinkText, zLinkID",
  ],
  [
    '{"command":"logscreenview","parameters":{"zPageType":"Home"}}',
    "unsupported zPageType 'Home' (expected home, utility, or minihome)",
  ],
])('refuses %s', (data, warning) => {
  sendText(data);
  // Comparing both lists at once shows that a refusal gives exactly one warning and logs nothing.
  expect({ events, warnings }).toEqual({ events: [], warnings: [warning] });
});
