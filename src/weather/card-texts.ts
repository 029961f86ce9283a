import type { Translate } from '@/i18n';

/** Any text of the service may be missing. */
type OptionalText = string | null | undefined;
type Measurement = { value?: number | null; valueText?: OptionalText } | null;

export type HourTexts = {
  conditionIconName?: OptionalText;
  conditionText?: OptionalText;
  timeText?: OptionalText;
  temperature?: Measurement;
  precipitationProbability?: Measurement;
};

export type DayTexts = {
  dayText?: OptionalText;
  conditionText?: OptionalText;
  lowTemperature?: Measurement;
  highTemperature?: Measurement;
  precipitationProbability?: Measurement;
};

/** In percent. Only a higher probability is shown. */
const PRECIPITATION_THRESHOLD = 25;

const sunEventIcons = new Set<OptionalText>(['Sunrise', 'Sunset']);

/** Soft hyphens, and hyphens where the service has broken a word across lines. */
const wordBreaks = /\u00AD|-\r?\n/g;

export const cleanConditionText = (text: OptionalText): string =>
  (text ?? '').replace(wordBreaks, '').replace(/\r?\n/g, ' ');

/** The service inserts sunrise and sunset between the hours. Only the icon name identifies them. */
export const isSunEvent = ({ conditionIconName }: HourTexts): boolean => sunEventIcons.has(conditionIconName);

const showsPrecip = ({ precipitationProbability }: HourTexts | DayTexts): boolean =>
  (precipitationProbability?.value ?? 0) > PRECIPITATION_THRESHOLD;

export const hourlyPrecipPercentText = (hour: HourTexts): string | null =>
  showsPrecip(hour) ? (hour.precipitationProbability?.valueText ?? null) : null;

/** Unlike an hour, a day falls back to the numeric value. */
export function dailyPrecipPercentText(day: DayTexts): string | null {
  const { value, valueText } = day.precipitationProbability ?? {};
  return showsPrecip(day) ? (valueText ?? String(value)) : null;
}

export function buildHourlyTileAccessibilityLabel(hour: HourTexts, t: Translate): string {
  const condition = cleanConditionText(hour.conditionText ?? hour.conditionIconName);
  const time = hour.timeText ?? '';
  const temperature = hour.temperature?.valueText;
  // An hour without a temperature borrows the sun event's pattern: "Sunny, at 3 PM".
  if (isSunEvent(hour) || !temperature)
    return t('comingUp.hourlySunEventAccessibilityLabel', { event: condition, time });

  const texts = { condition, time, temperature };
  const precip = hourlyPrecipPercentText(hour);
  return precip === null
    ? t('comingUp.hourlyTileAccessibilityLabel', texts)
    : t('comingUp.hourlyTileAccessibilityLabelWithPrecip', { ...texts, precip });
}

/** The full label needs both temperatures. A single one uses the short form: "H 61°". */
export function buildLowHighAccessibilityLabel(day: DayTexts, t: Translate): string {
  const low = day.lowTemperature?.valueText;
  const high = day.highTemperature?.valueText;
  if (low && high) return t('todayForecast.lowHighAccessibilityLabel', { low, high });
  const value = low || high;
  if (!value) return '';
  return `${t(low ? 'share.card.lowPrefix' : 'share.card.highPrefix')} ${t('common.temperatureValue', { value })}`;
}

export function buildDayRowAccessibilityLabel(day: DayTexts, t: Translate): string {
  const texts = {
    day: day.dayText ?? '',
    condition: cleanConditionText(day.conditionText),
    low: day.lowTemperature?.valueText ?? '',
    high: day.highTemperature?.valueText ?? '',
  };
  const precip = dailyPrecipPercentText(day);
  if (!texts.low || !texts.high) {
    const parts = [
      texts.day,
      texts.condition,
      precip && `${precip}%`,
      buildLowHighAccessibilityLabel(day, t),
    ];
    return parts.filter(Boolean).join(', ');
  }
  return precip === null
    ? t('comingUp.dayRowAccessibilityLabel', texts)
    : t('comingUp.dayRowAccessibilityLabelWithPrecip', { ...texts, precip });
}
