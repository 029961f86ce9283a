import {
  parseFeatureBuildOverrides,
  resolveBuildFeatures,
  resolveFeatureEnvironment,
  validateOverrides,
} from '../src/core/features/resolution.ts';
import { isStoreLane } from '../src/core/store-lanes.ts';

type Environment = Record<string, string | undefined>;
type Kind = 'address' | 'text';

/**
 * The settings of a build: name in the environment, value that makes a local run work, and kind.
 * The README explains each of them.
 */
const settings = {
  // The browser build asks the server it came from. A phone needs a full address.
  contentGatewayUrl: ['ZARVO_GATEWAY_URL', '/graphql', 'address'],
  mapboxGeocodingBaseUrl: ['ZARVO_GEOCODING_URL', '/geocoding/v5/mapbox.places', 'address'],
  mapboxStyleUsername: ['ZARVO_MAP_USER', 'local', 'text'],
  mapboxStyleId: ['ZARVO_MAP_STYLE_DARK', 'dark', 'text'],
  mapboxLightStyleId: ['ZARVO_MAP_STYLE_LIGHT', 'light', 'text'],
  mapboxAccessToken: ['ZARVO_MAP_TOKEN', '', 'text'],
  iosAppStoreUrl: ['ZARVO_APP_STORE_URL', 'https://apps.example.com/zarvo-weather', 'address'],
  androidPlayStoreUrl: ['ZARVO_PLAY_STORE_URL', 'https://play.example.com/zarvo-weather', 'address'],
  feedbackEmailIos: ['ZARVO_FEEDBACK_EMAIL_IOS', 'ios-feedback@zarvo.example', 'text'],
  feedbackEmailAndroid: ['ZARVO_FEEDBACK_EMAIL', 'feedback@zarvo.example', 'text'],
} as const satisfies Record<string, readonly [name: string, localValue: string, kind: Kind]>;

function isAddress(value: string) {
  return value.startsWith('/') ? !value.startsWith('//') : URL.canParse(value) && /^https?:/.test(value);
}

function readSetting(environment: Environment, [name, localValue, kind]: readonly [string, string, Kind]) {
  const value = environment[name] ?? localValue;
  if (kind === 'address' && !isAddress(value)) {
    throw new Error(`${name} must be a web address or a path that begins with "/"; it is "${value}"`);
  }
  return value;
}

function readVersionCode(environment: Environment) {
  const text = environment.ZARVO_VERSION_CODE ?? '1';
  if (!/^[1-9]\d{0,8}$/.test(text)) {
    throw new Error(`ZARVO_VERSION_CODE must be a whole number above 0; it is "${text}"`);
  }
  return Number(text);
}

function readDeveloperOverrides(text: string | undefined) {
  if (!text?.trim()) return undefined;
  try {
    return validateOverrides(JSON.parse(text), 'FEATURE_DEVELOPER_OVERRIDES');
  } catch (error) {
    if (error instanceof SyntaxError) {
      throw new Error('FEATURE_DEVELOPER_OVERRIDES must contain valid JSON', { cause: error });
    }
    throw error;
  }
}

/** What the build embeds in the application. A malformed setting stops the build and names itself. */
export function readBuildExtras(environment: Environment) {
  const appVariant = environment.ZARVO_BUILD_PROFILE || 'development';
  const featureEnvironment = resolveFeatureEnvironment({
    explicitEnvironment: environment.FEATURE_ENVIRONMENT,
    isCI: Boolean(environment.CI),
    buildProfile: appVariant,
  });
  const featureOverrides = parseFeatureBuildOverrides(environment.FEATURE_OVERRIDES, isStoreLane(appVariant));
  return {
    appVariant,
    featureDefaults: resolveBuildFeatures(featureEnvironment, featureOverrides),
    featureDeveloperOverrides: readDeveloperOverrides(environment.FEATURE_DEVELOPER_OVERRIDES),
    embraceAppId: environment.ZARVO_TELEMETRY_APP_ID,
    androidVersionCode: readVersionCode(environment),
    shareHost: environment.ZARVO_SHARE_HOST ?? 'weather.zarvo.example',
    universalLinkHost: environment.ZARVO_LINK_HOST ?? 'weather.zarvo.example',
    campaignUrl: readSetting(environment, [
      'ZARVO_CAMPAIGN_URL',
      'https://social.example.com/zarvo-weather',
      'address',
    ]),
    settings: Object.fromEntries(
      Object.entries(settings).map(([key, setting]) => [key, readSetting(environment, setting)]),
    ),
  };
}
