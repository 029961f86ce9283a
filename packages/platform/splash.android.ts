import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';

export const holdLaunchSplash = (): void => void preventAutoHideAsync().catch(() => {});

export const hideSplash = (): Promise<void> => hideAsync();
