import { findNativeModule } from './native-module';

/** What the earlier application has left on this device, as it stored it. */
export type LegacyData = {
  prefs: Record<string, unknown>;
  locations: Record<string, unknown>[];
  widgetPrefs?: Record<string, unknown>;
  source: string;
};

export type LegacyReaderModule = { readLegacyData: () => Promise<LegacyData | null> };

const reader = findNativeModule('LegacyReader');

/** Null when there is no earlier application, or no module to ask. */
export const readLegacyData = async (): Promise<LegacyData | null> =>
  (await reader?.readLegacyData?.()) ?? null;
