export { redirectSystemPath } from '@/links/intake';
