export { AdsProvider, useAdsStatus } from './ads-provider';
