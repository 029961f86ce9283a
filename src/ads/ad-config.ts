import { config } from '@/core/config';
import { isStoreLane, storeLanes } from '@/core/store-lanes';

const adConfig = {
  gamUnitIos: config.adUnitIos,
  gamUnitAndroid: config.adUnitAndroid,
  gamBannerIos: config.adBannerUnitIos,
  gamBannerAndroid: config.adBannerUnitAndroid,
  weatherTornelPlacementAndroid: 'weather_forecast_mid_center',
  // An aspect ratio first, then the fixed size to fall back on.
  spotlightSizes: [
    [3, 2],
    [300, 250],
  ],
  bannerSizes: [[320, 50]],
  storeLanes,
} as const;

export const {
  gamUnitIos: GAM_UNIT_IOS,
  gamUnitAndroid: GAM_UNIT_ANDROID,
  gamBannerAndroid: BANNER_UNIT,
  weatherTornelPlacementAndroid: WEATHER_FORECAST_TORNEL_PLACEMENT_ANDROID,
  spotlightSizes: SPOTLIGHT_SIZES,
  bannerSizes: BANNER_SIZES,
  storeLanes: STORE_LANES,
} = adConfig;

export const IS_STORE_BUILD = isStoreLane(config.appVariant);
