export { ASA_EVENT_NAME, logAppleSearchAdsEvent } from './attribution/search-ads';
export { ATT_STATUS_KEY, startATTListener } from './attribution/tracking-status';
export type { ConsentState, ConsentIdentity, ConsentRecord, ConsentSource } from './consent';
export type { CustomParams, ParamValue } from './custom-params';
export { ZALog } from './diagnostics';
export type { ZALogEntry } from './diagnostics';
export { ZAPageType } from './event-kinds';
export {
  ZAAffiliateLinkTapEvent,
  ZAContentImpressionEvent,
  ZAContentScreenViewEvent,
  ZAContentTapEvent,
  ZAEventTypeId,
  ZAGenericEvent,
  ZAImpressionEvent,
  ZAModuleImpressionEvent,
  ZAScreenViewEvent,
  ZATapEvent,
  ZAWebEvent,
} from './events';
export type { ZAEvent, ZAEventOptions } from './events';
export type { LoggedEvent } from './logged-event';
export type { WebBridgeAllowlist } from './web-bridge/allowlist';
export { createWebBridge } from './web-bridge/web-bridge';
export { ZAnalytics } from './z-analytics';
export type { ZAnalyticsLogger } from './z-analytics';
