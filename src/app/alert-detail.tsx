export { AlertDetailScreen as default } from '@/detail-sheets/alerts/alert-detail-screen';
