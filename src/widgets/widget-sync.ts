import { useEffect, useEffectEvent } from 'react';
import { useLocation } from '@/core/location';
import { type SavedLocation, useSavedLocations } from '@/core/places';
import { logHandledError } from '@/core/telemetry';
import { type UnitSystem, useUnitsPreference } from '@/core/units';
import { getCurrentLanguage, onLanguageChange } from '@/i18n';
import type { Position } from '@packages/platform/location';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import {
  reloadTimelines,
  tokenForSavedLocation,
  writeLastKnownCoords,
  writeSavedLocations,
  writeWidgetSettings,
} from './widget-bridge';

/** Names the trigger in a failure report. A write that follows a change of its own value has none. */
type Trigger = 'foreground' | 'languageChanged';

/** Nothing is retried: the next trigger writes again. */
async function reloadAfter(write: Promise<void>, call: string, trigger?: Trigger) {
  try {
    await write;
    await reloadTimelines();
  } catch (error) {
    const operation = trigger ? `${call} (${trigger})` : call;
    console.warn(`[widget-bridge] ${operation} failed`, error);
    logHandledError(error, { operation: `widget-bridge.${operation}` });
  }
}

function syncPosition({ coords, timestamp }: Position) {
  void reloadAfter(
    writeLastKnownCoords(coords.latitude, coords.longitude, timestamp),
    'writeLastKnownCoords',
  );
}

function syncSettings(resolvedUnitSystem: UnitSystem, trigger?: Trigger) {
  const settings = { resolvedUnitSystem, resolvedLang: getCurrentLanguage() };
  void reloadAfter(writeWidgetSettings(settings), 'writeWidgetSettings', trigger);
}

function syncPlaces(places: SavedLocation[], trigger?: Trigger) {
  const list = places.map(({ woeid, name }) => ({ id: tokenForSavedLocation(woeid), name, woeid }));
  void reloadAfter(writeSavedLocations(list), 'writeSavedLocations', trigger);
}

/** Writes what the widgets need to show the weather as the application does: position, units, language and places. */
export function useWidgetSync() {
  const { location } = useLocation();
  const { resolvedUnitSystem, isChoiceKnown } = useUnitsPreference();
  const { savedLocations, isListComplete } = useSavedLocations();
  // After a failed read both are hydrated, but the units may be wrong, and places that widgets are set to missing.
  const units = isChoiceKnown ? resolvedUnitSystem : null;
  const places = isListComplete ? savedLocations : null;

  useEffect(() => {
    if (location) syncPosition(location);
  }, [location]);
  useEffect(() => {
    if (units) syncSettings(units);
  }, [units]);
  useEffect(() => {
    if (places) syncPlaces(places);
  }, [places]);

  const onForeground = useEffectEvent(() => {
    if (units) syncSettings(units, 'foreground');
    if (places) syncPlaces(places, 'foreground');
  });
  useEffect(() => onReturnToForeground(() => onForeground()), []);

  useEffect(() => {
    if (units) return onLanguageChange(() => syncSettings(units, 'languageChanged'));
  }, [units]);
}
