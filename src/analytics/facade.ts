/*
 * Turns descriptions of taps, screen views, impressions and other events into analytics events,
 * adding default position and theme fields where they apply. The `ZAnalytics` functions build the
 * event inside a shared guard and hand it over at once; the direct route works out its fields at
 * once but sends them in a later turn. Custom parameters are spread after the defaults and so
 * replace them, and failures are reported instead of thrown.
 */
import { type DisplayPreference, getAppliedDisplayPreference, getRenderedThemeName } from '@/core/appearance';
import { logHandledError } from '@/core/telemetry';
import {
  type CustomParams,
  type ParamValue,
  ZAnalytics,
  type ZAEvent,
  type ZAEventOptions,
  ZAGenericEvent,
  ZAModuleImpressionEvent,
  ZAScreenViewEvent,
  ZATapEvent,
} from '@packages/analytics';
import { logEvent } from '@packages/platform/analytics';
import { getModulePosition } from './module-positions';
import { nextTurn } from './next-turn';

type TapDescriptor = ZAEventOptions<'tap'>;

export const themeAnalyticsValue = (preference: DisplayPreference): string =>
  preference === 'system' ? 'automatic' : preference;

/**
 * The applied preference comes first; the rendered theme serves when there is none. Called per
 * event, so a change of theme shows in the next one.
 */
const themeParams = () => ({
  zTheme: themeAnalyticsValue(getAppliedDisplayPreference() ?? getRenderedThemeName()),
});
/**
 * A module without a known position is logged as 1, the same as the first one in the ranking.
 */
const positionParams = (moduleName: string) => ({ zModulePosition: getModulePosition(moduleName) ?? 1 });
const tapParams = (moduleName: string) => ({
  ...positionParams(moduleName),
  zLinkPosition: 1,
  ...themeParams(),
});

/** Analytics must never break a screen: an exception is reported and the event is dropped. */
function log(stage: string, createEvent: () => ZAEvent) {
  // The event is built inside the `try`, so exceptions from the position lookup or a constructor
  // are caught as well as those from logging.
  try {
    ZAnalytics.logEvent(createEvent());
  } catch (error) {
    logHandledError(error, { feature: 'zanalytics', stage });
  }
}

export function logTap(tap: TapDescriptor) {
  const createEvent = () =>
    new ZATapEvent({ ...tap, customParams: { ...tapParams(tap.moduleName), ...tap.customParams } });
  log('logTap', createEvent);
}

export function logScreenView(view: ZAEventOptions<'screen_view'>) {
  const createEvent = () =>
    new ZAScreenViewEvent({ ...view, customParams: { ...themeParams(), ...view.customParams } });
  log('logScreenView', createEvent);
}

export function logModuleImpression(impression: ZAEventOptions<'module_impression'>) {
  const createEvent = () =>
    new ZAModuleImpressionEvent({
      ...impression,
      customParams: { ...positionParams(impression.moduleName), ...impression.customParams },
    });
  log('logModuleImpression', createEvent);
}

export const logGenericEvent = (event: ZAEventOptions<'generic'>) =>
  log('logGenericEvent', () => new ZAGenericEvent(event));

export const logCustomEvent = (customParams: CustomParams) =>
  logGenericEvent({ eventName: 'custom', customParams });

/** Logs a tap under its own event name. Unlike in `logTap`, `customParams` also override the named fields. */
export function logNamedTap(eventName: string, tap: TapDescriptor) {
  const createEvent = () =>
    new ZAGenericEvent({
      eventName,
      customParams: {
        ...tapParams(tap.moduleName),
        zEventDescription: tap.eventDescription,
        zModuleName: tap.moduleName,
        zLinkElement: tap.linkElement,
        zLinkText: tap.linkText,
        zClickCount: 1,
        ...(tap.linkID && { zLinkID: tap.linkID }),
        ...tap.customParams,
      },
    });
  log('logGenericEvent', createEvent);
}

async function sendDirectEvent(eventName: string, params: Record<string, ParamValue>) {
  // Taps get link position and theme besides the module position; other events get the module
  // position alone.
  const defaults = eventName === 'tap' ? tapParams : positionParams;
  // Computed before the wait, since the resolver that knows the position may be disposed of by the
  // time the event is sent.
  const allParams = { ...defaults(String(params.zModuleName)), ...params };
  await nextTurn();
  await logEvent(eventName, allParams);
}

/** Bypasses `ZAnalytics`, so the event reaches Firebase under exactly this name. */
export function logDirectEvent(eventName: string, params: Record<string, ParamValue>, feature: string) {
  // An async function turns even an early exception into a rejection, so this one handler covers
  // the defaults, the wait and the send.
  sendDirectEvent(eventName, params).catch((error) =>
    logHandledError(error, { feature, stage: 'analytics' }),
  );
}
