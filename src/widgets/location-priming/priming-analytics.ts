/*
 * Sends the steps of the priming flow to analytics and its failures to telemetry, both under one
 * feature name.
 */
import { logDirectEvent } from '@/analytics';
import { logHandledError } from '@/core/telemetry';

const FEATURE = 'widget-location';

export type PrimingStep = 'shown' | 'accepted' | 'declined' | 'dismissed' | 'returned_granted';

export const reportPrimingFailure = (error: unknown, stage: string) =>
  logHandledError(error, { feature: FEATURE, stage });

/**
 * Steps that are no press, such as 'shown', also go out as a 'tap'; `zLinkElement` tells them
 * apart.
 */
export function trackWidgetLocationPriming(linkElement: PrimingStep, linkText = 'widget-placement') {
  const params = {
    zEventDescription: 'next_tap',
    zModuleName: 'widget_location',
    zLinkElement: linkElement,
    zLinkText: linkText,
  };
  logDirectEvent('tap', params, FEATURE);
}
