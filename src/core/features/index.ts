export { featureCatalog, featureNames, type Features, remoteConfigFeatureNames } from './catalog';
export { firebaseMinimumFetchIntervalMillis } from './feature-remote-config';
export {
  FeatureProvider,
  useAdsEnabled,
  useFeatureFlagsCacheApplied,
  useFeatureFlagsResolved,
  useFeatures,
  useSevereNotificationSettings,
  useSevereNotificationSettingsResolved,
  useTornelAdPlacement,
} from './features';
export { onRemoteValuesApplied } from './remote-features';
export {
  parseFeatureBuildOverrides,
  resolveBuildFeatures,
  resolveFeatureEnvironment,
  resolveFeatures,
} from './resolution';
export { isUniversalLinksFeatureEnabled, persistUniversalLinksFeatureFlag } from './universal-links-mirror';
