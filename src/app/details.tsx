export { DetailsScreen as default } from '@/shell/details-screen';
