/*
 * Offers sharing while the feature flag is on and a share sheet exists.
 */
import { useFeatures } from '@/core/features';
import { isShareSheetAvailable } from '@packages/platform/share-sheet';

export function useIsSharingAvailable(): boolean {
  const { shareTheWeather } = useFeatures();
  return shareTheWeather && isShareSheetAvailable();
}
