import { findNativeModule } from './native-module';

/** A row of the previous application's place table. Its values are unchecked. */
export type LegacyLocationRow = Partial<
  Record<'woeid' | 'isCurrentLocation' | 'city' | 'state' | 'country' | 'latitude' | 'longitude', unknown>
>;

/** The previous application's raw data on this device. */
export type LegacyAndroidData = {
  prefs: Record<string, unknown>;
  locations: LegacyLocationRow[];
  widgetPrefs?: Record<string, unknown>;
  source: string;
};

export type LegacyReaderModule = { readLegacyData: () => Promise<LegacyAndroidData | null> };

const reader = findNativeModule('LegacyReader');

/** Null when there is no previous application, or the native module is missing. */
export const readLegacyAndroidData = async (): Promise<LegacyAndroidData | null> =>
  (await reader?.readLegacyData?.()) ?? null;
