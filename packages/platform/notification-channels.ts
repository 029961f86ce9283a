import { findNativeModule } from './native-module';

/** Android's own number for a channel that makes a sound and appears on screen. */
export const HIGH_IMPORTANCE = 4;

type NotificationChannel = { id: string; name: string; description: string; importance: number };

export type NotificationChannelsModule = {
  createChannel: (id: string, name: string, description: string, importance: number) => Promise<void>;
};

const channels = findNativeModule('NotificationChannels');

/** Creates a channel, or gives the one of that id its new texts. */
export const createChannel = async ({
  id,
  name,
  description,
  importance,
}: NotificationChannel): Promise<void> => channels?.createChannel?.(id, name, description, importance);
