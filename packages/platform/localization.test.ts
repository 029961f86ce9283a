/*
 * Tests the cutting of tag extensions and the browser's locale list, with `navigator` replaced by
 * a stub that holds only `languages`. The list is cached in module state that outlives a test, so
 * a case that reads it sets its languages first.
 */
import { cutTagExtensions, getLocales } from './localization';

const speak = (...languages: string[]) => vi.stubGlobal('navigator', { languages });

afterEach(() => vi.unstubAllGlobals());

// `x-private` stays whole because the pattern needs a separator before the single character; in
// `es-419` no subtag is that short.
it.each([
  ['de-DE-u-fw-mon-mu-celsius', 'de-DE'],
  ['en-GB-t-it', 'en-GB'],
  ['zh-Hant-TW-x-lvariant', 'zh-Hant-TW'],
  ['fr_CA_u_mu_celsius', 'fr_CA'],
  ['es-419', 'es-419'],
  ['x-private', 'x-private'],
])('cuts the extensions of %s', (tag, expected) => {
  expect(cutTagExtensions(tag)).toBe(expected);
});

it('derives the measurement system from the region', () => {
  // GB yields Celsius by its region, as the `mu` extension is cut before parsing. `fr` has no
  // region and falls back to metric.
  speak('en-US', 'en-GB-u-mu-celsius', 'de-DE', 'fr');

  expect(getLocales()).toEqual([
    locale('en-US', 'en', 'US', 'us', 'fahrenheit'),
    locale('en-GB', 'en', 'GB', 'uk', 'celsius'),
    locale('de-DE', 'de', 'DE', 'metric', 'celsius'),
    locale('fr', 'fr', null, 'metric', 'celsius'),
  ]);
});

it('returns the same array until the languages change', () => {
  speak('en-US');
  const before = getLocales();
  expect(getLocales()).toBe(before);

  speak('de-DE');
  expect(getLocales()[0]?.languageTag).toBe('de-DE');
});

function locale(
  languageTag: string,
  languageCode: string,
  regionCode: string | null,
  measurementSystem: string,
  temperatureUnit: string,
) {
  return { languageTag, languageCode, regionCode, measurementSystem, temperatureUnit };
}
