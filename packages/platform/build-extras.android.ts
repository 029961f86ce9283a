import Constants from 'expo-constants';

export const getBuildExtras = (): Record<string, unknown> => Constants.expoConfig?.extra ?? {};

export const getAppVersion = (): string | null => Constants.expoConfig?.version ?? null;
