export type { ConsentAnswer, ConsentIdentity, ConsentRecord, ConsentSource } from './consent';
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
export { ZAnalytics } from './z-analytics';
export type { ZAnalyticsLogger } from './z-analytics';
