import type { SavedLocation } from '@/core/places';

export type LegacyNotifications = {
  dailyMorningEnabled: boolean;
  dailyEveningEnabled: boolean;
  /** "HH:mm", to the minute. */
  dailyMorningTime: string;
  dailyEveningTime: string;
  severeEnabled: boolean;
  /** Absent, 0 and below mean the current location. */
  locationId?: number;
  /** Android only, never empty: the daily notification's own places. 0 and below mean the current location. */
  dailyLocationIds?: number[];
};

export type LegacyWidgetPlacement = {
  appWidgetId: number;
  /** 0 and below mean the current location. */
  woeid: number;
  showPhotoBackground: boolean;
};

/** The previous application's data, in one form for both platforms. */
export type LegacySnapshot = {
  meta: { platform: 'android' | 'ios'; source: string; legacyAppVersion?: string };
  units: { temperature?: 'celsius' | 'fahrenheit'; speed?: 'miles' | 'kilometers' };
  /** In the user's order. */
  savedLocations: { woeids: number[] };
  location: { allowsLocationSharing?: boolean; /** iOS only. */ localLocationId?: number };
  notifications?: LegacyNotifications;
  widgets?: { placements: LegacyWidgetPlacement[] };
};

export type LegacyPlace = Pick<SavedLocation, 'woeid'> & Partial<SavedLocation>;
export type LegacyPlaces = Map<number, LegacyPlace>;

/** What a reader returns in development when the device has no legacy data. */
export type DevFallbackOptions = { devFallback?: LegacySnapshot | null; isDev?: boolean };
