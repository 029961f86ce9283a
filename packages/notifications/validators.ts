/**
 * Checks single values before they are used as topic dimensions. The validators for geohash,
 * language, WOEID, unit and time zone return the accepted value or throw a RangeError that quotes
 * the refused one. The two time checks return a boolean instead, which leaves the wording of the
 * error to their callers.
 */
const GEOHASH = /^[0-9b-hjkmnp-z]{5}$/;
/**
 * Case matters: 'zh-Hant-TW' and 'es-419' match, 'en-us' does not. Further subtags, as in
 * 'en-US-x', are refused.
 */
const LANGUAGE_TAG = /^[a-z]{2,3}(-[A-Z][a-z]{3})?(-([A-Z]{2}|\d{3}))?$/;
const FIXED_OFFSET = /^[+-]\d{2}:\d{2}$/;
/**
 * The Unit type is derived from this list, so a unit added here is accepted by both the compiler
 * and the validator.
 */
const UNITS = ['METRIC', 'IMPERIAL', 'UK_HYBRID'] as const;

export type Unit = (typeof UNITS)[number];

const invalid = (what: string, value: unknown, rule: string) =>
  new RangeError(`Invalid ${what}: ${JSON.stringify(value)}. ${rule}`);

export function geohash(value: unknown): string {
  if (typeof value === 'string' && GEOHASH.test(value)) return value;
  throw invalid(
    'geohash',
    value,
    'Must be exactly 5 lowercase base32 characters (charset: 0-9, b-h, j-n, p-z; uppercase and the letters a/i/l/o are not valid).',
  );
}

export function lang(value: unknown): string {
  if (typeof value === 'string' && LANGUAGE_TAG.test(value)) return value;
  throw invalid(
    'BCP 47 lang tag',
    value,
    "Must be 2-3 lowercase letters (e.g. 'en'), optionally followed by a Titlecase 4-letter script (e.g. 'zh-Hant') and/or a 2-letter uppercase region (e.g. 'en-US') or 3-digit UN numeric region (e.g. 'xx-419').",
  );
}

export function woeid(value: unknown): number {
  if (typeof value === 'number' && Number.isInteger(value) && value > 0) return value;
  throw invalid('WOEID', value, 'Must be a positive integer (e.g. 2459115 for New York City).');
}

export function unit(value: unknown): Unit {
  // Returns the list's own entry, which has the type Unit without a cast.
  const known = UNITS.find((name) => name === value);
  if (known) return known;
  throw invalid('unit', value, "Must be one of: 'METRIC', 'IMPERIAL', 'UK_HYBRID'.");
}

function resolveTimeZone(timeZone: string): string {
  try {
    // The constructor throws for a zone it does not know; the catch replaces that error with one
    // that quotes the input.
    return new Intl.DateTimeFormat('en-US', { timeZone }).resolvedOptions().timeZone;
  } catch {
    throw new RangeError(`Invalid IANA time zone: ${JSON.stringify(timeZone)}`);
  }
}

/**
 * Returns the zone's name as the engine spells it: a browser may replace an alias, and Hermes keeps it. A fixed offset
 * is refused, because it would not follow daylight saving time.
 */
export function tz(timeZone: string): string {
  // The offset test runs on the resolved name, so '+0530' is caught as well where the engine
  // resolves it to '+05:30'.
  const name = resolveTimeZone(timeZone);
  if (!FIXED_OFFSET.test(name)) return name;
  throw new RangeError(
    `Time zone must be an IANA zone name, not a fixed offset: ${JSON.stringify(timeZone)}`,
  );
}

/**
 * Number.isInteger also refuses NaN and fractions such as 7.5.
 */
export const isHour = (value: number): boolean => Number.isInteger(value) && value >= 0 && value <= 23;

export const isQuarterHour = (minute: number): boolean => [0, 15, 30, 45].includes(minute);
