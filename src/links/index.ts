export { isShareAlertId, SHARE_ALERT_PARAM } from './attribution';
export type { DeepLinkAttribution } from './attribution';
export { cancelPendingDeepLinks, emitDeepLinkUrl } from './link-bus';
export { initializeAppOpenAttribution } from './app-open';
