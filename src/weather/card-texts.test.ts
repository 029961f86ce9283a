import '@/i18n/set-up';
import { i18n, type Translate } from '@/i18n';
import {
  buildDayRowAccessibilityLabel,
  buildHourlyTileAccessibilityLabel,
  cleanConditionText,
  dailyPrecipPercentText,
  type DayTexts,
  hourlyPrecipPercentText,
  type HourTexts,
} from './card-texts';

const t = i18n.t as unknown as Translate;

it.each([
  ['Thunder-\nstorm', 'Thunderstorm'],
  ['Partly\nsunny', 'Partly sunny'],
  ['Nieder\u00ADschlag', 'Niederschlag'],
  ['Semi-dry', 'Semi-dry'],
  [null, ''],
])('cleans %j to "%s"', (text, expected) => {
  expect(cleanConditionText(text)).toBe(expected);
});

it.each([
  [{ value: 26, valueText: '26' }, '26'],
  [{ value: 25, valueText: '25' }, null],
  [{ value: null, valueText: '40' }, null],
  [undefined, null],
])('formats a probability of %j as %j', (precipitationProbability, expected) => {
  expect(hourlyPrecipPercentText({ precipitationProbability })).toBe(expected);
});

it('falls back to the numeric probability for a day without a valueText', () => {
  expect(dailyPrecipPercentText({ precipitationProbability: { value: 40 } })).toBe('40');
  expect(dailyPrecipPercentText({ precipitationProbability: { value: 25 } })).toBeNull();
});

const hour = { conditionText: 'Sunny', timeText: '3 PM', temperature: { valueText: '72' } };

it.each<[HourTexts, string]>([
  [hour, 'Sunny, 72 degrees at 3 PM'],
  [
    { ...hour, precipitationProbability: { value: 40, valueText: '40' } },
    'Sunny, 40% chance of precipitation, 72 degrees at 3 PM',
  ],
  [{ conditionIconName: 'Sunrise', timeText: '6:38 AM' }, 'Sunrise, at 6:38 AM'],
  [{ ...hour, temperature: null }, 'Sunny, at 3 PM'],
])('labels the hour %j', (texts, expected) => {
  expect(buildHourlyTileAccessibilityLabel(texts, t)).toBe(expected);
});

const day = {
  dayText: 'Monday',
  conditionText: 'Rain',
  lowTemperature: { valueText: '50' },
  highTemperature: { valueText: '61' },
};

it.each<[DayTexts, string]>([
  [day, 'Monday, Rain, low 50 degrees, high 61 degrees'],
  [
    { ...day, precipitationProbability: { value: 40 } },
    'Monday, Rain, 40% chance of precipitation, low 50 degrees, high 61 degrees',
  ],
  [{ ...day, highTemperature: null }, 'Monday, Rain, L 50°'],
  [{ ...day, lowTemperature: null, highTemperature: { valueText: '' } }, 'Monday, Rain'],
])('labels the day %j', (texts, expected) => {
  expect(buildDayRowAccessibilityLabel(texts, t)).toBe(expected);
});
