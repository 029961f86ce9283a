import { createStore } from '@/core/store';
import { logHandledError } from '@/core/telemetry';
import { joinPending } from '@packages/platform/join-pending';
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
  /** The first refresh of this provider has settled, whatever its outcome. */
  isResolved: boolean;
  /** The first attempt to apply the values of an earlier launch has settled, whatever its outcome. */
  isCacheApplied: boolean;
  /** The flags at the first such moment of the process. Null until then. */
  launchFeatures: Features | null;
};

const appliedListeners = createListeners();

/**
 * For readers of other remote parameters. The listener runs whenever values have been activated, changed or not, and
 * before the flags that came with them are published.
 */
export const onRemoteValuesApplied = appliedListeners.subscribe;

const report = (error: unknown, stage: string) => logHandledError(error, { feature: 'feature-flags', stage });

/** The next React root in the process starts with these: the build's flags could show it in another theme at first. */
let latestFeatures = initialFeatures;
let launchFeatures: Features | null = null;

/**
 * The first `refresh` applies the cached remote values; every one then fetches fresh ones. Nothing else initialises or
 * fetches Remote Config.
 */
export function createFeatures() {
  const store = createStore<FeatureState>({
    features: latestFeatures,
    isResolved: false,
    isCacheApplied: false,
    launchFeatures,
  });
  const remoteConfig = createFeatureRemoteConfig();
  let isInitialized = false;

  function applyActiveValues() {
    appliedListeners.emit();
    const features = resolveFeatures({
      buildFeatures,
      remoteValues: readFirebaseFeatureValues(remoteConfig),
      developerOverrides,
    });
    void persistUniversalLinksFeatureFlag(features.universalLinksEnabled);
    latestFeatures = features;
    const previous = store.get().features;
    if (featureNames.some((name) => features[name] !== previous[name])) store.set({ features });
  }

  async function initialize() {
    try {
      await initializeFeatureRemoteConfig(remoteConfig, buildFeatures, false);
      isInitialized = true;
      applyActiveValues();
    } catch (error) {
      report(error, 'remote-config-initialize');
    }
    launchFeatures ??= store.get().features;
    store.set({ isCacheApplied: true, launchFeatures });
  }

  async function fetchLatest() {
    try {
      await refreshFeatureRemoteConfig(remoteConfig);
      applyActiveValues();
    } catch (error) {
      report(error, 'remote-config-fetch');
    }
  }

  async function refresh() {
    if (!isInitialized) await initialize();
    if (isInitialized) await fetchLatest();
    store.set({ isResolved: true });
  }

  return { store, refresh: joinPending(refresh) };
}
