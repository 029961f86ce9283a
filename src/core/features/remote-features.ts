import { logHandledError } from '@/core/telemetry';
import { createListeners } from '@packages/platform/listeners';
import { buildFeatures, developerOverrides, initialFeatures } from './build-features';
import { featureNames, type Features } from './catalog';
import {
  createFeatureRemoteConfig,
  initializeFeatureRemoteConfig,
  readFirebaseFeatureValues,
  refreshFeatureRemoteConfig,
} from './feature-remote-config';
import { resolveFeatures } from './resolution';
import { persistUniversalLinksFeatureFlag } from './universal-links-mirror';

type FeatureState = {
  features: Features;
  /** The first refresh of this launch has settled, whatever its outcome. */
  isResolved: boolean;
  /** The first attempt to apply the values of an earlier launch has settled, whatever its outcome. */
  isCacheApplied: boolean;
  /** The flags at that moment, frozen for the rest of the process. */
  launchFeatures: Features | null;
};

export const initialFeatureState: FeatureState = {
  features: initialFeatures,
  isResolved: false,
  isCacheApplied: false,
  launchFeatures: null,
};

const appliedListeners = createListeners();

/**
 * For readers of other remote parameters. The listener runs whenever values have been activated, changed or not, and
 * before the flags that came with them are published.
 */
export const onRemoteValuesApplied = appliedListeners.subscribe;

/**
 * The first `refresh` applies the cached remote values; every one then fetches fresh ones. Nothing else initialises or
 * fetches Remote Config.
 */
export function createRemoteFeatures(publish: (change: Partial<FeatureState>) => void) {
  const remoteConfig = createFeatureRemoteConfig();
  let applied = initialFeatures;
  let launchFeatures: Features | null = null;
  let isInitialized = false;
  let isRefreshing = false;
  let isStopped = false;

  const publishWhileMounted = (change: Partial<FeatureState>) => {
    if (!isStopped) publish(change);
  };
  const report = (error: unknown, stage: string) =>
    logHandledError(error, { feature: 'feature-flags', stage });

  function applyActiveValues() {
    appliedListeners.emit();
    const features = resolveFeatures({
      buildFeatures,
      remoteValues: readFirebaseFeatureValues(remoteConfig),
      developerOverrides,
    });
    void persistUniversalLinksFeatureFlag(features.universalLinksEnabled);
    if (featureNames.every((name) => features[name] === applied[name])) return;
    applied = features;
    publishWhileMounted({ features });
  }

  async function initializeOnce() {
    if (isInitialized) return true;
    try {
      await initializeFeatureRemoteConfig(remoteConfig, buildFeatures, false);
      isInitialized = true;
      applyActiveValues();
    } catch (error) {
      report(error, 'remote-config-initialize');
    }
    launchFeatures ??= applied;
    publishWhileMounted({ isCacheApplied: true, launchFeatures });
    return isInitialized;
  }

  return {
    async refresh() {
      if (isRefreshing) return;
      isRefreshing = true;
      try {
        if (await initializeOnce()) {
          await refreshFeatureRemoteConfig(remoteConfig);
          applyActiveValues();
        }
      } catch (error) {
        report(error, 'remote-config-fetch');
      }
      isRefreshing = false;
      publishWhileMounted({ isResolved: true });
    },
    stop() {
      isStopped = true;
    },
  };
}
