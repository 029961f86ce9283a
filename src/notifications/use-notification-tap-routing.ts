import { useEffect } from 'react';
import {
  getInitialNotification,
  onForegroundMessage,
  onNotificationOpened,
  type PushMessage,
} from '@platform/push';
import { logForegroundMessage, routeFromMessage } from './tap-routing';

/** The routing modules load with the first message, and most launches have none. */
function route(message: PushMessage | null) {
  if (message) void routeFromMessage(message);
}

/** Routes the notification that launched the application and every later tap. */
export function useNotificationTapRouting(): void {
  useEffect(() => {
    void getInitialNotification().then(route);
    const stopTaps = onNotificationOpened(route);
    const stopMessages = onForegroundMessage((message) => logForegroundMessage(message));
    return () => {
      stopTaps();
      stopMessages();
    };
  }, []);
}
