/** The feature flags, with the values of a development build. */
const flags = {
  advertisingEnabled: false,
  severeNotificationSettings: false,
  backgroundCurrentLocationReconcile: false,
  hideExtendedHourlyForecast: true,
  universalLinksEnabled: true,
  showBrandPartnershipModule: false,
  androidWidgetLocationPriming: false,
  comscoreEnabled: false,
  androidWidgetPromo: false,
  lightModeEnabled: true,
  clickthroughConditionsEnabled: true,
  summaryFallbackHighlight: true,
  shareTheWeather: true,
  shareScreenshotTrigger: true,
  privacyNoticeBanner: true,
  tornelAdPlacement: false,
};

/** The body of /remote-config.json. */
export const remoteValues: Readonly<Record<string, string | number | boolean>> = {
  ...flags,
  brandPartnershipUrl: 'https://partner.zarvo.example/weather',
  androidWidgetLocationPrimingCadence: '{"maxShows":1,"cooldownDays":30,"reAskDecliners":false}',
  radarTileMaxZoom: 10,
  pxsdk_config_android: '',
};
