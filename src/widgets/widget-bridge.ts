/**
 * What the application and its home-screen widgets have in common. The widgets are drawn by the native side,
 * which owns the storage that they read: records get there through the operations only. Without the native side
 * there are no widgets, and every operation does nothing.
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
} from '@platform/widget-bridge';
export type {
  WidgetPlacement,
  WidgetPlacementMigrationResult,
  WidgetSavedLocation,
  WidgetSettings,
  WidgetSize,
} from '@platform/widget-bridge';

/** The identifier of a saved place in the list that the widgets offer. */
export const tokenForSavedLocation = (woeid: number): string => String(woeid);

// The storage of the widgets, as the native side knows it.
export const SCHEMA_VERSION = 1;
export const WIDGET_KIND = 'com.zarvo.weather.widget';
export const APP_GROUP_ID = 'group.com.zarvo.weather2026-alpha';
export const WIDGET_SETTINGS_KEY = 'widgetSettings.v1';
export const LAST_KNOWN_COORDS_KEY = 'lastKnownCoords.v1';
export const SAVED_LOCATIONS_LIST_KEY = 'savedLocationsList.v1';
export const LOCATION_TOKEN_CURRENT = 'Current Location';
export const SAVED_SNAPSHOT_KEY_PREFIX = 'currentSnapshot.saved.';
export const currentSnapshotKey = (token: string): string => `currentSnapshot.${token}.v1`;
