import { campaign, pickCopy } from './campaign';
import { isNight, maxAlertSeverity, resolveVerdict, toFahrenheit, toMph } from './verdict';

it.each([
  ['nothing known', {}, 'good'],
  ['little rain', { precipitationProbability: 24 }, 'good'],
  ['some rain', { precipitationProbability: 25 }, 'ok'],
  ['much rain', { precipitationProbability: 50 }, 'bad'],
  ['cold', { temperatureF: 59.9 }, 'bad'],
  ['cool', { temperatureF: 60 }, 'ok'],
  ['warm', { temperatureF: 65 }, 'good'],
  ['hot', { temperatureF: 98 }, 'good'],
  ['too hot', { temperatureF: 98.1 }, 'ok'],
  ['a breeze', { windGustMph: 25 }, 'good'],
  ['gusts', { windGustMph: 25.1 }, 'ok'],
  ['gusts on a cold day', { temperatureF: 50, windGustMph: 40 }, 'bad'],
  ['warm rain', { precipitationProbability: 60, temperatureF: 75 }, 'bad'],
  ['a yellow alert', { maxAlertSeverity: 'YELLOW', temperatureF: 75 }, 'ok'],
  ['a yellow alert on a wet day', { maxAlertSeverity: 'YELLOW', precipitationProbability: 50 }, 'bad'],
  ['an orange alert', { maxAlertSeverity: 'ORANGE', precipitationProbability: 0, temperatureF: 75 }, 'bad'],
  ['a red alert', { maxAlertSeverity: 'RED' }, null],
] as const)('the verdict on %s', (_, weather, verdict) => {
  expect(resolveVerdict(weather)).toBe(verdict);
});

it.each([
  [[null, 'YELLOW', 'ORANGE'], 'ORANGE'],
  [['RED', 'ORANGE'], 'RED'],
  [['UNHEARD_OF', 'YELLOW'], 'YELLOW'],
  [['UNHEARD_OF'], undefined],
  [[], undefined],
])('of the alerts %j counts %s', (severities, highest) => {
  expect(maxAlertSeverity(severities)).toBe(highest);
});

it('reads temperatures and winds in the units of the user', () => {
  const systems = ['IMPERIAL', 'METRIC', 'UK_HYBRID'] as const;
  expect(systems.map((units) => toFahrenheit(20, units))).toEqual([20, 68, 68]);
  expect(systems.map((units) => toMph(41, units))).toEqual([41, expect.closeTo(25.48), 41]);
  expect([toFahrenheit(null, 'METRIC'), toMph(undefined, 'METRIC')]).toEqual([null, undefined]);
});

it('is night from sunset to sunrise, and never where the sun does neither', () => {
  expect([99, 100, 199, 200].map((now) => isNight(now, 100, 200))).toEqual([true, false, false, true]);
  expect(isNight(99, null, 200)).toBe(false);
});

it('the guest says something else the next day, if he can', () => {
  const { good, ok } = campaign.copy.day;
  const sayings = (verdict: 'good' | 'ok') =>
    [1, 2, 31].map((day) => pickCopy('day', verdict, new Date(2026, 6, day)));
  expect(sayings('good')).toEqual([good[1], good[0], good[1]]);
  expect(sayings('ok')).toEqual([ok[0], ok[0], ok[0]]);
});
