/*
 * Builds the analytics events of an ad from its slot. Request, response and impression share one
 * generic event shape, while a tap goes to the tap logger. The slot carries the module name and ad
 * unit between them, so the events of one request can be matched.
 */
import { logGenericEvent, logTap } from '@/analytics';

export type AdSlot = { placement: string; adUnit: string; moduleName: string };

/** A slot identifier is a placement, optionally followed by ":" and the key of one instance. */
export function adSlot(uniqueId: string, adUnit: string): AdSlot {
  // "home-top:3" gives the placement "home-top" and the module name "home_top", so all instances
  // of a placement report under one module.
  const [placement = uniqueId] = uniqueId.split(':');
  return { placement, adUnit, moduleName: placement.replaceAll('-', '_') };
}

export const adFormat = (width: number, height: number) => `${width}x${height}`;

function logAdEvent(eventName: string, slot: AdSlot, params?: Record<string, string>, format?: string) {
  // Without a format nothing is spread in, so ad_format is absent rather than empty.
  logGenericEvent({
    eventName,
    customParams: {
      zModuleName: slot.moduleName,
      ad_platform: 'gam',
      ad_unit_name: slot.adUnit,
      ...params,
      ...(format && { ad_format: format }),
    },
  });
}

export const logAdRequest = (slot: AdSlot) => logAdEvent('ad_request', slot);

export const logAdResponse = (slot: AdSlot, outcome: 'success' | 'failed', format?: string) =>
  logAdEvent('ad_response', slot, { zActionOutcome: outcome }, format);

export const logAdImpression = (slot: AdSlot, format?: string) =>
  logAdEvent('ad_impression', slot, { ad_source: 'gam' }, format);

export const logAdClick = ({ moduleName }: AdSlot, format?: string) =>
  logTap({ eventDescription: 'ad_tap', moduleName, linkElement: 'ad', linkText: format ?? 'unknown' });
