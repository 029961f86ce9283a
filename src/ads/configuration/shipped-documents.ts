// The ad SDK's configuration when no remote document applies. The keys are the SDK's. Ad units and endpoints come
// from the build settings; the other identifiers are examples that belong to no account.

import { config } from '@/core/config';
import { GAM_UNIT_ANDROID, GAM_UNIT_IOS } from '../ad-config';

/**
 * Gives an object with the full path as its only key. config_id is what follows the last slash:
 * "/12/x_mid_center" gives "x_mid_center". Without a slash the index is -1, so the slice starts at
 * 0 and keeps the whole path.
 */
const adUnitEntry = (path: string) => ({
  [path]: {
    enable_prebid: true,
    request_timeout: 1000,
    config_id: path.slice(path.lastIndexOf('/') + 1),
    auto_refresh_time: 0,
  },
});

/**
 * Both "x_mid_center" and "x" become "x_top_center". A g flag would break the first: the empty
 * match at the end would add the suffix again.
 */
const TOP_UNIT_ANDROID = GAM_UNIT_ANDROID.replace(/(_mid_center)?$/, '_top_center');
/**
 * The same array sits in several sections of both documents, so it must not be changed in place.
 */
const RETRY_BACKOFF_SECONDS = [30, 60, 180, 300];

const liveIntent = {
  control_bucket: 0.02,
  early_refresh: 0.95,
  retry_backoff: RETRY_BACKOFF_SECONDS,
  enabled: true,
};
/**
 * Seven steps: the shared 30, 60, 180 and 300, then 1200, 3600 and 14400. The other fields stay
 * those of liveIntent.
 */
const storeLiveIntent = { ...liveIntent, retry_backoff: [...RETRY_BACKOFF_SECONDS, 1200, 3600, 14_400] };
/**
 * Serves Android as live_ramp_feature_config and iOS as zamFeatures.live_ramp, so an edit reaches
 * both platforms in both documents.
 */
const liveRamp = {
  envelopes_unavailable_expiration: 86_400_000,
  consent_refresh_drop_envelopes: false,
  ramp_id_control_bucket_size_percent: 0.02,
  envelopes_unavailable_codes: [204],
  expiration: 1_209_600,
  retry_backoff: RETRY_BACKOFF_SECONDS,
  no_consent_expiration: 86_400_000,
  enabled: true,
  pair_id_control_bucket_size_percent: 0.02,
};
/**
 * Part of both Android documents, but on iOS only of the store one.
 */
const quillonId = {
  quillon_id_control_bucket_size_percent: 0.02,
  retry_backoff: RETRY_BACKOFF_SECONDS,
  enabled: true,
};

/**
 * Keep the same keys as in storeLogging: each document spreads one of the two, so a key added to
 * one alone would be absent from the other document.
 */
const debugLogging = {
  otel_logging_enabled: true,
  otel_logging_sample_rate: 1,
  enable_debug_info_overlay: true,
};
const storeLogging = {
  otel_logging_enabled: false,
  otel_logging_sample_rate: 0.1,
  enable_debug_info_overlay: false,
};

/**
 * Spread first into android and ios, so a key repeated there wins. The spread is shallow: both
 * platforms hold the same size list.
 */
const bothPlatforms = {
  enable_gam_sdk_e2e: true,
  enable_adaptive_banner: false,
  adaptive_banner_max_height_cap: 600,
  gam_prebid_supported_size_list: [
    [300, 250],
    [320, 50],
    [320, 100],
    [380, 100],
    [160, 600],
    [300, 600],
    [728, 90],
    [2, 2],
    [3, 1],
    [3, 2],
  ],
  otel_logging_endpoint: config.adTelemetryUrl,
  enable_ad_latency_metrics: false,
  enable_prebid_location_targeting: true,
  enable_shared_id: true,
  app_provided_config_enabled: true,
  creative_origin_allow_list: ['zarvo.example'],
  enable_zam_initializer: true,
  enable_taboola_native_location_targeting: true,
  enable_ctx_content_signals: false,
  enable_unified_signals_service: false,
  enable_analytics_v2: false,
};

