/*
 * Reports the widget promo's handled errors and its analytics events, with `track` putting the
 * module name and feature on each event so that the exported functions supply only what differs.
 */
import { logDirectEvent } from '@/analytics';
import { logHandledError } from '@/core/telemetry';
import type { WidgetSize } from '../widget-bridge';

export const WIDGET_PROMO_MODULE = 'widget_promo';
const FEATURE = 'widget-promo';

export const reportPromoFailure = (error: unknown, stage: string) =>
  logHandledError(error, { feature: FEATURE, stage });

const track = (eventName: string, params: Record<string, string>) =>
  logDirectEvent(eventName, { zModuleName: WIDGET_PROMO_MODULE, ...params }, FEATURE);

export const trackWidgetPromoImpression = () =>
  track('module_impression', { zEventDescription: 'next_impression' });

export const trackWidgetPromoAdd = (size: WidgetSize) =>
  track('tap', { zEventDescription: 'next_tap', zLinkElement: 'widget_add', zLinkText: size });

export const trackWidgetPromoDismiss = () =>
  track('tap', { zEventDescription: 'next_tap', zLinkElement: 'close', zLinkText: 'close' });

/**
 * Logged under the name `tap` although no tap happens at this moment. `zEventDescription` and
 * `zActionOutcome` tell it from the event of `trackWidgetPromoAdd`, which has the same link
 * element.
 */
export const trackWidgetPromoPinConfirmed = (size: WidgetSize) =>
  track('tap', {
    zEventDescription: 'pin_confirmed',
    zLinkElement: 'widget_add',
    zLinkText: size,
    zActionOutcome: 'success',
  });
