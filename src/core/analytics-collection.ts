import { setCollectionEnabled } from '@platform/analytics';
import { addBreadcrumb, logHandledError } from './telemetry';

/** Switches analytics on. It never fails, so whoever writes analytics can simply wait for it. */
export async function enableAnalyticsCollection(): Promise<void> {
  try {
    await setCollectionEnabled(true);
    addBreadcrumb('analytics collection: enabled');
  } catch (error) {
    logHandledError(error, { feature: 'analytics-collection', stage: 'enable' });
  }
}
