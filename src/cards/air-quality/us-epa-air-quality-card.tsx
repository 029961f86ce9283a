import { ModuleImpression } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES } from '@/detail-sheets/condition-types';
import { useOpenConditionDetails } from '@/detail-sheets/open-condition-details';
import { GetUsEpaAirQualityDocument } from '@/graphql/documents';
import { useTranslation } from '@/i18n';
import { useLocationScreen, useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { VStack } from '@design-system';
import { WeatherCard } from '../card-frame';
import { AirQualityHeader, AirQualityMessage, AirQualitySource } from './air-quality-parts';
import { describeUsEpaReading, type UsEpaReading } from './us-epa-reading';
import { UsEpaScale } from './us-epa-scale';

const MODULE_NAME = CONDITION_DETAIL_MODULE_NAMES.airQuality;

/** The air on the scale of the US Environmental Protection Agency, on which 0 is the cleanest. */
export function UsEpaAirQualityCard() {
  const { t } = useTranslation();
  const { pageCoordinates } = useLocationScreen();
  const { data, error, loading, refetch } = useLocationScreenWeatherQuery(GetUsEpaAirQualityDocument);
  const openDetails = useOpenConditionDetails(MODULE_NAME);
  const airQuality = data?.zarvoWeatherData?.airQuality;
  if (loading || !pageCoordinates || (!airQuality && !error)) return null;
  const reading = airQuality && describeUsEpaReading(airQuality, t);
  if (airQuality && !reading) return null;
  return (
    <ModuleImpression name={MODULE_NAME}>
      {reading ? (
        <UsEpaAirQualityCardView
          reading={reading}
          partner={airQuality.source?.partnerText}
          onPress={openDetails && (() => openDetails('airQuality'))}
        />
      ) : (
        <AirQualityMessage onRetry={() => void refetch()} />
      )}
    </ModuleImpression>
  );
}

type UsEpaAirQualityCardViewProps = {
  reading: UsEpaReading;
  partner: string | null | undefined;
  /** Opens the details; absent while there are none. */
  onPress?: () => void;
};

const UsEpaAirQualityCardView = ({ reading, partner, onPress }: UsEpaAirQualityCardViewProps) => (
  <WeatherCard onPress={onPress}>
    <VStack gap="4">
      <AirQualityHeader title={reading.title} descriptionText={reading.descriptionText} onPress={onPress} />
      <UsEpaScale {...reading} />
      <AirQualitySource partner={partner} variant="legal1" />
    </VStack>
  </WeatherCard>
);
