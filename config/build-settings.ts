/*
 * Turns environment variables into the checked values that the app config carries as `extra`. A
 * setting is a tuple of name, defaults and kind; `readSetting` chooses its value and tests it
 * against the kind, and `readBuildExtras` collects the results with the feature flags. The build
 * profile decides whether the rules of a store lane apply. `readUrls` gives the URLs again to the
 * Android checks, which are stricter. Nothing is cached, and the first malformed setting throws.
 */
import {
  parseFeatureBuildOverrides,
  resolveBuildFeatures,
  resolveFeatureEnvironment,
  validateOverrides,
} from '../src/core/features/resolution.ts';
import { isStoreLane, storeLanes } from '../src/core/store-lanes.ts';

export type Environment = Record<string, string | undefined>;
/**
 * `readSetting` checks URLs in code and leaves text unchecked; the other kinds are the keys of
 * `formats`, so a new format becomes a kind by itself.
 */
type Kind = 'url' | 'text' | keyof typeof formats;
/**
 * `storeValue` replaces `localValue` in store lanes. A setting without one uses `localValue` there
 * too.
 */
type Setting = readonly [name: string, localValue: string, kind: Kind, storeValue?: string];

/**
 * The patterns cover the whole value. A domain needs a dot, so "zarvo.example,com" fails at "com".
 * A host may have upper case, has labels of at most 63 characters and 253 in all, and is the one
 * format that accepts an empty value.
 */
