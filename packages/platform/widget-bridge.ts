import { findNativeModule } from './native-module';

export type WidgetSettings = { resolvedUnitSystem: string; resolvedLang: string };
export type WidgetSavedLocation = { id: string; name: string; woeid: number };
export type WidgetPlacement = {
  appWidgetId: number;
  /** "current", or "saved." and the place identifier. */
  locationToken: string;
  showPhotoBackground: boolean;
};
export type WidgetPlacementMigrationResult = { kept: number; lost: number };
export type WidgetSize = '2x2' | '4x2' | '4x3';
type Subscription = { remove: () => void };

export type WidgetBridgeModule = {
  writeWidgetSettings: (settings: WidgetSettings) => Promise<void>;
  writeSavedLocations: (locations: WidgetSavedLocation[]) => Promise<void>;
  writeLastKnownCoords: (latitude: number, longitude: number, fixTime: number | null) => Promise<void>;
  reloadTimelines: () => Promise<void>;
  readCurrentLocationPlacements: () => Promise<unknown[]>;
  getBackgroundPermissionOptionLabel: () => Promise<string | null>;
  canPinWidgets: () => Promise<boolean>;
  requestPinWidget: (size: WidgetSize) => Promise<boolean>;
  readPlacedWidgetCount: () => Promise<number>;
  readPlacedWidgetCountsBySize: () => Promise<Record<string, number>>;
  migrateWidgetPlacements: (placements: WidgetPlacement[]) => Promise<WidgetPlacementMigrationResult>;
  readLegacySuite: () => Promise<Record<string, unknown> | null>;
  startSignificantLocationMonitoring: () => Promise<void>;
  stopSignificantLocationMonitoring: () => Promise<void>;
  addListener: (event: 'onSignificantLocationChange', listener: () => void) => Subscription;
};

const bridge = findNativeModule('WidgetBridge');

export const isWidgetBridgeAvailable = (): boolean => bridge !== null;

// Without the module, or with an older one that lacks the method, each of these calls does nothing.

export const writeWidgetSettings = async (settings: WidgetSettings): Promise<void> =>
  bridge?.writeWidgetSettings?.(settings);

export const writeSavedLocations = async (locations: WidgetSavedLocation[]): Promise<void> =>
  bridge?.writeSavedLocations?.(locations);

/** The time of the fix is in epoch milliseconds. */
export const writeLastKnownCoords = async (
  latitude: number,
  longitude: number,
  fixTime: number | null = null,
): Promise<void> => bridge?.writeLastKnownCoords?.(latitude, longitude, fixTime);

/** Makes every placed widget render again from the stored records. */
export const reloadTimelines = async (): Promise<void> => bridge?.reloadTimelines?.();

/** One entry for each placed widget that shows the current location. */
export const readCurrentLocationPlacements = async (): Promise<unknown[]> =>
  (await bridge?.readCurrentLocationPlacements?.()) ?? [];

/** The device's own name of the settings choice that grants location access in the background. */
export const getBackgroundPermissionOptionLabel = async (): Promise<string | null> =>
  (await bridge?.getBackgroundPermissionOptionLabel?.()) ?? null;

export const canPinWidgets = async (): Promise<boolean> => (await bridge?.canPinWidgets?.()) ?? false;

/** True when the system shows its prompt to pin the widget. */
export const requestPinWidget = async (size: WidgetSize): Promise<boolean> =>
  (await bridge?.requestPinWidget?.(size)) ?? false;

export const readPlacedWidgetCount = async (): Promise<number> =>
  (await bridge?.readPlacedWidgetCount?.()) ?? 0;

export const readPlacedWidgetCountsBySize = async (): Promise<Record<string, number>> =>
  (await bridge?.readPlacedWidgetCountsBySize?.()) ?? {};

export const migrateWidgetPlacements = async (
  placements: WidgetPlacement[],
): Promise<WidgetPlacementMigrationResult> =>
  (await bridge?.migrateWidgetPlacements?.(placements)) ?? { kept: 0, lost: 0 };

export const readLegacySuite = async (): Promise<Record<string, unknown> | null> =>
  (await bridge?.readLegacySuite?.()) ?? null;

export const startSignificantLocationMonitoring = async (): Promise<void> =>
  bridge?.startSignificantLocationMonitoring?.();

export const stopSignificantLocationMonitoring = async (): Promise<void> =>
  bridge?.stopSignificantLocationMonitoring?.();

export const addSignificantLocationChangeListener = (listener: () => void): Subscription =>
  bridge?.addListener?.('onSignificantLocationChange', listener) ?? { remove: () => {} };
