/*
 * Connects the pollen query to its view and decides between skeleton, error card and view. The
 * placeholder states apply only when neither today nor the selected day has any types; otherwise
 * the view handles what is missing.
 */
import { GetPollenDocument } from '@/graphql/documents';
import type { GetPollenQuery } from '@/graphql/generated/graphql';
import { useTranslation } from '@/i18n';
import { dayIndexOf } from '../../condition-types';
import type { ConditionDescriptor, ContentProps, WeatherOf } from '../condition-descriptor';
import { ConditionChartErrorCard } from '../states/condition-chart-error-card';
import { PollenDetailsSkeleton } from './pollen-details-skeleton';
import { POLLEN_CARD_MIN_HEIGHT, PollenDetailsView } from './pollen-details-view';

type Weather = WeatherOf<GetPollenQuery>;

function PollenContent({
  weather,
  loading: pollenLoading,
  error,
  onRetry,
  selectedDay,
}: ContentProps<Weather>) {
  const { t } = useTranslation();
  const pollenDays = weather?.pollen?.forecasts?.daily?.days ?? [];
  // Some places have a forecast for today only.
  const isMissing = [0, dayIndexOf(selectedDay)].every((index) => !pollenDays[index]?.types);
  // Today is null when only its summary is cached. No error tells then that an earlier response has failed.
  const hasFailed = error || pollenDays[0] === null;
  // Loading is checked before failure, so a reload after an error shows the skeleton instead of
  // the old error.
  if (isMissing && pollenLoading) return <PollenDetailsSkeleton label={t('forecast.loadingWeather')} />;
  if (isMissing && hasFailed)
    return (
      <ConditionChartErrorCard condition="pollen" minHeight={POLLEN_CARD_MIN_HEIGHT} onRetry={onRetry} />
    );
  // Also reached when nothing is loading and nothing has failed, and when only today has data but
  // tomorrow is selected. The view has a text for both.
  return <PollenDetailsView days={pollenDays} selectedDay={selectedDay} />;
}

/**
 * With this fetch policy a complete cached response is used without a network request.
 */
export const pollen: ConditionDescriptor<Weather> = {
  icon: 'Pollen',
  query: { document: GetPollenDocument, fetchPolicy: 'cache-first' },
  view: PollenContent,
  summary: 'POLLEN',
  rows: {
    scale: 'pollenScale',
    factsOf: (weather) => ({ source: weather?.pollen?.source?.partnerText }),
  },
};
