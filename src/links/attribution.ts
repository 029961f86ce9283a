import type { SavedLocation } from '@/core/places';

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
  /** Of a shared link. */
  shareId?: string;
  /** Of a tapped widget. */
  widgetType?: string;
  widgetSize?: string;
  /** Decides about the page to open, in place of `source`. */
  selectionSource?: DeepLinkSource;
  /** A place to add to the saved ones. */
  autoSaveLocation?: SavedLocation;
};

export const isNotificationSource = (source: DeepLinkSource): boolean =>
  source === 'daily-notification' || source === 'severe-notification';
