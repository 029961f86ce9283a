export { Details as default } from '@/shell/details-screen';
