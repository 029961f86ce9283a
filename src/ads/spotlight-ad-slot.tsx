import { useTornelAdPlacement } from '@/core/features';
import { SPOTLIGHT_SIZES, WEATHER_FORECAST_TORNEL_PLACEMENT_ANDROID } from './ad-config';
import { WeatherAdCard } from './weather-ad-card';

type SpotlightAdSlotProps = { pageKey: string; active: boolean };

/** The ad of a forecast page. Under Tornel the SDK configures it by placement, so all pages share one identifier. */
export function SpotlightAdSlot({ pageKey, active }: SpotlightAdSlotProps) {
  const uniqueId = useTornelAdPlacement()
    ? WEATHER_FORECAST_TORNEL_PLACEMENT_ANDROID
    : `forecast-under-map-spotlight:${pageKey}`;
  return (
    <WeatherAdCard uniqueId={uniqueId} screenName="weatherInfo" adSizes={SPOTLIGHT_SIZES} active={active} />
  );
}
