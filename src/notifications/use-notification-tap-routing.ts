import { useEffect } from 'react';
import {
  getInitialNotification,
  onForegroundMessage,
  onNotificationOpened,
  type PushMessage,
} from '@packages/platform/push';
import { logNotificationsEvent } from './notifications-log';
import { logForegroundMessage, routeFromMessage } from './tap-routing';

/** Firebase keeps a tapped notification and returns it once more when Android recreates the activity. */
const routedIds = new Set<string>();

/** The routing modules load with the first message, and most launches have none. */
function route(message: PushMessage | null) {
  if (!message || routedIds.has(message.messageId ?? '')) return;
  if (message.messageId) routedIds.add(message.messageId);
  void routeFromMessage(message);
}

const reportFailure = (error: unknown) =>
  logNotificationsEvent({ code: 'initial_notification_failed', error });

/** Routes the notification that launched the application and every later tap. */
export function useNotificationTapRouting(): void {
  useEffect(() => {
    getInitialNotification().then(route, reportFailure);
    const stopTaps = onNotificationOpened(route);
    const stopMessages = onForegroundMessage((message) => logForegroundMessage(message));
    return () => {
      stopTaps();
      stopMessages();
    };
  }, []);
}
