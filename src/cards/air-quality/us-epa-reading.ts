import { epaGradientStops, isKnownEpaCategory } from '@/detail-sheets/air-quality-scale';
import type { UsEpaAirQuality } from '@/graphql/documents/air-quality';
import type { At } from '@/graphql/response-types';
import type { Translate } from '@/i18n';
import { getAttributionText } from './attribution';

export type UsEpaReading = {
  title: string;
  descriptionText: string;
  scoreText: string;
  scoreAccessibilityLabel: string;
  attributionText?: string;
  aqi: number;
  scaleMinimum: number | null;
  scaleMaximum: number | null;
  categories: At<UsEpaAirQuality, 'index.categories'>;
  /** False when the scale is invalid, or the reading's unit or category does not belong to it. */
  showScale: boolean;
};

/** Validates a response and derives the view's props. Null without a US EPA reading. */
export function describeUsEpaReading(
  { index, conditions, source }: UsEpaAirQuality,
  t: Translate,
): UsEpaReading | null {
  const { aqi, category } = conditions?.reading ?? {};
  const value = aqi?.value;
  if (index?.kind !== 'US_EPA' || typeof value !== 'number' || !Number.isFinite(value)) return null;

  const { scaleMinimum, scaleMaximum: maximum } = index;
  const isScaleValid = scaleMinimum !== null && maximum !== null && maximum > scaleMinimum;
  const showScale = isScaleValid && aqi?.unit === 'US_EPA_AQI' && isKnownEpaCategory(category?.kind);
  const score = aqi?.valueText || String(value);
  return {
    title: category?.levelText || t('forecast.airQuality.defaultTitle'),
    descriptionText: category?.descriptionText ?? '',
    scoreText: showScale ? t('forecast.airQuality.usEpaScoreOutOfMaximum', { score, maximum }) : score,
    scoreAccessibilityLabel: showScale
      ? t('forecast.airQuality.usEpaScoreAccessibilityLabel', { score, maximum })
      : t('forecast.airQuality.scoreAccessibilityLabel', { score }),
    attributionText: getAttributionText(source, t),
    aqi: value,
    scaleMinimum,
    scaleMaximum: maximum,
    categories: index.categories ?? [],
    showScale,
  };
}

/** The scale's gradient. Null also when the categories are invalid, which leaves the score's text as it is. */
export const getScaleStops = ({ showScale, categories, scaleMinimum, scaleMaximum }: UsEpaReading) =>
  showScale ? epaGradientStops(categories, scaleMinimum, scaleMaximum) : null;

/** The start offset that centres an element on `ratio` of the scale, clamped so that it stays inside. */
export const startOnScale = (ratio: number, scaleWidth: number, width: number): number =>
  Math.min(Math.max(ratio * scaleWidth - width / 2, 0), Math.max(scaleWidth - width, 0));
