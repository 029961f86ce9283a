import type { SavedLocation } from '@/core/places';

export type LegacyNotifications = {
  dailyEnabled: boolean;
  /** Hours, ":" and minutes, as the user had set them. */
  dailyTime: string;
  /** Where the daily notification had places of its own. 0 and below stand for the current location. */
  dailyLocationIds?: number[];
  severeEnabled: boolean;
  /** The place of the notifications; without one they were for the current location. */
  locationId?: number;
};

export type LegacyWidgetPlacement = {
  appWidgetId: number;
  /** 0 and below stand for the current location. */
  woeid: number;
  showPhotoBackground: boolean;
};

/** What the previous application knew about its user and this one can use. */
export type LegacySnapshot = {
  units: { temperature?: 'celsius' | 'fahrenheit'; speed?: 'miles' | 'kilometers' };
  /** The saved places, in the user's order. */
  woeids: number[];
  notifications?: LegacyNotifications;
  widgetPlacements: LegacyWidgetPlacement[];
};

/** Places by identifier, with whatever else is known about them. */
export type LegacyPlaces = Map<number, Pick<SavedLocation, 'woeid'> & Partial<SavedLocation>>;
