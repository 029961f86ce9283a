export { AdsProvider } from './ads-provider';
