export { TimePickerScreen as default } from '@/preferences/notification-settings/time-picker-screen';
