/** The geofence exit task runs without `FeatureProvider`, so the flags it needs are stored as "1" or "0". */
import { config } from '@/core/config';
import { logMessage } from '@/core/telemetry';
import { getItem, setItem } from '@packages/platform/key-value-store';

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

async function persistFlag(name: string, key: string, enabled: boolean) {
  try {
    await setItem(key, enabled ? '1' : '0');
  } catch (error) {
    const attributes = { enabled: String(enabled), message: messageOf(error) };
    logMessage(`notifications: ${name} flag persist failed`, 'warning', attributes);
  }
}

/** A missing or unreadable mirror counts as on, so that it never tears a subscription down. */
async function isFlagDisabled(name: string, key: string) {
  try {
    return (await getItem(key)) === '0';
  } catch (error) {
    logMessage(`notifications: ${name} flag read failed`, 'warning', { message: messageOf(error) });
    return false;
  }
}

export const persistSevereFeatureFlag = (enabled: boolean): Promise<void> =>
  persistFlag('severe', config.severeNotificationFlagStorageKey, enabled);

export const isSevereFeatureFlagDisabled = (): Promise<boolean> =>
  isFlagDisabled('severe', config.severeNotificationFlagStorageKey);

export const persistGeofenceFlag = (enabled: boolean): Promise<void> =>
  persistFlag('geofence', config.currentLocationGeofenceFlagStorageKey, enabled);

export const isGeofenceFlagDisabled = (): Promise<boolean> =>
  isFlagDisabled('geofence', config.currentLocationGeofenceFlagStorageKey);
