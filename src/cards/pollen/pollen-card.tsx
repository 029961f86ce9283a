import { ModuleImpression } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES } from '@/detail-sheets/condition-types';
import { useOpenConditionDetails } from '@/detail-sheets/open-condition-details';
import { GetPollenDocument } from '@/graphql/documents';
import { useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { todaysTypes } from '@/weather/pollen-kinds';
import { WeatherCardMessage } from '../card-frame';
import { PollenCardView } from './pollen-card-view';

const MODULE_NAME = CONDITION_DETAIL_MODULE_NAMES.pollen;
const message = { iconName: 'Pollen', titleKey: 'pollen.title' } as const;

export function PollenCard() {
  const { data, error, refetch } = useLocationScreenWeatherQuery(GetPollenDocument);
  const openDetails = useOpenConditionDetails(MODULE_NAME);
  const pollen = data?.zarvoWeatherData?.pollen;
  if (!pollen && !error) return null;

  function renderContent() {
    if (!pollen)
      return <WeatherCardMessage {...message} messageKey="pollen.error" onRetry={() => void refetch()} />;
    const types = todaysTypes(pollen);
    if (types.length === 0) return <WeatherCardMessage {...message} messageKey="pollen.empty" />;
    return <PollenCardView pollenTypes={types} onPress={openDetails && (() => openDetails('pollen'))} />;
  }
  return <ModuleImpression name={MODULE_NAME}>{renderContent()}</ModuleImpression>;
}
