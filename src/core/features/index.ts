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
