import { setCollectionEnabled } from '@packages/platform/analytics';
import { addBreadcrumb, logHandledError } from './telemetry';

/** Never rejects, so callers can await it before they write to analytics. */
export async function enableAnalyticsCollection(): Promise<void> {
  try {
    await setCollectionEnabled(true);
    addBreadcrumb('analytics collection: enabled');
  } catch (error) {
    logHandledError(error, { feature: 'analytics-collection', stage: 'enable' });
  }
}
