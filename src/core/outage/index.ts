export { OutageContext, OutageProvider, useOutageState } from './outage';
export type { OutageState } from './outage-state';