/**
 * The logging keys and live_intent_feature_config differ by build, so the documents below add
 * them. space_ids runs from "900001" to "900022".
 */
const android = {
  ...bothPlatforms,
  ad_unit_config: [adUnitEntry(TOP_UNIT_ANDROID), adUnitEntry(GAM_UNIT_ANDROID)],
  enable_article_content_ad_block: true,
  pellomar_article_content_ad_block: {
    space_ids: Array.from({ length: 22 }, (_, index) => String(900_001 + index)),
    tags: ['example-sensitive', 'example-restricted'],
    native_ad_block_space_ids: ['900101', '900102'],
  },
  pellomar_gam_privacy_consent_list: {
    privacy_consents: ['firstPartyAds', 'crossDeviceMapping', 'accountMatching', 'sellPersonalInformation'],
  },
  gam_prebid_supported_custom_multi_size_list: [
    [2, 2],
    [300, 600],
  ],
  enable_custom_multi_size_refresh: false,
  debug_info_markup_max_length: 10_000,
  human_script_id: 'example0000000',
  analytics_v2_sample_rate: 0.1,
  analytics_v2_url: config.adAnalyticsUrl,
  adshield_recovery_enabled: false,
  live_ramp_feature_config: liveRamp,
  quillon_id_feature_config: quillonId,
  ovix_feature_config: {
    ovix_use_local_storage: true,
    ovix_use_instance_storage: true,
    ovix_cache_expiration: 86_400_000,
  },
};

const ios = {
  ...bothPlatforms,
  ad_unit_config: [adUnitEntry(GAM_UNIT_IOS)],
  enable_webview_restart: true,
  webview_restart_limit: 2,
};
/**
 * The debug document takes this as it is; the store document replaces live_intent and otel and
 * adds quillon_id.
 */
const zamFeatures = {
  live_intent: liveIntent,
  live_ramp: liveRamp,
  signals: { enabled: false },
  otel: { enabled: true },
};

/** Which revision of which console payload each section was resolved from. */
function provenanceOf(env: 'debug' | 'prod') {
  const record = (name: string, platform: string, sourceBlobSha: string) => ({
    source: `ad-console/${name}.json`,
    sourceBlobSha,
    consoleKey: name,
    resolvedFor: { platform, bundleId: 'app.zarvo.weather', appVersion: '1.0.0', env },
    versionGated: [] as { path: string; matched: string }[],
    generator: 'example values, written by hand',
  });
  // iOS has two records because its SDK keys and its identity features come from separate
  // payloads. Each sourceBlobSha becomes the source label of its bundled config.
  return {
    android: record('pxsdk-android', 'android', '0000000000000000000000000000000000000001'),
    ios: {
      pxsdk: record('pxsdk-ios', 'ios', '0000000000000000000000000000000000000002'),
      zam: record('zam-ios', 'ios', '0000000000000000000000000000000000000003'),
    },
  };
}

/**
 * Has no enable_ad_refresh: a remote value adds that key here, but replaces false in the store
 * document.
 */
export const debugDocument = {
  provenance: provenanceOf('debug'),
  android: {
    ...android,
    ...debugLogging,
    live_intent_feature_config: liveIntent,
    enable_third_party_cookies_on_registered_webview: false,
  },
  ios: { ...ios, ...debugLogging, zamFeatures },
};

/**
 * Order matters where spreads meet single keys: with zamFeatures spread last, otel.enabled would
 * turn back to true. The two analytics keys are written out for iOS because the shared Android
 * object already has them.
 */
export const storeDocument = {
  provenance: provenanceOf('prod'),
  android: {
    ...android,
    ...storeLogging,
    live_intent_feature_config: storeLiveIntent,
    enable_ad_refresh: false,
  },
  ios: {
    ...ios,
    ...storeLogging,
    enable_ad_refresh: false,
    analytics_v2_sample_rate: 0.1,
    analytics_v2_url: config.adAnalyticsUrl,
    zamFeatures: {
      ...zamFeatures,
      live_intent: storeLiveIntent,
      otel: { enabled: false },
      quillon_id: quillonId,
    },
  },
};
