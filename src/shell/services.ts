/**
 * Imported by the bundle entry, and evaluated in this order. A headless start (a push message, a geofence exit) runs
 * this file but never loads the root layout.
 */
import '@/core/config';
import '@/i18n/set-up';
import '@/graphql/client';
import '@/core/launch-checkpoints';
import '@/core/features/build-features';
import { defineCurrentLocationGeofenceTask } from '@/notifications/geofence/exit-task';
import { setBackgroundMessageHandler } from '@packages/platform/push';

// Android displays the notification itself, but Firebase Messaging warns when no handler is registered.
setBackgroundMessageHandler(async () => {});
defineCurrentLocationGeofenceTask();
