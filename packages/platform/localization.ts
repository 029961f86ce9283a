import { useSyncExternalStore } from 'react';
import { cutTagExtensions } from './locale-tag';

export type DeviceLocale = {
  languageTag: string;
  languageCode: string | null;
  regionCode: string | null;
  measurementSystem: 'us' | 'metric' | 'uk' | null;
  temperatureUnit: 'celsius' | 'fahrenheit' | null;
};

export { cutTagExtensions };

/** A browser does not expose the measurement system, so it is derived from the region. */
function describeLocale(tag: string): DeviceLocale {
  // oxlint-disable-next-line no-restricted-properties -- Browser only: Android has a twin of this file.
  const { baseName, language, region } = new Intl.Locale(cutTagExtensions(tag));
  const measurementSystem = ({ US: 'us', GB: 'uk' } as const)[region ?? ''] ?? 'metric';
  return {
    languageTag: baseName,
    languageCode: language,
    regionCode: region ?? null,
    measurementSystem,
    temperatureUnit: measurementSystem === 'us' ? 'fahrenheit' : 'celsius',
  };
}

let known: { tags: string; locales: DeviceLocale[] } | undefined;

/** The device's locales in order of preference. The array keeps its identity until they change. */
export function getLocales(): DeviceLocale[] {
  const tags = navigator.languages.join();
  if (!known || known.tags !== tags) known = { tags, locales: navigator.languages.map(describeLocale) };
  return known.locales;
}

function onLocalesChange(listener: () => void): () => void {
  addEventListener('languagechange', listener);
  return () => removeEventListener('languagechange', listener);
}

export const useLocales = (): DeviceLocale[] => useSyncExternalStore(onLocalesChange, getLocales);

/** Null when the device does not report its clock format. */
export function uses24HourClock(): boolean | null {
  const { hourCycle } = new Intl.DateTimeFormat(undefined, { hour: 'numeric' }).resolvedOptions();
  return hourCycle ? hourCycle.startsWith('h2') : null;
}

export const useUses24HourClock = (): boolean | null =>
  useSyncExternalStore(onLocalesChange, uses24HourClock);

/** The device's IANA time zone, or null when it reports none. */
export const getTimeZone = (): string | null => Intl.DateTimeFormat().resolvedOptions().timeZone || null;

/** Screen readers, capitals (Turkish, Greek) and the forms of Han characters follow the page's language. */
export function setDocumentLanguage(languageTag: string) {
  if (typeof document !== 'undefined') document.documentElement.lang = languageTag;
}
