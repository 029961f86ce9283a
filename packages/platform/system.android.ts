import { Linking } from 'react-native';

export const openAppSettings = (): Promise<void> => Linking.openSettings();

export async function openUrl(url: string): Promise<void> {
  await Linking.openURL(url);
}
