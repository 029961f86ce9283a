import { useEffect, useState } from 'react';
import { getForegroundVisit, isFromEarlierVisit } from '@packages/platform/foreground-visit';
import {
  getInitialNotification,
  onForegroundMessage,
  onNotificationOpened,
  type PushMessage,
} from '@packages/platform/push';
import { logNotificationsEvent } from './notifications-log';
import { logForegroundMessage, routeFromMessage } from './tap-routing';

/**
 * The visit to the foreground in which each message was routed. Firebase keeps a tapped notification, and returns it
 * once more when Android recreates the activity.
 */
const routedIn = new Map<string, number>();

/** Each React root routes a message once, unless that was done in an earlier visit. */
function createTapRouter() {
  const routed = new Set<string>();
  return (message: PushMessage | null) => {
    // The routing modules load with the first message, and most launches have none.
    if (!message) return;
    const { messageId } = message;
    if (messageId) {
      if (routed.has(messageId) || isFromEarlierVisit(routedIn.get(messageId))) return;
      routed.add(messageId);
      routedIn.set(messageId, getForegroundVisit());
    }
    void routeFromMessage(message);
  };
}

const reportFailure = (error: unknown) =>
  logNotificationsEvent({ code: 'initial_notification_failed', error });

/** Routes the notification that launched the application and every later tap. */
export function useNotificationTapRouting(): void {
  const [route] = useState(createTapRouter);
  useEffect(() => {
    getInitialNotification().then(route, reportFailure);
    const stopTaps = onNotificationOpened(route);
    const stopMessages = onForegroundMessage((message) => logForegroundMessage(message));
    return () => {
      stopTaps();
      stopMessages();
    };
  }, [route]);
}
