import type { UsEpaAirQuality } from '@/graphql/documents/air-quality';
import type { Translate } from '@/i18n';

export const getAttributionText = (source: UsEpaAirQuality['source'], t: Translate): string | undefined =>
  source?.partnerText
    ? t('forecast.airQuality.aqiSourceAttribution', { partner: source.partnerText })
    : undefined;
