export { useAppIsActive, useHasBeenForegrounded } from './app-activity';
export { editionFields, installEditionFields } from './edition-fields';
export { logCustomEvent, logDirectEvent, logGenericEvent, logNamedTap, logTap } from './facade';
export { measureAttached, useInViewImpression } from './in-view';
export { useSampling } from './sampling';
export {
  getLocationAnalyticsFields,
  getLocationDependencyKey,
  getLocationScreenView,
  getLocationStatusFields,
} from './location-fields';
export {
  ModuleImpression,
  ModuleImpressionProvider,
  ModulePositionRoot,
  useModuleImpressions,
  useModulePositionLayout,
} from './module-impressions';
export { useScreenView } from './screen-view';
export type { ScreenViewOptions } from './screen-view';
export { initializeZAnalytics, installPropertySection } from './start-up';
export {
  logAlertShareTap,
  logConditionChartOptionTap,
  logConditionCloseTap,
  logConditionDayTap,
  logConditionDetailsTap,
  logConditionMenuOpenTap,
  logConditionMenuSelectTap,
  logDisplayAnnouncementSaveTap,
  logLocationAccessTap,
  logLocationNotificationTap,
  logNotificationEnabledTap,
  logThemeTap,
  logTimePickerCancel,
  logTimePickerConfirm,
} from './tap-loggers';
