export { isNotificationSource, isShareAlertId, SHARE_ALERT_PARAM } from './attribution';
export type { DeepLinkAttribution, DeepLinkSource } from './attribution';
export {
  cancelPendingDeepLinks,
  emitDeepLinkUrl,
  subscribeToDeepLinkCancels,
  subscribeToDeepLinks,
} from './link-bus';
export { initializeAppOpenAttribution } from './app-open';
export { readCurrentLocationWoeid } from './current-woeid';
export { parseDeepLinkUrl, resolveDeepLinkRoute, toPlaceDeepLink } from './deep-link';
export { isUniversalLink, isWebUrl } from './web-link';
