import type { NotificationChannelsModule } from '../notification-channels';
import { createLoggingModule } from './logging-module';

export const createNotificationChannelsStandIn = () =>
  createLoggingModule<NotificationChannelsModule>('notification-channels', () => ({}));
