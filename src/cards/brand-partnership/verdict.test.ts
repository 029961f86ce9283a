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
  [['UNKNOWN', 'YELLOW'], 'YELLOW'],
  [['UNKNOWN'], undefined],
  [[], undefined],
])('the highest severity of %j is %s', (severities, highest) => {
  expect(maxAlertSeverity(severities)).toBe(highest);
});

it('converts temperatures and gusts from each unit system', () => {
  const systems = ['IMPERIAL', 'METRIC', 'UK_HYBRID'] as const;
  expect(systems.map((units) => toFahrenheit(20, units))).toEqual([20, 68, 68]);
  expect(systems.map((units) => toMph(41, units))).toEqual([41, expect.closeTo(25.48), 41]);
  expect([toFahrenheit(null, 'METRIC'), toMph(undefined, 'METRIC')]).toEqual([null, undefined]);
});

it('is night from sunset to sunrise, and never without both times', () => {
  const at = (time: string) => `2026-07-01T${time}:00Z`;
  const nights = ['05:59', '06:00', '19:59', '20:00'].map((now) =>
    isNight(new Date(at(now)), at('06:00'), at('20:00')),
  );
  expect(nights).toEqual([true, false, false, true]);
  expect([null, 'soon'].map((sunrise) => isNight(new Date(at('23:00')), sunrise, at('20:00')))).toEqual([
    false,
    false,
  ]);
});

it('rotates the quips by the day of the month', () => {
  const { good, ok } = campaign.copy.day;
  const quips = (verdict: 'good' | 'ok') =>
    [1, 2, 31].map((day) => pickCopy('day', verdict, new Date(2026, 6, day)));
  expect(quips('good')).toEqual([good[1], good[0], good[1]]);
  expect(quips('ok')).toEqual([ok[0], ok[0], ok[0]]);
});
