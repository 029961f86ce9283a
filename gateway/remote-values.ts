/** The application's switches, as they stand in a build for development. */
const switches = {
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

/** What the remote configuration holds. */
export const remoteValues: Readonly<Record<string, string | number | boolean>> = {
  ...switches,
  brandPartnershipUrl: 'https://partner.zarvo.example/weather',
  androidWidgetLocationPrimingCadence: '{"maxShows":1,"cooldownDays":30,"reAskDecliners":false}',
  radarTileMaxZoom: 10,
  pxsdk_config_android: '',
};
