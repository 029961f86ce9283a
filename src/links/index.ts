export { isNotificationSource } from './attribution';
export type { DeepLinkAttribution, DeepLinkSource } from './attribution';
export {
  cancelPendingDeepLinks,
  emitDeepLinkUrl,
  subscribeToDeepLinkCancels,
  subscribeToDeepLinks,
} from './link-bus';
export { initializeAppOpenAttribution } from './app-open';
