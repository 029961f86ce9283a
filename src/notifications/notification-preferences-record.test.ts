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
  ['a place written as text', record({ severe: { ...severe, locations: ['2459115'] } }), false],
  ['no place', record({ daily: { ...daily, locations: [0] } }), false],
  ['half a place', record({ daily: { ...daily, locations: [1.5] } }), false],
  ['a time between the quarters', record({ daily: { ...daily, time: '08:10' } }), false],
  ['a switch written as text', record({ daily: { ...daily, enabled: 'true' } }), false],
  ['half of the preferences', record({ daily: null }), false],
  ['no preferences', { version: 1, preferences: null }, false],
  ['nothing', null, false],
  ['a text', 'preferences', false],
])('checks a record with %s', (_, value, expected) => {
  expect(isPersistedNotificationPreferencesPayload(value)).toBe(expected);
});

it('takes the quarters of a day for daily times', () => {
  const values = ['00:00', '23:45', '8:00', '24:00', '08:10', '08:00:00', ' 08:00', '08:00\n', 800, null];
  expect(values.filter(isValidDailyTime)).toEqual(['00:00', '23:45']);
});
