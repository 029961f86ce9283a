/*
 * Decides whether this device may subscribe to push topics and throws a distinct error for each
 * reason it may not. Registration is a synchronous check, while permission is an asynchronous read
 * under a time limit. Both take their two platform functions from one argument, which defaults to
 * the real ones.
 */
import { getAuthorization, isRegistered, type PushAuthorization } from '@packages/platform/push';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import { FcmNotInitializedError, PermissionDeniedError } from './errors';

type Messaging = { isRegistered: () => boolean; getAuthorization: () => Promise<PushAuthorization> };

const defaultMessaging: Messaging = { isRegistered, getAuthorization };

/** Callers queue their operations, so a read that hangs would block all later ones. */
const AUTHORIZATION_LIMIT_MS = 10_000;

export function assertFcmInitialized(messaging = defaultMessaging): void {
  if (messaging.isRegistered()) return;
  throw new FcmNotInitializedError(
    'FCM is not initialized: the device is not registered for remote messages. The host app must initialize FCM (e.g. registerDeviceForRemoteMessages) before subscribing.',
  );
}

export async function assertPermissionGranted(messaging = defaultMessaging): Promise<void> {
  const status = await withTimeLimit(
    'FCM authorization',
    AUTHORIZATION_LIMIT_MS,
    messaging.getAuthorization(),
  );
  // Provisional permission is enough. With any other status the error message carries that status.
  if (status === 'authorized' || status === 'provisional') return;
  throw new PermissionDeniedError(
    `Notification permission not granted (authorization status: ${status}). Request notification permission before subscribing.`,
  );
}

export async function assertReadyToSubscribe(messaging = defaultMessaging): Promise<void> {
  // Throws before permission is read, so an unregistered device gets FcmNotInitializedError
  // whatever its permission.
  assertFcmInitialized(messaging);
  await assertPermissionGranted(messaging);
}
