import { logHandledError } from '@/core/telemetry';
import {
  ensureInitialized,
  fetchAndActivate,
  getValue,
  setDefaults,
  setMinimumFetchInterval,
} from '@platform/remote-config';
import { buildFeatures, developerOverrides, initialFeatures } from './build-features';
import { featureNames, type Features, remoteConfigFeatureNames } from './catalog';
import { resolveFeatures } from './resolution';
import { persistUniversalLinksFeatureFlag } from './universal-links-mirror';

type FeatureState = {
  features: Features;
  /** The first refresh of this launch has settled, whatever its outcome. */
  isResolved: boolean;
  /** The first attempt to apply the values of an earlier launch has settled, whatever its outcome. */
  isCacheApplied: boolean;
  /** What was in force at that moment; fixed for the rest of the run. */
  launchFeatures: Features | null;
};

export const initialFeatureState: FeatureState = {
  features: initialFeatures,
  isResolved: false,
  isCacheApplied: false,
  launchFeatures: null,
};

export const firebaseMinimumFetchIntervalMillis = (isDevelopmentBuild: boolean) =>
  isDevelopmentBuild ? 0 : 3_600_000;

async function initializeRemoteConfig() {
  await setDefaults(Object.fromEntries(remoteConfigFeatureNames.map((name) => [name, buildFeatures[name]])));
  await setMinimumFetchInterval(firebaseMinimumFetchIntervalMillis(false));
  await ensureInitialized();
}

/** Only values that came from the server count. */
function readServerValues(): Partial<Features> {
  const values = remoteConfigFeatureNames.map((name) => [name, getValue(name)] as const);
  return Object.fromEntries(
    values.filter(([, value]) => value.source === 'remote').map(([name, value]) => [name, value.asBoolean()]),
  );
}

const appliedListeners = new Set<() => void>();

/**
 * For readers of other remote parameters. The listener runs whenever values have been activated, changed or not, and
 * before the flags that came with them are published.
 */
export function onRemoteValuesApplied(listener: () => void): () => void {
  appliedListeners.add(listener);
  return () => void appliedListeners.delete(listener);
}

/**
 * Applies the remote values that the device knows, then fresh ones each time `refresh` is called. The only
 * place that initialises and fetches the remote configuration.
 */
export function createRemoteFeatures(publish: (change: Partial<FeatureState>) => void) {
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
    for (const listener of appliedListeners) listener();
    const features = resolveFeatures({
      buildFeatures,
      remoteValues: readServerValues(),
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
      await initializeRemoteConfig();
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
          await fetchAndActivate();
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
