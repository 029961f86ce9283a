export { Home as default } from '@/forecast/home';
