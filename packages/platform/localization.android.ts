/*
 * Reads the device's locales and calendar settings through expo-localization and lets components
 * follow them. Each hook pairs a subscription to a native change event with a getter, which React
 * calls on render and again after the event. The locale getter builds objects and so keeps its
 * last list in module state; the calendar getters return primitives, which compare equal without a
 * cache.
 */
import { getCalendars, getLocales as getDeviceLocales } from 'expo-localization';
import { addCalendarListener, addLocaleListener } from 'expo-localization/build/ExpoLocalization';
import { useSyncExternalStore } from 'react';
import { cutTagExtensions } from './locale-tag';
import type { DeviceLocale } from './localization';

export { cutTagExtensions };

let known: { key: string; locales: DeviceLocale[] } | undefined;

export function getLocales(): DeviceLocale[] {
  const locales = getDeviceLocales().map(
    ({ languageTag, languageCode, regionCode, measurementSystem, temperatureUnit }) => ({
      languageTag: cutTagExtensions(languageTag),
      languageCode,
      regionCode,
      measurementSystem,
      temperatureUnit,
    }),
  );
  // useSyncExternalStore compares by identity, so an unchanged list must stay the same array.
  const key = JSON.stringify(locales);
  // The key covers the trimmed fields only: going from `de-DE-u-fw-mon` to `de-DE-u-fw-sun` gives
  // the same JSON and keeps the old array.
  if (!known || known.key !== key) known = { key, locales };
  return known.locales;
}

function onLocalesChange(listener: () => void): () => void {
  const subscription = addLocaleListener(listener);
  return () => subscription.remove();
}

export const useLocales = (): DeviceLocale[] => useSyncExternalStore(onLocalesChange, getLocales);

export const uses24HourClock = (): boolean | null => getCalendars()[0].uses24hourClock;

function onCalendarChange(listener: () => void): () => void {
  const subscription = addCalendarListener(listener);
  return () => subscription.remove();
}

export const useUses24HourClock = (): boolean | null =>
  useSyncExternalStore(onCalendarChange, uses24HourClock);

export const getTimeZone = (): string | null => getCalendars()[0].timeZone;

/** Android lays text out in the device's own locale. */
export function setDocumentLanguage(_languageTag: string) {}
