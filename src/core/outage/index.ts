export { OutageContext, OutageProvider, useIsServiceOut, useOutageState } from './outage';
export type { OutageState } from './outage-state';
