import { useFeatures } from '@/core/features';
import { LegacyAirQualityCard } from './legacy-air-quality-card';
import { UsEpaAirQualityCard } from './us-epa-air-quality-card';

/** The air at the page's place, on the scale that the details use as long as there are details. */
export function AirQualityCard() {
  const { clickthroughConditionsEnabled } = useFeatures();
  return clickthroughConditionsEnabled ? <UsEpaAirQualityCard /> : <LegacyAirQualityCard />;
}
