import type { SavedLocation } from '@/core/places';
import { isUniversalLink, isWebUrl } from './web-link';

/** Where a link came from. */
export type DeepLinkSource =
  | 'widget'
  | 'share'
  | 'universal-link'
  | 'deep-link'
  | 'daily-notification'
  | 'severe-notification'
  | 'other';

export type DeepLinkAttribution = {
  source: DeepLinkSource;
  /** Only with source "share". */
  shareId?: string;
  /** Only with source "widget", like `widgetSize`. */
  widgetType?: string;
  widgetSize?: string;
  /** Overrides `source` when the page is selected. */
  selectionSource?: DeepLinkSource;
  /** The place that a universal link resolved to, saved when the link is applied. */
  autoSaveLocation?: SavedLocation;
};

export const isNotificationSource = (source: DeepLinkSource): boolean =>
  source === 'daily-notification' || source === 'severe-notification';

export const SHARE_ALERT_PARAM = 'share_alert';

export const isShareAlertId = (value: unknown): value is string =>
  typeof value === 'string' && /^[1-9]\d{0,9}$/.test(value);

// Attribution goes to analytics, so a value from a link is kept only when it has one of these forms.
const SHARE_ID = /^[\w-]{22}$/;
const WIDGET_TYPE = /^forecast$/;
const WIDGET_SIZE = /^(?:2x2|4x2|4x3|small|medium|large)$/;

function parseQuery(url: string): URLSearchParams {
  const [beforeFragment = ''] = url.split('#', 1);
  return new URLSearchParams(beforeFragment.split('?', 2)[1] ?? '');
}

export function parseDeepLinkAttribution(url: string): DeepLinkAttribution {
  const query = parseQuery(url);
  const read = (key: string, pattern: RegExp) => query.get(key)?.match(pattern)?.[0];
  const source = query.get('source');

  if (source === 'share' && isUniversalLink(url)) return { source, shareId: read('share_id', SHARE_ID) };
  if (source === 'widget' && !isWebUrl(url)) {
    return { source, widgetType: read('type', WIDGET_TYPE), widgetSize: read('size', WIDGET_SIZE) };
  }
  return { source: 'other' };
}

/** The attribution under which intake publishes a link. */
export function attributeAcceptedLink(url: string): DeepLinkAttribution {
  const attribution = parseDeepLinkAttribution(url);
  if (!isUniversalLink(url)) return attribution.source === 'widget' ? attribution : { source: 'deep-link' };
  return attribution.source === 'share'
    ? { ...attribution, selectionSource: 'universal-link' }
    : { source: 'universal-link' };
}

export function parseSharedAlertId(url: string): string | null {
  const id = isUniversalLink(url) ? parseQuery(url).get(SHARE_ALERT_PARAM) : null;
  return isShareAlertId(id) ? id : null;
}
