/*
 * Prepares wind data for the chart and the texts around it: bar points with gust peaks, the
 * chart's range, spoken and visible speeds, and direction arrows. Speeds are read from the hour's
 * entry for the chosen unit, while category, gustiness and direction come from its `mph` entry
 * whatever the unit. Lists made from hours keep their length and order, so that the view can match
 * bars, arrows and hours by index.
 */
import type { DetailsHour } from '@/graphql/documents/condition-details';
import type { Translate } from '@/i18n';
import { formatInstant } from '@/i18n/format-instant';
import type { IconName } from '@packages/design-system';
import type { ChartDomain } from '../../hourly-chart/bar-geometry';
import type { HourlyBarPoint } from '../../hourly-chart/hourly-points';
import { isFiniteNumber } from '../../numbers';
import { pointOfHour } from '../hourly/hours';
import { measurementText, type MeasurementTexts } from '../measurement-text';

/**
 * The order is that of the unit menu. Each name is also the field of an hour that holds its
 * speeds, and a key of the floors below.
 */
export const WIND_SPEED_UNITS = ['mph', 'kph', 'knots'] as const;
export type WindSpeedUnit = (typeof WIND_SPEED_UNITS)[number];

/** 10 mph in each unit: a calm day must not look like a stormy one. */
const WIND_DOMAIN_FLOORS = { mph: 10, kph: 16.09344, knots: (10 * 1609.344) / 1852 };
/**
 * Leaves a tenth of the highest speed free above the tallest bar.
 */
const HEADROOM = 1.1;

const WIND_DIRECTION_ICON_NAMES = [
  'ArrowUp',
  'ArrowDown',
  'ArrowLeft',
  'ArrowRight',
  'DiagonalRightUp',
  'DiagonalRightDown',
  'DiagonalLeftUp',
  'DiagonalLeftDown',
] as const satisfies IconName[];

type Hour = DetailsHour | null | undefined;

export function getWindChartDomain(
  points: readonly Pick<HourlyBarPoint, 'value' | 'peakValue'>[],
  unit: WindSpeedUnit,
): ChartDomain {
  // Gusts count too, since they rise above the speed. With a speed of 12 and a gust of 20 mph the
  // range ends at 22; with 5 mph at most, 5.5 is below the floor and it ends at 10. Without any
  // finite speed the floor applies as well.
  const speeds = points.flatMap(({ value, peakValue }) => [value, peakValue]).filter(isFiniteNumber);
  return [0, Math.max(WIND_DOMAIN_FLOORS[unit], Math.max(0, ...speeds) * HEADROOM)];
}

export const speedText = (t: Translate, speed: MeasurementTexts | null | undefined): string | null =>
  measurementText(speed, (value, unit) => t('conditions.details.wind.speedValue', { value, unit }));

// The query selects the category and the direction on `mph` only; they apply to every unit.

export function describeWind(t: Translate, hour: Hour): string | null | undefined {
  const category = hour?.mph?.categoryText;
  return category && hour.mph?.gusty
    ? t('conditions.details.wind.categoryWithGusts', { category })
    : category;
}

/**
 * Looking the name up in the list both narrows its type and leaves out an unknown name, which then
 * draws no arrow.
 */
export const arrowOf = (hour: Hour): IconName | undefined =>
  WIND_DIRECTION_ICON_NAMES.find((name) => name === hour?.mph?.iconName);

export function windPoints(t: Translate, hours: readonly (DetailsHour | null)[], unit: WindSpeedUnit) {
  const unavailable = t('conditions.details.unavailable');
  return hours.map((hour, position): HourlyBarPoint => {
    // An hour without an entry for this unit still gives a point, with null values and texts that
    // say unavailable.
    const { speed, gustSpeed } = hour?.[unit] ?? {};
    return {
      ...pointOfHour(hour, position),
      value: speed?.value ?? null,
      peakValue: gustSpeed?.value ?? null,
      accessibilityLabel: t('conditions.details.wind.hourAccessibilityLabel', {
        time: hour?.timeText || unavailable,
        category: hour?.mph?.categoryText || unavailable,
        speed: speedText(t, speed) ?? unavailable,
        gust: speedText(t, gustSpeed) ?? unavailable,
        direction: hour?.mph?.directionText || unavailable,
      }),
    };
  });
}

/** Gives the hour of the day, 0 to 23, of a time in epoch seconds. Null without a zone that the platform knows. */
function getLocalHourFormatter(timeZone: string | undefined): ((time: number) => number) | null {
  // The locale fixes the calendar and Latin digits, because `parseInt` cannot read the digits of
  // some other languages.
  const place = { language: 'en-US-u-ca-gregory-nu-latn', timeZone };
  const hourOf = (time: number) =>
    parseInt(formatInstant(time * 1000, { hour: 'numeric', hourCycle: 'h23' }, place) ?? '', 10);
  // Tries time 0 once: a zone that cannot be formatted gives an empty text, which parses to `NaN`,
  // and so no formatter.
  return timeZone && !Number.isNaN(hourOf(0)) ? hourOf : null;
}

/** The arrow under each bar. Only every second one fits, so they go under the even local hours. */
export function directionArrows(
  hours: readonly Hour[],
  timeZone: string | undefined,
): (IconName | undefined)[] {
  // Made once for the whole list. Without a known zone no bar gets an arrow, since even hours
  // cannot be told from odd ones.
  const localHourOf = getLocalHourFormatter(timeZone);
  return hours.map((hour) => {
    const time = hour?.forecastTime;
    return localHourOf && isFiniteNumber(time) && localHourOf(time) % 2 === 0 ? arrowOf(hour) : undefined;
  });
}
