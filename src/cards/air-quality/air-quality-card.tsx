import { useFeatures } from '@/core/features';
import { LegacyAirQualityCard } from './legacy-air-quality-card';
import { UsEpaAirQualityCard } from './us-epa-air-quality-card';

/** The details use the US EPA index, so the card does too whenever it can open them. */
export function AirQualityCard() {
  const { clickthroughConditionsEnabled } = useFeatures();
  return clickthroughConditionsEnabled ? <UsEpaAirQualityCard /> : <LegacyAirQualityCard />;
}
