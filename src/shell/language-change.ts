import { useEffect } from 'react';
import { logHandledError } from '@/core/telemetry';
import { detectLanguageTag } from '@/i18n/detection';
import { i18n } from '@/i18n/i18n';
import { availableLanguages } from '@/i18n/tables';
import { getAppState, onAppStateChange } from '@packages/platform/app-state';
import { type DeviceLocale, useLocales } from '@packages/platform/localization';

async function followDevice(locales: DeviceLocale[]) {
  const language = detectLanguageTag(availableLanguages, locales);
  if (language === i18n.language) return;
  try {
    await i18n.changeLanguage(language);
  } catch (error) {
    logHandledError(error, { operation: 'i18n.changeLanguage' });
  }
}

/** Follows the device language: at once in the foreground, otherwise on the next return to it. */
export function useLanguageChangeDetection() {
  const locales = useLocales();
  useEffect(() => {
    const followInForeground = () => {
      if (getAppState() === 'active') void followDevice(locales);
    };
    followInForeground();
    return onAppStateChange(followInForeground);
  }, [locales]);
}
