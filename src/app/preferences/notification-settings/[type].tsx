export { NotificationDetailScreen as default } from '@/preferences/notification-settings/notification-detail-screen';
