import { AndroidImportance as LibraryImportance } from 'expo-notifications/build/NotificationChannelManager.types';
import { setNotificationChannelAsync } from 'expo-notifications/build/setNotificationChannelAsync';
import { findNativeModule } from './native-module';
import type { NotificationChannel } from './notification-channels';

export const AndroidImportance = { HIGH: 4 } as const;

const channels = findNativeModule('NotificationChannels');

/** Without the application's own module, expo-notifications creates the channel. */
export async function createChannel({
  id,
  name,
  description,
  importance,
}: NotificationChannel): Promise<void> {
  if (channels?.createChannel) return channels.createChannel(id, name, description, importance);
  // The library has its own scale, on which Android's 4 would mean "low".
  const libraryImportance = { [AndroidImportance.HIGH]: LibraryImportance.HIGH }[importance];
  await setNotificationChannelAsync(id, { name, description, importance: libraryImportance });
}
