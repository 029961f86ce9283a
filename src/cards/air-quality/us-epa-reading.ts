import {
  clampedAqiRatio,
  type EpaGradientStop,
  epaGradientStops,
  isKnownEpaCategory,
} from '@/detail-sheets/air-quality-scale';
import type { UsEpaAirQuality } from '@/graphql/documents/air-quality';
import type { Translate } from '@/i18n';

export type UsEpaReading = {
  title: string;
  descriptionText: string;
  scoreText: string;
  spokenScore: string;
  /** Where the reading lies on the scale, from 0 to 1. */
  ratio: number;
  /** The colours of the scale. Null where the reading cannot be trusted to belong to it. */
  stops: EpaGradientStop[] | null;
};

/** What the card says about the air. Null without a reading on the US scale. */
export function describeUsEpaReading(
  { index, conditions }: UsEpaAirQuality,
  t: Translate,
): UsEpaReading | null {
  const { aqi, category } = conditions?.reading ?? {};
  const value = aqi?.value;
  if (index?.kind !== 'US_EPA' || typeof value !== 'number' || !Number.isFinite(value)) return null;

  const { scaleMinimum: minimum, scaleMaximum: maximum } = index;
  const isScale = minimum !== null && maximum !== null && maximum > minimum;
  const isOnScale = isScale && aqi?.unit === 'US_EPA_AQI' && isKnownEpaCategory(category?.kind);
  const score = aqi?.valueText || String(value);
  const texts = isOnScale
    ? {
        scoreText: t('forecast.airQuality.usEpaScoreOutOfMaximum', { score, maximum }),
        spokenScore: t('forecast.airQuality.usEpaScoreAccessibilityLabel', { score, maximum }),
      }
    : { scoreText: score, spokenScore: t('forecast.airQuality.scoreAccessibilityLabel', { score }) };
  return {
    ...texts,
    title: category?.levelText || t('forecast.airQuality.defaultTitle'),
    descriptionText: category?.descriptionText ?? '',
    ratio: clampedAqiRatio(value, maximum, minimum),
    stops: isOnScale ? epaGradientStops(index.categories ?? [], minimum, maximum) : null,
  };
}

/**
 * How far from the start of the scale something begins that is centred on a reading. At the ends of the scale it
 * stays inside.
 */
export const startOnScale = (ratio: number, scaleWidth: number, width: number): number =>
  Math.min(Math.max(ratio * scaleWidth - width / 2, 0), Math.max(scaleWidth - width, 0));