const formats = {
  adUnit: { pattern: /^(\/[^/\s]+)+$/, description: 'an ad unit path such as "/1234/us/weather/slot"' },
  domains: {
    pattern: /^[a-z\d-]+(\.[a-z\d-]+)+(,[a-z\d-]+(\.[a-z\d-]+)+)*$/,
    description: 'a comma-separated list of lower-case domains',
  },
  host: {
    pattern: /^$|^(?=.{1,253}$)(?:[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?\.)+[a-z](?:[a-z\d-]{0,61}[a-z\d])?$/i,
    description: 'a host name without scheme, port or path, or empty',
  },
  publisherId: { pattern: /^\d{8}$/, description: 'eight digits' },
};

/**
 * Defaults are checked like configured values, so the result must itself fit the `adUnit` pattern.
 */
const exampleAdUnit = (slot: string) => `/10000000/us/zarvo/weather/app/us_zarvo_weather_${slot}`;
const EXAMPLE_DOMAINS = [
  'zarvo',
  'zarvo-weather',
  'zarvo-app',
  'zarvo-help',
  'zarvo-id',
  'zarvo-labs',
  'zarvo-static',
]
  .map((name) => `${name}.example`)
  .join(',');

/**
 * `defaultOf` recognises the geocoder by this very value. Another setting with the same default
 * would be resolved against the gateway as well.
 */
const LOCAL_GEOCODER_PATH = '/geocoding/v5/mapbox.places';

/**
 * What src/core/config.ts takes from the build: name in the environment, value that makes a local run work, kind, and a
 * store's own default. docs/settings.md explains each of them.
 */
const settings = {
  // A browser build uses its own origin. A phone needs an absolute URL.
  contentGatewayUrl: ['ZARVO_GATEWAY_URL', '/graphql', 'url'],
  mapboxGeocodingBaseUrl: ['ZARVO_GEOCODING_URL', LOCAL_GEOCODER_PATH, 'url'],
  mapboxStyleUsername: ['ZARVO_MAP_USER', 'local', 'text'],
  mapboxStyleId: ['ZARVO_MAP_STYLE_DARK', 'dark', 'text'],
  mapboxLightStyleId: ['ZARVO_MAP_STYLE_LIGHT', 'light', 'text'],
  mapboxAccessToken: ['ZARVO_MAP_TOKEN', '', 'text'],
  iosAppStoreUrl: ['ZARVO_APP_STORE_URL', 'https://apps.example.com/zarvo-weather', 'url'],
  androidPlayStoreUrl: ['ZARVO_PLAY_STORE_URL', 'https://play.example.com/zarvo-weather', 'url'],
  feedbackEmailIos: ['ZARVO_FEEDBACK_EMAIL_IOS', 'ios-feedback@zarvo.example', 'text'],
  feedbackEmailAndroid: ['ZARVO_FEEDBACK_EMAIL', 'feedback@zarvo.example', 'text'],
  adUnitAndroid: ['ZARVO_AD_UNIT', exampleAdUnit('and_mid_center'), 'adUnit'],
  adUnitIos: ['ZARVO_AD_UNIT_IOS', exampleAdUnit('ios_mid_center'), 'adUnit'],
  adBannerUnitAndroid: ['ZARVO_AD_BANNER_UNIT', exampleAdUnit('and_btm_center'), 'adUnit'],
  adBannerUnitIos: ['ZARVO_AD_BANNER_UNIT_IOS', exampleAdUnit('ios_btm_center'), 'adUnit'],
  adPageUrl: ['ZARVO_AD_PAGE_URL', 'https://weather.zarvo.example/', 'url'],
  adTelemetryUrl: ['ZARVO_AD_TELEMETRY_URL', 'https://ads.zarvo.example/otel/v1/logs', 'url'],
  adAnalyticsUrl: [
    'ZARVO_AD_ANALYTICS_URL',
    'https://staging.ads.zarvo.example/analytics/v2/',
    'url',
    'https://ads.zarvo.example/analytics/v2/',
  ],
  audiencePublisherId: ['ZARVO_AUDIENCE_PUBLISHER_ID', '00000000', 'publisherId'],
  webBridgeDomains: ['ZARVO_WEB_BRIDGE_DOMAINS', EXAMPLE_DOMAINS, 'domains'],
} as const satisfies Record<string, Setting>;

/**
 * Takes its keys from the table, so a new row there extends the type.
 */
export type BuildSettings = Record<keyof typeof settings, string>;

/**
 * Kept out of `settings` because it stands at the top level of the extras. `readUrls` therefore
 * has to add it by name, or a store build would not check it for https.
 */
const campaignUrl: Setting = ['ZARVO_CAMPAIGN_URL', 'https://social.example.com/zarvo-weather', 'url'];
/** Replaces the host of a shared link. A store's links keep the one that the weather service gives. */
const shareHost: Setting = ['ZARVO_SHARE_HOST', 'weather.zarvo.example', 'host', ''];
/** The host whose links open the application. */
const linkHost: Setting = ['ZARVO_LINK_HOST', 'weather.zarvo.example', 'host'];

const buildProfiles = ['development', ...storeLanes];

export function readBuildProfile(environment: Environment) {
  const profile = environment.ZARVO_BUILD_PROFILE || 'development';
  // Case matters: "Production" throws. If it passed, it would count as no store lane and escape
  // the store checks.
  if (!buildProfiles.includes(profile)) {
    throw new Error(`ZARVO_BUILD_PROFILE must be one of: ${buildProfiles.join(', ')}; it is "${profile}"`);
  }
  return profile;
}

function isUrlOrPath(value: string) {
  // Refuses "//host/path", which names another host although it looks like a path. The test for
  // the scheme is needed too: "localhost:4100" parses as a URL with the scheme "localhost:".
  return value.startsWith('/') ? !value.startsWith('//') : URL.canParse(value) && /^https?:/.test(value);
}

/** The local gateway is the geocoder too, so one URL is enough to reach both. A store build names its own. */
function defaultOf(environment: Environment, localValue: string) {
  // In a store lane the bare path is kept, and the Android checks then refuse it because it is not
  // https.
  if (localValue !== LOCAL_GEOCODER_PATH || isStoreLane(readBuildProfile(environment))) return localValue;
  return URL.parse(localValue, environment.ZARVO_GATEWAY_URL)?.href ?? localValue;
}

function readSetting(environment: Environment, [name, localValue, kind, storeValue]: Setting) {
  const laneValue = isStoreLane(readBuildProfile(environment)) ? storeValue : undefined;
  // The environment wins, then the store's default, then the local one. `??` keeps an empty string
  // as a deliberate value, which is how a host can be cleared; for a URL it fails the check below.
  const value = environment[name] ?? laneValue ?? defaultOf(environment, localValue);
  if (kind === 'url' && !isUrlOrPath(value)) {
    throw new Error(`${name} must be an HTTP(S) URL or a path that begins with "/"; it is "${value}"`);
  }
  if (kind !== 'url' && kind !== 'text' && !formats[kind].pattern.test(value)) {
    throw new Error(`${name} must be ${formats[kind].description}; it is "${value}"`);
  }
  return value;
}

/** Every URL of the build, with the name of its setting. */
export const readUrls = (environment: Environment) =>
  [...Object.values(settings), campaignUrl]
    .filter(([, , kind]) => kind === 'url')
    .map((setting) => ({ name: setting[0], url: readSetting(environment, setting) }));

function readVersionCode(environment: Environment) {
  const text = environment.ZARVO_VERSION_CODE ?? '1';
  // At most nine digits, so 999999999 is the highest, which stays below the limit of Google Play.
  // "0", "01" and an empty string are refused.
  if (!/^[1-9]\d{0,8}$/.test(text)) {
    throw new Error(`ZARVO_VERSION_CODE must be a whole number above 0; it is "${text}"`);
  }
  return Number(text);
}

function readDeveloperOverrides(text: string | undefined, isForStore: boolean) {
  if (!text?.trim()) return undefined;
  // Comes before the parsing, so a store build refuses even "{}". Blank text counts as not set.
  if (isForStore) throw new Error('FEATURE_DEVELOPER_OVERRIDES must not be set for a store-lane build');
  try {
    return validateOverrides(JSON.parse(text), 'FEATURE_DEVELOPER_OVERRIDES');
  } catch (error) {
    // Only a syntax error gets a new message; what `validateOverrides` reports about the content
    // passes on unchanged.
    if (error instanceof SyntaxError) {
      throw new Error('FEATURE_DEVELOPER_OVERRIDES must contain valid JSON', { cause: error });
    }
    throw error;
  }
}

/** The `extra` of the app config. Throws for a malformed setting, naming it. */
export function readBuildExtras(environment: Environment) {
  // Read first, because the flags, the overrides and the defaults of settings all depend on it.
  const appVariant = readBuildProfile(environment);
  const featureEnvironment = resolveFeatureEnvironment({
    explicitEnvironment: environment.FEATURE_ENVIRONMENT,
    isCI: Boolean(environment.CI),
    buildProfile: appVariant,
  });
  const featureOverrides = parseFeatureBuildOverrides(environment.FEATURE_OVERRIDES, isStoreLane(appVariant));
  return {
    appVariant,
    featureDefaults: resolveBuildFeatures(featureEnvironment, featureOverrides),
    featureDeveloperOverrides: readDeveloperOverrides(
      environment.FEATURE_DEVELOPER_OVERRIDES,
      isStoreLane(appVariant),
    ),
    embraceAppId: environment.ZARVO_TELEMETRY_APP_ID,
    androidVersionCode: readVersionCode(environment),
    shareHost: readSetting(environment, shareHost),
    universalLinkHost: readSetting(environment, linkHost),
    campaignUrl: readSetting(environment, campaignUrl),
    settings: Object.fromEntries(
      Object.entries(settings).map(([key, setting]) => [key, readSetting(environment, setting)]),
    ),
  };
}
