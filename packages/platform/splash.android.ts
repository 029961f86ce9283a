import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';

export const holdSplash = (): void => void preventAutoHideAsync().catch(() => {});

export const hideSplash = (): Promise<void> => hideAsync();
