/*
 * Turns the hours of a daylight window into what the UV chart shows and speaks: bar points, a
 * colour for the selected bar and texts for screen readers. `uvTexts` words a single hour, and
 * `uvPoints` uses it for each bar's label. The sun times replace the hour's own label only at an
 * end of the window that is marked as a sunrise or sunset slot.
 */
import type { DetailsHour } from '@/graphql/documents/condition-details';
import type { Translate } from '@/i18n';
import type { ThemeName, ThemeTokens } from '@packages/design-system';
import type { HourlyBarPoint } from '../../hourly-chart/hourly-points';
import { type LevelColor, resolveLevelColor } from '../../level-color';
import type { SunTimes, UvDaylightWindow } from './daylight-window';

/**
 * Only a level found in this list goes into a translation key, so an unknown one reads as
 * unavailable instead of as a raw key.
 */
const UV_LEVELS = ['LOW', 'MODERATE', 'HIGH', 'VERY_HIGH', 'EXTREME'] as const;

const UV_LEVEL_CHART_COLORS = new Map<string | null | undefined, LevelColor>([
  ['LOW', ['green-7', 'green-9']],
  ['MODERATE', ['yellow-6', 'yellow-9']],
  ['HIGH', ['orange-7', 'orange-11']],
  ['VERY_HIGH', ['red-9', 'red-9']],
]);

/** Any other level takes the brand's violet, which is also the customary colour of "extreme". */
export function getUvChartColor(theme: ThemeTokens, themeName: ThemeName | undefined, level?: string | null) {
  const color = UV_LEVEL_CHART_COLORS.get(level);
  return color ? resolveLevelColor(theme, themeName ?? 'dark', color) : theme.colors.background.brand;
}

/** An hour's level and index in words. */
export function uvTexts(t: Translate, hour: DetailsHour | undefined): { level: string; value: string } {
  // In the data, `index` holds the name of the level, while `level` holds the number and its text.
  const level = UV_LEVELS.find((one) => one === hour?.uvIndex?.index);
  const value = hour?.uvIndex?.level?.valueText;
  const unavailable = t('conditions.details.unavailable');
  return {
    level: level ? t(`conditions.details.uvIndex.levels.${level}`) : unavailable,
    value: value ? t('conditions.details.uvIndex.value', { value }) : unavailable,
  };
}

export function uvPoints(t: Translate, daylight: UvDaylightWindow): HourlyBarPoint[] {
  const { hours, firstLabel, lastLabel, showsSunset } = daylight;
  function labelOf(hour: DetailsHour, index: number) {
    // The sunset is tested first: when its slot is the only hour left, that hour is both first and
    // last, and takes the sunset's label.
    if (showsSunset && index === hours.length - 1) return lastLabel;
    return index === 0 ? firstLabel : hour.timeText;
  }
  return hours.map((hour, index) => ({
    id: String(hour.forecastTime),
    time: hour.forecastTime,
    timeLabel: labelOf(hour, index),
    value: hour.uvIndex?.level?.value ?? null,
    accessibilityLabel: t('conditions.details.uvIndex.hourAccessibilityLabel', {
      time: hour.timeText || t('conditions.details.unavailable'),
      ...uvTexts(t, hour),
    }),
  }));
}

/** The chart's accessibility label, including the sun times that its icons mark. */
export function describeUvChart(
  t: Translate,
  daylight: UvDaylightWindow,
  sunTimes: SunTimes | null | undefined,
) {
  // Either value is false or empty when its icon is not shown or its text is missing, and the
  // filter then drops that part of the label.
  const sunrise = daylight.showsSunrise && sunTimes?.sunriseTimeText;
  const sunset = daylight.showsSunset && sunTimes?.sunsetTimeText;
  return [
    t('conditions.details.uvIndex.chartAccessibilityLabel'),
    sunrise && t('todayForecast.sunriseAccessibilityLabel', { time: sunrise }),
    sunset && t('todayForecast.sunsetAccessibilityLabel', { time: sunset }),
  ]
    .filter(Boolean)
    .join(', ');
}
