import { onAppStateChange } from '@platform/app-state';
import { createContext, type PropsWithChildren, useContext, useEffect, useState } from 'react';
import { createRemoteFeatures, type FeatureState, initialFeatureState } from './remote-features';

/** Without a holder above it, a reader sees the flags as they were built. */
const FeatureContext = createContext<FeatureState>(initialFeatureState);

export function FeatureProvider({ children }: PropsWithChildren) {
  const [state, setState] = useState(initialFeatureState);

  useEffect(() => {
    const remoteFeatures = createRemoteFeatures((change) => setState((held) => ({ ...held, ...change })));
    void remoteFeatures.refresh();
    const stopListening = onAppStateChange((appState) => {
      if (appState === 'active') void remoteFeatures.refresh();
    });
    return () => {
      remoteFeatures.stop();
      stopListening();
    };
  }, []);

  return <FeatureContext value={state}>{children}</FeatureContext>;
}

export const useFeatures = () => useContext(FeatureContext).features;
export const useFeatureFlagsResolved = () => useContext(FeatureContext).isResolved;
export const useFeatureFlagsCacheApplied = () => useContext(FeatureContext).isCacheApplied;
export const useAdsEnabled = () => useFeatures().advertisingEnabled;
export const useSevereNotificationSettings = () => useFeatures().severeNotificationSettings;
export const useSevereNotificationSettingsResolved = useFeatureFlagsResolved;
/** From the set of the launch, so that a slot keeps its kind of request for the whole run. */
export const useTornelAdPlacement = () =>
  useContext(FeatureContext).launchFeatures?.tornelAdPlacement ?? false;
