/*
 * Table-driven tests for the validators, the topic names and the conversion of a local time to a
 * UTC slot. The expected topic names are written out in full, so a change of format that would
 * make stored receipts stale fails here.
 */
import { buildTopicName, type DailyTopicDimensions, type TopicType } from './topics';
import { deriveUtcSlot } from './utc-slot';
import { geohash, lang, tz, unit, woeid } from './validators';

// The slot tests pin the date, which must not leak into later tests.
afterEach(() => vi.useRealTimers());

// Each row holds a label, the validator, values returned unchanged and values refused. The geohash
// ending in a line break guards the end anchor of the pattern.
it.each<[string, (value: never) => unknown, unknown[], unknown[]]>([
  ['geohash', geohash, ['dr5ru'], ['DR5RU', 'dr5r', 'dr5rua', 'dr5ra', 'dr5rl', 'dr5ru\n', 12345]],
  [
    'lang',
    lang,
    ['en', 'en-US', 'zh-Hant', 'zh-Hant-TW', 'es-419'],
    ['EN', 'en-us', 'en_US', 'zh-hant', 'en-US-x'],
  ],
  ['tz', tz, ['America/New_York'], ['Mars/Olympus', '+05:30']],
  ['woeid', woeid, [2459115], [0, -1, 1.5, '12']],
  ['unit', unit, ['UK_HYBRID'], ['metric']],
])('validates a %s and names a refused value', (_, validate, valid, refused) => {
  for (const value of valid) expect(validate(value as never)).toBe(value);
  for (const value of refused) {
    expect(() => validate(value as never)).toThrow(RangeError);
    // The message quotes the value as JSON, so the string '12' shows its quotation marks.
    expect(() => validate(value as never)).toThrow(`: ${JSON.stringify(value)}`);
  }
});

it('corrects the spelling of a time zone', () => {
  expect(tz('america/new_york')).toBe('America/New_York');
});

const daily: DailyTopicDimensions = {
  woeid: 2459115,
  lang: 'en-US',
  unit: 'UK_HYBRID',
  utc_hour: 12,
  utc_minute: 0,
  tz: 'America/New_York',
  target_local_hour: 7,
  target_local_minute: 0,
};

// Characters outside the permitted set become a percent sign and their UTF-16 code in hex. A tab
// is padded to %09, and the emoji gives two codes, %D83D and %DE00, one for each surrogate.
it.each([
  [{}, '0700-America_New_York'],
  [{ tz: 'Etc/GMT+5', target_local_hour: 0 }, '0000-Etc_GMT%2B5'],
  [{ tz: 'America/Port-au-Prince', target_local_minute: 45 }, '0745-America_Port-au-Prince'],
  [{ tz: 'a/b/\t%é😀' }, '0700-a_b_%09%25%E9%D83D%DE00'],
])('builds the daily topic for %j', (change, ending) => {
  expect(buildTopicName('daily', { ...daily, ...change })).toBe(`daily-2459115-en-US-uk_hybrid-${ending}`);
});

it('builds the area topics, and refuses a bad time or type', () => {
  const area = { geohash: 'dr5ru', lang: 'en-US' };
  expect(buildTopicName('severe', { ...area, severity: 'red' })).toBe('severe-dr5ru-en-US-red');
  expect(buildTopicName('precip', area)).toBe('precip-dr5ru-en-US');
  expect(() => buildTopicName('daily', { ...daily, target_local_hour: 24 })).toThrow('target_local_hour: 24');
  expect(() => buildTopicName('daily', { ...daily, target_local_minute: 10 })).toThrow(
    'target_local_minute: 10',
  );
  // The cast gets an unknown type past the compiler to reach the check at run time.
  expect(() => buildTopicName('hourly' as TopicType, area)).toThrow('Unknown notification type: hourly');
});

// Each row gives the current UTC time, the zone, the local time and the expected slot. In
// Kathmandu it is already 02:35 the next day, so the raw offset is -1095 minutes instead of 345.
// 420 + 1095 = 1515, which wraps to 75, or 01:15.
it.each([
  ['01-15T05:10', 'America/New_York', [7, 0], [12, 0]],
  ['07-15T02:00', 'America/New_York', [7, 0], [11, 0]],
  ['01-15T20:50', 'Asia/Kathmandu', [7, 0], [1, 15]],
  ['01-15T11:00', 'Pacific/Kiritimati', [7, 0], [17, 0]],
  ['01-15T23:30', 'Europe/Paris', [0, 0], [23, 0]],
  ['01-15T03:00', 'Pacific/Honolulu', [23, 45], [9, 45]],
] as const)('derives the UTC slot on %s in %s', (now, zone, [hour, minute], [utc_hour, utc_minute]) => {
  vi.setSystemTime(`2026-${now}:00Z`);
  expect(deriveUtcSlot(hour, minute, zone)).toEqual({ utc_hour, utc_minute });
});
