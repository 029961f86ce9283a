/**
 * The facade over the native "WidgetBridge" module, which renders the home-screen widgets and owns their storage.
 * In a build without the module every operation resolves with a neutral result.
 */
export {
  addSignificantLocationChangeListener,
  canPinWidgets,
  getBackgroundPermissionOptionLabel,
  isWidgetBridgeAvailable,
  migrateWidgetPlacements,
  readCurrentLocationPlacements,
  readLegacySuite,
  readPlacedWidgetCount,
  readPlacedWidgetCountsBySize,
  reloadTimelines,
  requestPinWidget,
  startSignificantLocationMonitoring,
  stopSignificantLocationMonitoring,
  writeLastKnownCoords,
  writeSavedLocations,
  writeWidgetSettings,
} from '@packages/platform/widget-bridge';
export type {
  WidgetPlacement,
  WidgetPlacementMigrationResult,
  WidgetSavedLocation,
  WidgetSettings,
  WidgetSize,
} from '@packages/platform/widget-bridge';

/** The `id` of a place in the list passed to `writeSavedLocations`. */
export const tokenForSavedLocation = (woeid: number): string => String(woeid);

// The shared widget storage. Only the native module reads and writes it, and must use the same values.
export const SCHEMA_VERSION = 1;
export const WIDGET_KIND = 'com.zarvo.weather.widget';
export const APP_GROUP_ID = 'group.com.zarvo.weather2026-alpha';
export const WIDGET_SETTINGS_KEY = 'widgetSettings.v1';
export const LAST_KNOWN_COORDS_KEY = 'lastKnownCoords.v1';
export const SAVED_LOCATIONS_LIST_KEY = 'savedLocationsList.v1';
export const LOCATION_TOKEN_CURRENT = 'Current Location';
export const SAVED_SNAPSHOT_KEY_PREFIX = 'currentSnapshot.saved.';
export const currentSnapshotKey = (token: string): string => `currentSnapshot.${token}.v1`;
