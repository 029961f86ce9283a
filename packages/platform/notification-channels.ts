import { findNativeModule } from './native-module';

/** Android's own numbers. A channel of high importance makes a sound and appears on screen. */
export const AndroidImportance = { HIGH: 4 } as const;

export type NotificationChannel = {
  id: string;
  name: string;
  description: string;
  importance: (typeof AndroidImportance)[keyof typeof AndroidImportance];
};

export type NotificationChannelsModule = {
  createChannel: (id: string, name: string, description: string, importance: number) => Promise<void>;
};

const channels = findNativeModule('NotificationChannels');

/** Creates a channel, or updates the texts of the one with that id. */
export const createChannel = async ({
  id,
  name,
  description,
  importance,
}: NotificationChannel): Promise<void> => channels?.createChannel?.(id, name, description, importance);
