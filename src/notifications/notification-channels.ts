/*
 * Registers the Android channels for daily and severe notifications, with texts in the language
 * set at the time of the call. Each creation catches its own failure, so one channel can fail
 * without holding back the other.
 */
import { i18n } from '@/i18n/i18n';
import { DAILY_ANDROID_CHANNEL_ID, SEVERE_ANDROID_CHANNEL_ID } from '@packages/notifications';
import { AndroidImportance, createChannel } from '@packages/platform/notification-channels';
import type { NotificationType } from './notification-preferences-rules';
import { logNotificationsEvent } from './notifications-log';

/**
 * Android updates the name and description of an existing id, but does not let the app raise its
 * importance.
 */
const createChannelSafely = (id: string, type: NotificationType) =>
  createChannel({
    id,
    name: i18n.t(`notifications.${type}.title`),
    description: i18n.t(`notifications.${type}.description`),
    importance: AndroidImportance.HIGH,
  }).catch((error: unknown) => logNotificationsEvent({ code: 'channel_create_failed', error }));

/** Creates both channels, or renames them in the current language. Never rejects. */
export async function ensureAndroidNotificationChannels(): Promise<void> {
  await Promise.all([
    createChannelSafely(DAILY_ANDROID_CHANNEL_ID, 'daily'),
    createChannelSafely(SEVERE_ANDROID_CHANNEL_ID, 'severe'),
  ]);
}
