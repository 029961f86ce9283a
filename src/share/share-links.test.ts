/*
 * Pins the exact text of share links, since both the query order and the untouched parts of the
 * place link matter. A helper builds a valid link from defaults, and the cases override one or two
 * options to show what changes the token, what falls back and what yields no link. The build's
 * share host is mocked.
 */
import { bucketShareTime, buildAlertShareUrl, buildShareUrl, newShareId } from './share-links';

vi.mock('@packages/platform/build-extras', () => ({ getBuildExtras: () => ({ shareHost: 'share.test' }) }));

const ATTRIBUTION =
  'source=share&utm_source=zarvo-weather-app&utm_medium=share&utm_campaign=share-the-weather';
const QUERY = `share_photo=2.today.metric.1776179400.none&share_id=ID&${ATTRIBUTION}`;

type Options = Parameters<typeof buildShareUrl>[0];
/**
 * The default time is a multiple of 600 with ten digits, so a null result comes from the override
 * under test.
 */
const build = (options: Partial<Options>) =>
  buildShareUrl({
    linkUrl: 'https://site.test/oslo',
    shareId: 'ID',
    card: 'today',
    unitSystem: 'METRIC',
    t: 1776179400,
    ...options,
  });

it('encodes a share id as unpadded base64url', () => {
  const filledWith = (byte: number) => newShareId((count) => new Uint8Array(count).fill(byte));
  // 128 bits make 21 full characters and two bits over. Those two ones, filled up with zeros, give
  // 48, which is `w`.
  expect(filledWith(255)).toBe(`${'_'.repeat(21)}w`);
  // Byte 251 repeated produces both characters that differ from plain base64, so this covers the
  // two replacements.
  expect(filledWith(251)).toBe(`${'-_v7'.repeat(5)}-w`);
  expect(newShareId()).not.toBe(newShareId());
});

it('rounds the time down to ten minutes', () => {
  // The second value is the last millisecond of the same bucket: 1776179999 seconds less a
  // remainder of 599.
  expect([1776179400_000, 1776179999_999].map(bucketShareTime)).toEqual([1776179400, 1776179400]);
});

// The host swap also drops user info and port but keeps the scheme's case. A question mark inside
// the fragment does not count as a query, `$&` must survive as plain text, and a link without a
// scheme keeps its host.
it.each([
  ['https://site.test/oslo', `https://share.test/oslo?${QUERY}`],
  ['HTTP://me@site.test:8080?a=1', `HTTP://share.test?a=1&${QUERY}`],
  ['https://site.test/oslo?a=1#hours', `https://share.test/oslo?a=1&${QUERY}#hours`],
  ['https://site.test#hours?a=$&', `https://share.test?${QUERY}#hours?a=$&`],
  ['site.test/oslo', `site.test/oslo?${QUERY}`],
])('builds on the place link %s', (linkUrl, expected) => {
  expect(build({ linkUrl })).toBe(expected);
});

it('keeps the host when the override is empty', () => {
  expect(build({ shareHost: '' })).toBe(`https://site.test/oslo?${QUERY}`);
});

// Capital letters and a seventeenth digit both make the photo id invalid, which writes `none` and
// still builds a link.
it.each<[Partial<Options>, string]>([
  [
    { card: '5day', unitSystem: 'UK_HYBRID', photoId: '0123456789abcdef' },
    '2.5day.uk.1776179400.0123456789abcdef',
  ],
  [{ unitSystem: 'IMPERIAL', photoId: '0123456789ABCDEF' }, '2.today.imperial.1776179400.none'],
  [{ version: 3, photoId: '0123456789abcdef0' }, '3.today.metric.1776179400.none'],
])('writes %o into the token', (options, token) => {
  expect(new URL(build(options)!).searchParams.get('share_photo')).toBe(token);
});

// In turn: no place link, a time off the bucket, a bucketed time with too few digits, a version
// below one, and a unit without a token name.
it.each<Partial<Options>>([
  { linkUrl: '' },
  { t: 1776179401 },
  { t: 600 },
  { version: 0 },
  { unitSystem: 'KELVIN' as never },
])('builds no link from %o', (options) => {
  expect(build(options)).toBeNull();
});

// A refused id drops its parameter and leaves the rest of the link intact, so an id cannot smuggle
// in a second parameter.
it.each([
  ['42', '&share_alert=42'],
  ['042', ''],
  ['1&source=x', ''],
])('writes the alert id %s only if it is valid', (alertId, param) => {
  expect(buildAlertShareUrl({ linkUrl: 'https://site.test/oslo', shareId: 'ID', alertId })).toBe(
    `https://share.test/oslo?share_id=ID${param}&${ATTRIBUTION}`,
  );
});
