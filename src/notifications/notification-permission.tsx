import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { createStore, type Store, useStore } from '@/core/store';
import { joinPending } from '@packages/platform/join-pending';
import {
  checkNotificationPermission,
  type NotificationPermission as SystemPermission,
  openNotificationSettings,
  requestNotificationPermission,
} from '@packages/platform/notification-permission';
import { setAutoInit } from '@packages/platform/push';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import { logNotificationsFailure } from './notifications-log';
import { mapAndroidNotificationStatus, type NotificationPermissionStatus } from './permission-status';

export type NotificationPermission = {
  status: NotificationPermissionStatus;
  /** Shows the system prompt. Never rejects. */
  request: () => Promise<NotificationPermissionStatus>;
  openSettings: () => void;
};

const reportFailure = (code: string) => (error: unknown) => logNotificationsFailure(code, error);

function createNotificationPermission() {
  const updateStatus = (permission: SystemPermission) => {
    const status = mapAndroidNotificationStatus(permission);
    store.set({ status });
    return status;
  };
  const readPermissionStatus = () =>
    checkNotificationPermission().then(updateStatus).catch(reportFailure('permission_check_failed'));

  async function request(): Promise<NotificationPermissionStatus> {
    try {
      return updateStatus(await requestNotificationPermission());
    } catch (error) {
      reportFailure('permission_request_failed')(error);
      return 'denied';
    }
  }

  const store: Store<NotificationPermission> = createStore<NotificationPermission>({
    status: 'undetermined',
    // As for the location: Android would show a second prompt after the first.
    request: joinPending(request),
    openSettings: () => void openNotificationSettings().catch(() => {}),
  });
  return { store, readPermissionStatus };
}

export const NotificationPermissionContext = createContext<Store<NotificationPermission> | null>(null);

export function NotificationPermissionProvider({ children }: PropsWithChildren) {
  const [{ store, readPermissionStatus }] = useState(createNotificationPermission);
  const isGranted = useStore(store).status === 'granted';

  useEffect(() => {
    void readPermissionStatus();
    return onReturnToForeground(() => void readPermissionStatus());
  }, [readPermissionStatus]);

  useEffect(() => {
    if (isGranted) setAutoInit(true).catch(reportFailure('fcm_autoinit_failed'));
  }, [isGranted]);

  return <NotificationPermissionContext value={store}>{children}</NotificationPermissionContext>;
}

export function useNotificationPermission(): NotificationPermission {
  const store = use(NotificationPermissionContext);
  if (!store)
    throw new Error('useNotificationPermission must be used within a NotificationPermissionProvider');
  return useStore(store);
}
