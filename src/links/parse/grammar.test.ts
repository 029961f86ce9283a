/*
 * Pins down the link grammar with tables of URLs: which app links resolve to a route, which web
 * addresses count as the product's own, and what attribution and shared alert id a query yields.
 * Rows call the parsers directly and do not depend on each other. Only the case without a host
 * needs prepared state, since the host pattern is built while its module loads.
 */
import { parseDeepLinkAttribution, parseSharedAlertId } from './attribution';
import { resolveDeepLinkRoute } from './deep-link';
import { isUniversalLink } from './web-link';

const SITE = 'https://weather.zarvo.example';
const SHARE_ID = 'Ab3_-aaaaaaaaaaaaaaaaa';
const place = (woeid: number) => ({ kind: 'woeid', woeid });

// An unusable segment drops out alone. In `7/forecast/2` the unknown route falls back to `/`,
// which takes no woeid, yet the index 2 stays. 2147483647 is the largest accepted woeid; one more
// loses the target but keeps the route.
it.each([
  ['7', '/', {}, place(7)],
  ['/7.0/', '/', {}, place(7)],
  ['2147483647', '/', {}, place(2147483647)],
  ['current?next=/alert-list', '/', {}, { kind: 'current' }],
  ['7/alert-list#/1', '/alert-list', { woeid: '7' }, place(7)],
  ['7/alert-detail/0/more', '/alert-detail', { woeid: '7', alertIndex: '0' }, place(7)],
  ['7/alert-detail/-1', '/alert-detail', { woeid: '7' }, place(7)],
  ['current/alert-detail', '/alert-detail', {}, { kind: 'current' }],
  ['7/forecast/2', '/', { alertIndex: '2' }, place(7)],
  ['abc/alert-list', '/alert-list', {}, undefined],
  ['2147483648/alert-list', '/alert-list', {}, undefined],
])('zarvo-weather://%s opens %s with %o', (path, pathname, params, target) => {
  const { route, intent } = resolveDeepLinkRoute(`zarvo-weather://${path}`)!;
  // Strict equality also fails on keys that hold undefined, so absent parameters must be left out
  // of `params` altogether.
  expect(route).toStrictEqual({ pathname, params });
  expect(intent.target).toEqual(target);
});

// `1e21` is an integer but above the maximum, and `?7` is all query, which leaves no segment to
// parse.
it.each(['', '/', 'abc', '0', '-3', '1.5', '7x', '2147483648', '1e21', 'Infinity', '%', '?7'])(
  'zarvo-weather://%s has no route',
  (path) => expect(resolveDeepLinkRoute(`zarvo-weather://${path}`)).toBeNull(),
);

describe('universal links', () => {
  afterEach(() => void vi.unstubAllEnvs());

  it.each([SITE, `${SITE}/a`, `${SITE}?a`, `${SITE}#a`, 'HTTP://Weather.Zarvo.Example/a'])(
    'accepts %s',
    (url) => expect(isUniversalLink(url)).toBe(true),
  );

  it.each([
    `${SITE}.evil.test/a`,
    `${SITE}@evil.test/a`,
    `${SITE}:443/a`,
    `${SITE}\\@evil.test/a`,
    `${SITE}\n`,
    'https://user@weather.zarvo.example/a',
    'https://weather-zarvo.example/a',
    'https://weather。zarvo.example/a',
    `https://evil.test/${SITE}`,
    'ftp://weather.zarvo.example/a',
  ])('rejects %j', (url) => expect(isUniversalLink(url)).toBe(false));

  it.each([undefined, ''])('do not exist when the host is %j', async (universalLinkHost) => {
    vi.stubEnv('APP_MANIFEST', JSON.stringify({ extra: { universalLinkHost } }));
    // The pattern is computed once at import, so the stub has to be in place and the module cache
    // cleared before the import below.
    vi.resetModules();
    const rebuilt = await import('./web-link');
    expect([SITE, 'https:///a', 'https://undefined/a'].some(rebuilt.isUniversalLink)).toBe(false);
  });
});

// The first `source` wins after percent-decoding, and a malformed escape further on must not
// throw. Parameters behind `#` do not count.
it.each([
  [
    'zarvo-weather://7?source=widget&type=forecast&size=4x2',
    { source: 'widget', widgetType: 'forecast', widgetSize: '4x2' },
  ],
  ['zarvo-weather://7?source=widget&type=forecasts&size=huge', { source: 'widget' }],
  ['zarvo-weather://7?source=%77idget&source=share&%E0%A4%A=%', { source: 'widget' }],
  ['zarvo-weather://7?source=share', { source: 'other' }],
  ['zarvo-weather://7#?source=widget', { source: 'other' }],
  ['zarvo-weather://7?a=b?&source=widget', { source: 'other' }],
  [`${SITE}/a?source=widget`, { source: 'other' }],
  [`${SITE}/a?source=share&share_id=${SHARE_ID}#top`, { source: 'share', shareId: SHARE_ID }],
  [`${SITE}/a?source=share&share_id=${SHARE_ID}a`, { source: 'share' }],
  [`${SITE}/a?source=share&share_id=${SHARE_ID.slice(1)}`, { source: 'share' }],
  [`${SITE}/a?source=share&share_id=${SHARE_ID.slice(1)}+`, { source: 'share' }],
])('attributes %s', (url, attribution) => expect(parseDeepLinkAttribution(url)).toEqual(attribution));

// The first id wins. Ten digits pass and eleven do not; zero, a leading zero and app links give
// null.
it.each([
  [`${SITE}/a?share_alert=4711&share_alert=1`, '4711'],
  [`${SITE}/a?share_alert=9999999999`, '9999999999'],
  [`${SITE}/a?share_alert=12345678901`, null],
  [`${SITE}/a?share_alert=0`, null],
  [`${SITE}/a?share_alert=012`, null],
  ['zarvo-weather://7?share_alert=4711', null],
])('the shared alert of %s is %j', (url, id) => expect(parseSharedAlertId(url)).toBe(id));
