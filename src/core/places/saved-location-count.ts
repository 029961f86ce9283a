import { addSessionProperty, logHandledError } from '@/core/telemetry';
import { setUserProperty } from '@packages/platform/analytics';
import { enableAnalyticsCollection } from '../analytics-collection';

export async function reportSavedLocationCount(count: number): Promise<void> {
  const text = String(count);
  addSessionProperty('saved_location_count', text, false);
  await enableAnalyticsCollection();
  try {
    await setUserProperty('zSavedLocationCount', text);
  } catch (error) {
    logHandledError(error, { feature: 'saved-locations', stage: 'set_user_property' });
  }
}
