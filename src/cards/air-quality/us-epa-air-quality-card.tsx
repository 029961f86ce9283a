import { ModuleImpression } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES } from '@/detail-sheets/condition-types';
import { useOpenConditionDetails } from '@/detail-sheets/open-condition-details';
import { GetUsEpaAirQualityDocument } from '@/graphql/documents';
import { useTranslation } from '@/i18n';
import { useLocationScreen, useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { AirQualityMessage } from './air-quality-parts';
import { UsEpaAirQualityCardView } from './us-epa-air-quality-card-view';
import { describeUsEpaReading } from './us-epa-reading';

const MODULE_NAME = CONDITION_DETAIL_MODULE_NAMES.airQuality;

/** Air quality on the US EPA index, where 0 is the cleanest. */
export function UsEpaAirQualityCard() {
  const { t } = useTranslation();
  const { pageCoordinates } = useLocationScreen();
  const { data, error, refetch } = useLocationScreenWeatherQuery(GetUsEpaAirQualityDocument);
  const openDetails = useOpenConditionDetails(MODULE_NAME);
  const airQuality = data?.zarvoWeatherData?.airQuality;
  if (!pageCoordinates || (!airQuality && !error)) return null;
  const reading = airQuality && describeUsEpaReading(airQuality, t);
  if (airQuality && !reading) return null;
  return (
    <ModuleImpression name={MODULE_NAME}>
      {reading ? (
        <UsEpaAirQualityCardView {...reading} onPress={openDetails && (() => openDetails('airQuality'))} />
      ) : (
        <AirQualityMessage onRetry={() => void refetch()} />
      )}
    </ModuleImpression>
  );
}
