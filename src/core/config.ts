import { getBuildExtras } from '@packages/platform/build-extras';
import { supportsProviderStyles } from '@packages/platform/map-access';
import type { BuildSettings } from '../../config/build-settings';

const extras = getBuildExtras();
const settings = extras.settings as BuildSettings;

const text = (value: unknown, fallback: string) => (value == null ? fallback : (value as string));

/** Empty for a relative URL: that service is served from the application's own origin. */
export const originOf = (url: string): string => /^https?:\/\/[^/]+/i.exec(url)?.[0] ?? '';

/** The gateway's styles stand in where the provider has none (the owner "local") or the map cannot load them. */
function mapStyleUrl(scheme: 'dark' | 'light', styleId: string): string {
  const owner = settings.mapboxStyleUsername;
  if (supportsProviderStyles && owner !== 'local') return `mapbox://styles/${owner}/${styleId}`;
  return `${originOf(settings.contentGatewayUrl)}/map/style-${scheme}.json`;
}

/** Every value that is fixed when the application is built. */
export const config = {
  // Addresses, accounts and identifiers: config/build-settings.ts lists them, and gives each a value.
  ...settings,
  get mapboxMapStyleUrl(): string {
    return mapStyleUrl('dark', config.mapboxStyleId);
  },
  get mapboxLightMapStyleUrl(): string {
    return mapStyleUrl('light', config.mapboxLightStyleId);
  },

  // Build
  appVariant: text(extras.appVariant, 'production'),
  embraceAppId: text(extras.embraceAppId, 'zarvo'),
  iosBuildNumber: text(extras.iosBuildNumber, 'unknown'),
  androidVersionCode: (extras.androidVersionCode ?? null) as number | string | null,

  // Stored records. A record's version is independent of the ":v1" in its key.
  savedLocationsStorageKey: '@zarvo-weather/saved-locations:v1',
  locationsStorageVersion: 2,
  unitsPreferenceStorageKey: '@zarvo-weather/units-preference:v1',
  unitsPreferenceStorageVersion: 1,
  notificationPreferencesStorageKey: '@zarvo-weather/notification-preferences:v1',
  notificationPreferencesStorageVersion: 1,
  notificationReceiptsStorageKey: '@zarvo-weather/notification-receipts:v1',
  notificationReceiptsStorageVersion: 2,
  severeNotificationReceiptsStorageKey: '@zarvo-weather/severe-notification-receipts:v1',
  severeNotificationReceiptsStorageVersion: 1,
  severeNotificationFlagStorageKey: '@zarvo-weather/severe-notification-flag:v1',
  universalLinksFlagStorageKey: '@zarvo-weather/universal-links-flag:v1',
  onboardingStorageKey: '@zarvo-weather/onboarding:v1',
  onboardingStorageVersion: 1,
  brandPartnershipStorageKey: '@zarvo-weather/brand-partnership:v1',
  brandPartnershipStorageVersion: 1,
  userSettingsPopoverStorageKey: '@zarvo-weather/onboarding:existing-user-settings-popover:v1',
  savedPlacesPopoverStorageKey: '@zarvo-weather/onboarding:saved-places-popover:v1',
  displayPreferenceStorageKey: '@zarvo-weather/display-preference:v1',
  displayPreferenceInitialStorageKey: '@zarvo-weather/display-preference-initial:v1',
  widgetLocationPrimingStorageKey: '@zarvo-weather/widget-location-priming:v1',
  widgetLocationPrimingStorageVersion: 1,
  widgetPromoStorageKey: '@zarvo-weather/widget-promo:v1',
  widgetPromoStorageVersion: 1,
  widgetCountStorageKey: '@zarvo-weather/widget-count:v1',
  widgetCountStorageVersion: 1,
  currentLocationGeofenceFlagStorageKey: '@zarvo-weather/current-location-geofence-flag:v1',
  currentLocationGeofenceUnconfirmedExitStorageKey:
    '@zarvo-weather/current-location-geofence-unconfirmed-exit:v1',

  // Widget location priming and onboarding
  widgetLocationPrimingMaxShows: 1,
  widgetLocationPrimingCooldownDays: 30,
  onboardingForceExistingUserGoodLocation: false,
  onboardingForceExistingUserBadLocation: false,

  // The current-location geofence: metres and milliseconds
  currentLocationGeofenceTaskName: '@zarvo-weather/current-location-geofence',
  currentLocationGeofenceRadiusM: 2000,
  currentLocationGeofenceAccuracyMultiplier: 3,
  currentLocationGeofenceMaxRadiusM: 3000,
  currentLocationGeofenceFixTimeoutMs: 10_000,
  currentLocationGeofenceMaxFixAgeMs: 30 * 60_000,
  currentLocationGeofenceRequiredAccuracyM: 1000,
  currentLocationGeofenceUnconfirmedExitCooldownMs: 15 * 60_000,

  // The last known position that a launch may use before a fresh one arrives
  coldStartMaxFixAgeMs: 30 * 60_000,
  coldStartRequiredAccuracyM: 2000,
  coldStartReducedRequiredAccuracyM: 10_000,
} as const;
