/*
 * Reads the device's native push token and hands it to a backend function, turning a failure of
 * either step into one error type.
 */
import { callFunction } from '@packages/platform/functions';
import { getApnsToken, getToken } from '@packages/platform/push';
import { LegacyDeregisterFailedError } from './errors';

async function readNativeToken() {
  const apnsToken = await getApnsToken();
  // Without an APNs token the device counts as Android and the FCM token is used.
  return apnsToken === null
    ? { token: await getToken(), platform: 'android' }
    : { token: apnsToken, platform: 'ios' };
}

/**
 * The returned handler always throws, so `payload` is never undefined after the `catch`.
 */
const failAs = (what: string) => (cause: unknown) => {
  throw new LegacyDeregisterFailedError(`${what}: ${String(cause)}`, { cause });
};

/** Removes this device's native push token from the legacy push backend. */
export async function deregisterFromOstrand(): Promise<void> {
  const payload = await readNativeToken().catch(failAs('Failed to read native push token'));
  if (!payload.token) throw new LegacyDeregisterFailedError('Native push token is null or empty');
  await callFunction('deregisterFromOstrand', payload).catch(failAs('deregisterFromOstrand callable failed'));
}
