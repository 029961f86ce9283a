import { findNativeModule } from './native-module';

/** A row of the previous application's place table. Its values are unchecked. */
export type LegacyLocationRow = Partial<
  Record<'woeid' | 'isCurrentLocation' | 'city' | 'state' | 'country' | 'latitude' | 'longitude', unknown>
>;

/** What the earlier application has left on this device, as it stored it. */
export type LegacyAndroidData = {
  prefs: Record<string, unknown>;
  locations: LegacyLocationRow[];
  widgetPrefs?: Record<string, unknown>;
  source: string;
};

export type LegacyReaderModule = { readLegacyData: () => Promise<LegacyAndroidData | null> };

const reader = findNativeModule('LegacyReader');

/** Null when there is no earlier application, or no module to ask. */
export const readLegacyAndroidData = async (): Promise<LegacyAndroidData | null> =>
  (await reader?.readLegacyData?.()) ?? null;
