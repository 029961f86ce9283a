/*
 * Turns air quality hours into what the bar chart and the readings show: bar points with spoken
 * labels, score texts and the colour of a category. The functions accept missing hours and
 * readings, and mark the gaps with null, undefined or a text for "unavailable".
 */
import type { AirQualityHour } from '@/graphql/documents/air-quality';
import type { Translate } from '@/i18n';
import { EPA_CATEGORY_COLORS, isKnownEpaCategory } from '../../air-quality-scale';
import type { HourlyBarPoint } from '../../hourly-chart/hourly-points';
import type { LevelColor } from '../../level-color';
import { isFiniteNumber } from '../../numbers';
import { pointOfHour } from '../hourly/hours';

/** "42/500", or "42" on a scale without a usable maximum. Null without a value. */
export function scoreText(valueText: string | null | undefined, maximum: number | null | undefined) {
  // Tests the text, not a number, so a score of "0" is kept.
  if (!valueText) return null;
  return isFiniteNumber(maximum) && maximum > 0 ? `${valueText}/${maximum}` : valueText;
}

export function airQualityPoints(
  t: Translate,
  hours: readonly (AirQualityHour | null)[],
  scaleMaximum: number | null | undefined,
): HourlyBarPoint[] {
  // A null hour still gives a point, so positions in the result match those in `hours`. The view
  // relies on this when it uses the selected index on both lists.
  return hours.map((hour, position) => ({
    ...pointOfHour(hour, position),
    value: hour?.reading?.aqi?.value ?? null,
    accessibilityLabel: [
      hour?.timeText,
      t(`conditions.details.airQuality.${hour?.observed ? 'observed' : 'forecast'}`),
      hour?.reading?.category?.levelText,
      scoreText(hour?.reading?.aqi?.valueText, scaleMaximum),
    ]
      .map((part) => part || t('conditions.details.unavailable'))
      .join(', '),
  }));
}

/** The EPA colours apply only to readings on the EPA index. */
export function categoryColorOf(hour: AirQualityHour | null | undefined): LevelColor | undefined {
  // Undefined for another unit or an unknown category. The caller then picks its own neutral bar
  // colour.
  const { aqi, category } = hour?.reading ?? {};
  return aqi?.unit === 'US_EPA_AQI' && isKnownEpaCategory(category?.kind)
    ? EPA_CATEGORY_COLORS[category.kind]
    : undefined;
}
