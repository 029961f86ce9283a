import {
  DEFAULT_NOTIFICATION_PREFERENCES,
  isPersistedNotificationPreferencesPayload,
  isValidDailyTime,
} from './notification-preferences-record';

const { severe, daily } = DEFAULT_NOTIFICATION_PREFERENCES;
const record = (part: object) => ({ version: 1, preferences: { severe, daily, ...part } });

it.each([
  ['the defaults', record({}), true],
  ['nothing chosen', record({ severe: { enabled: true, severities: [], locations: [] } }), true],
  ['places', record({ daily: { ...daily, locations: ['current', 2459115] } }), true],
  ['an unknown tier', record({ severe: { ...severe, severities: ['extreme', 'mild'] } }), false],
  ['a WOEID as a string', record({ severe: { ...severe, locations: ['2459115'] } }), false],
  ['a WOEID of 0', record({ daily: { ...daily, locations: [0] } }), false],
  ['a fractional WOEID', record({ daily: { ...daily, locations: [1.5] } }), false],
  ['a time off the quarter hour', record({ daily: { ...daily, time: '08:10' } }), false],
  ['a boolean as a string', record({ daily: { ...daily, enabled: 'true' } }), false],
  ['no daily preferences', record({ daily: null }), false],
  ['no preferences', { version: 1, preferences: null }, false],
  ['nothing', null, false],
  ['a text', 'preferences', false],
])('validates a record with %s', (_, value, expected) => {
  expect(isPersistedNotificationPreferencesPayload(value)).toBe(expected);
});

it('accepts only HH:MM on a quarter hour as a daily time', () => {
  const values = ['00:00', '23:45', '8:00', '24:00', '08:10', '08:00:00', ' 08:00', '08:00\n', 800, null];
  expect(values.filter(isValidDailyTime)).toEqual(['00:00', '23:45']);
});
