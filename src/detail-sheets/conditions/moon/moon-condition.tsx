/*
 * Describes the moon condition to the sheet: which query to run and which component draws its
 * result. The content component unpacks days, time zone and hemisphere from the weather and passes
 * them to the view.
 */
import { useTranslation } from '@/i18n';
import { isSouthernHemisphere } from '../../moon-artwork';
import type { ConditionDescriptor } from '../condition-descriptor';
import { type ForecastProps, forecastQuery } from '../forecast-query';
import { MoonDetailsSkeleton } from './moon-details-skeleton';
import { MoonDetailsView } from './moon-details-view';

function MoonContent({ weather, loading: moonLoading }: ForecastProps) {
  const { t } = useTranslation();
  const moonDays = weather?.forecasts?.daily?.days ?? [];
  const moonTimeZone = weather?.location?.timezoneId ?? undefined;
  const moonIsSouthernHemisphere = isSouthernHemisphere(weather?.location?.latitude);
  // Days already at hand stay on screen during a reload. An empty list after loading goes on to
  // the view, which has its own empty card.
  if (moonDays.length === 0 && moonLoading)
    return <MoonDetailsSkeleton label={t('conditions.details.moon.loading')} />;
  return (
    <MoonDetailsView
      days={moonDays}
      timeZone={moonTimeZone}
      isSouthernHemisphere={moonIsSouthernHemisphere}
    />
  );
}

export const moon: ConditionDescriptor = {
  icon: 'CrescentMoon',
  query: forecastQuery,
  view: MoonContent,
  showsAllDays: true,
  summary: 'MOON',
};
