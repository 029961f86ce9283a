import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { useStore } from '@/core/store';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import { createFeatures } from './remote-features';

/** Outside a provider the hooks return the build's flags. */
const FeatureContext = createContext(createFeatures().store);

export function FeatureProvider({ children }: PropsWithChildren) {
  const [{ store, refresh }] = useState(createFeatures);

  useEffect(() => {
    void refresh();
    return onReturnToForeground(() => void refresh());
  }, [refresh]);

  return <FeatureContext value={store}>{children}</FeatureContext>;
}

const useFeatureState = () => useStore(use(FeatureContext));

export const useFeatures = () => useFeatureState().features;
export const useFeatureFlagsResolved = () => useFeatureState().isResolved;
export const useFeatureFlagsCacheApplied = () => useFeatureState().isCacheApplied;
export const useAdsEnabled = () => useFeatures().advertisingEnabled;
export const useSevereNotificationSettings = () => useFeatures().severeNotificationSettings;
export const useSevereNotificationSettingsResolved = useFeatureFlagsResolved;
/** Frozen at launch, so that an ad slot keeps its kind of request for the whole process. */
export const useTornelAdPlacement = () => useFeatureState().launchFeatures?.tornelAdPlacement ?? false;
