import { getPhoneSetup } from '../browser-phone';
import type { LegacyAndroidData, LegacyReaderModule } from '../legacy-data';
import { createLoggingModule } from './logging-module';

declare module '../browser-phone' {
  interface PhoneSetup {
    /** Without it there is no previous application. */
    legacyData?: LegacyAndroidData;
  }
}

export const createLegacyReaderStandIn = (): LegacyReaderModule | null =>
  getPhoneSetup().legacyData
    ? createLoggingModule<LegacyReaderModule>('legacy-data', () => ({
        readLegacyData: getPhoneSetup().legacyData,
      }))
    : null;
