/*
 * Gathers the inputs of a reconcile pass when the app's providers are not there to supply them.
 * Preferences, unit and push permission are read in parallel, then combined with the severe flag's
 * mirror, device settings and the caller's coordinates. Missing preferences yield null, on which
 * the exit handler stops the fence; a failed permission read rejects, and the handler keeps it.
 */
import { type Coordinates, normalizeCoordinates } from '@/core/location/coordinates';
import { logHandledError } from '@/core/telemetry';
import { resolveUnitSystem } from '@/core/units/unit-system';
import { readPersistedUnitSystem } from '@/core/units/units-record';
import { contentGatewayClient } from '@/graphql/client';
import { detectLanguageTag } from '@/i18n/detection';
import { availableLanguages } from '@/i18n/tables';
import { getLocales } from '@packages/platform/localization';
import { getAuthorization } from '@packages/platform/push';
import { isSevereFeatureFlagDisabled } from '../flag-mirrors';
import { readPersistedNotificationPreferences } from '../notification-preferences-record';
import { mapFcmAuthorizationStatus } from '../permission-status';
import { getDeviceTimeZone } from '../subscriptions/device-time-zone';
import type { ReconcilerInputs } from '../subscriptions/reconciler-inputs';

/** The read failed and has been reported. Taken for "not granted", it would stop the fence for good. */
export class UnreadablePermissionError extends Error {}

async function readPermissionStatus() {
  try {
    return mapFcmAuthorizationStatus(await getAuthorization());
  } catch (error) {
    logHandledError(error, { feature: 'notifications', stage: 'headless_permission_read' });
    throw new UnreadablePermissionError();
  }
}

/** The inputs of a pass without any provider, from storage. Null when no valid preferences are stored. */
export async function buildHeadlessReconcilerInputs(
  coords: Coordinates | null,
): Promise<ReconcilerInputs | null> {
  // A failed permission read rejects the whole group, so it takes precedence over missing
  // preferences.
  const [preferences, storedUnit, permissionStatus] = await Promise.all([
    readPersistedNotificationPreferences(),
    readPersistedUnitSystem(),
    readPermissionStatus(),
  ]);
  if (!preferences) return null;

  // One reading serves both the language and the unit system.
  const locales = getLocales();
  // Nothing is left to hydrate, so the readiness fields are fixed at true. The severe feature
  // counts as on unless its mirror holds "0".
  return {
    client: contentGatewayClient,
    daily: preferences.daily,
    severe: preferences.severe,
    severeFeatureEnabled: !(await isSevereFeatureFlagDisabled()),
    severeFlagResolved: true,
    prefsHydrated: true,
    locationsHydrated: true,
    unitsHydrated: true,
    currentCoords: coords && normalizeCoordinates(coords.latitude, coords.longitude),
    permissionStatus,
    lang: detectLanguageTag(availableLanguages, locales),
    unit: resolveUnitSystem(storedUnit, locales[0]),
    deviceTimeZone: getDeviceTimeZone(),
  };
}
