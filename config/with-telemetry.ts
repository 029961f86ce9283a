import { type ConfigPlugin, withPlugins } from 'expo/config-plugins';
import { readUrls } from './build-settings.ts';

/**
 * The SDK records the address of every request. Those of the geocoder and the maps, which share one origin, name places
 * and coordinates, possibly the user's own. The local gateway has the same origin, so none of its requests is recorded.
 */
function unrecordedUrls() {
  const geocoder = readUrls(process.env).find(({ name }) => name === 'ZARVO_GEOCODING_URL')!;
  const origin = URL.parse(geocoder.url)?.origin;
  return origin ? [`^${origin.replace(/\W/g, '\\$&')}/.*$`] : [];
}

/**
 * Applies the telemetry library's config plugin: on Android the SDK reads its identifier from a file that this plugin
 * writes. It is wrapped because the `plugins` of app.config.ts, options included, ship inside the application, and
 * the API token must not.
 */
const withTelemetry: ConfigPlugin = (config) => {
  const { ZARVO_TELEMETRY_APP_ID: appId, ZARVO_TELEMETRY_API_TOKEN: apiToken } = process.env;
  // The plugin demands an iOS identifier even when it generates for Android only.
  const options = {
    androidAppId: appId,
    iOSAppId: appId,
    apiToken,
    androidSDKConfig: { networking: { disabled_url_patterns: unrecordedUrls() } },
  };
  return withPlugins(config, [['@embrace-io/react-native/lib/app.plugin.js', options]]);
};

export default withTelemetry;
