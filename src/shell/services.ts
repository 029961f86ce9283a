/**
 * The services that exist before any screen, in this order. A start without a screen (a push message, a
 * geofence) needs them as well.
 */
import '@/core/config';
import '@/i18n/set-up';
import '@/graphql/client';
import '@/core/launch-checkpoints';
import '@/core/features/build-features';
import { defineCurrentLocationGeofenceTask } from '@/notifications/geofence/exit-task';
import { setBackgroundMessageHandler } from '@platform/push';

// The system shows a message by itself, but asks for a handler.
setBackgroundMessageHandler(async () => {});
defineCurrentLocationGeofenceTask();
