import { ModuleImpression } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES } from '@/detail-sheets/condition-types';
import { isSouthernHemisphere, resolveMoonArtwork } from '@/detail-sheets/moon-artwork';
import { useOpenConditionDetails } from '@/detail-sheets/open-condition-details';
import { GetMoonDocument } from '@/graphql/documents';
import { useLocationScreen, useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { MoonCardView } from './moon-card-view';

const MODULE_NAME = CONDITION_DETAIL_MODULE_NAMES.moon;

export function MoonCard() {
  const { pageCoordinates } = useLocationScreen();
  const { data } = useLocationScreenWeatherQuery(GetMoonDocument);
  const openDetails = useOpenConditionDetails(MODULE_NAME);
  const today = data?.zarvoWeatherData?.forecasts?.today;
  const moon = today?.dayTime ?? today?.nightTime;
  const art = resolveMoonArtwork(moon);
  if (!pageCoordinates || !moon?.moonPhaseText || !art) return null;
  return (
    <ModuleImpression name={MODULE_NAME}>
      <MoonCardView
        moon={moon}
        art={art}
        isSouthernHemisphere={isSouthernHemisphere(pageCoordinates.latitude)}
        onPress={openDetails && (() => openDetails('moon'))}
      />
    </ModuleImpression>
  );
}
