export { AlertListScreen as default } from '@/detail-sheets/alerts/alert-list-screen';
