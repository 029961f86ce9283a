import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { createStore, useStore } from '@/core/store';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import { createRemoteFeatures, initialFeatureState } from './remote-features';

const createFeatures = () => createStore(initialFeatureState);

/** Outside a provider the hooks return the build's flags. */
const FeatureContext = createContext(createFeatures());

export function FeatureProvider({ children }: PropsWithChildren) {
  const [store] = useState(createFeatures);

  useEffect(() => {
    const remoteFeatures = createRemoteFeatures(store.set);
    void remoteFeatures.refresh();
    const stopListening = onReturnToForeground(() => void remoteFeatures.refresh());
    return () => {
      remoteFeatures.stop();
      stopListening();
    };
  }, [store]);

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
