import { ModuleImpression } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES } from '@/detail-sheets/condition-types';
import { useOpenConditionDetails } from '@/detail-sheets/open-condition-details';
import { useLocationScreen, useLocationScreenWeatherQuery } from '@/forecast/page-context';
import { GetUsEpaAirQualityDocument } from '@/graphql/documents';
import { useTranslation } from '@/i18n';
import { VStack } from '@design-system';
import { WeatherCard } from '../card-frame';
import { AirQualityHeader, AirQualityMessage, AirQualitySource } from './air-quality-parts';
import { describeUsEpaReading } from './us-epa-reading';
import { UsEpaScale } from './us-epa-scale';

const MODULE_NAME = CONDITION_DETAIL_MODULE_NAMES.airQuality;

/** The air on the scale of the US Environmental Protection Agency, on which 0 is the cleanest. */
export function UsEpaAirQualityCard() {
  const { t } = useTranslation();
  const { pageCoordinates } = useLocationScreen();
  const { data, error, refetch } = useLocationScreenWeatherQuery(GetUsEpaAirQualityDocument);
  const openDetails = useOpenConditionDetails(MODULE_NAME);
  const airQuality = data?.zarvoWeatherData?.airQuality;
  if (!pageCoordinates || (!airQuality && !error)) return null;
  if (!airQuality)
    return (
      <ModuleImpression name={MODULE_NAME}>
        <AirQualityMessage onRetry={() => void refetch()} />
      </ModuleImpression>
    );

  const reading = describeUsEpaReading(airQuality, t);
  if (!reading) return null;
  const onPress = openDetails && (() => openDetails('airQuality'));
  return (
    <ModuleImpression name={MODULE_NAME}>
      <WeatherCard onPress={onPress}>
        <VStack gap="4">
          <AirQualityHeader
            title={reading.title}
            descriptionText={reading.descriptionText}
            onPress={onPress}
          />
          <UsEpaScale {...reading} />
          <AirQualitySource partner={airQuality.source?.partnerText} />
        </VStack>
      </WeatherCard>
    </ModuleImpression>
  );
}
