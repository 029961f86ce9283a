export { isShareAlertId, SHARE_ALERT_PARAM } from './parse/attribution';
export type { DeepLinkAttribution } from './parse/attribution';
export { cancelPendingDeepLinks, emitDeepLinkUrl } from './link-bus';
export { initializeAppOpenAttribution } from './apply/app-open';
