import { type ConfigPlugin, withPlugins } from 'expo/config-plugins';

/**
 * Applies the telemetry library's config plugin: on Android the SDK reads its identifier from a file that this plugin
 * writes. It is wrapped because the `plugins` of app.config.ts, options included, ship inside the application, and
 * the API token must not.
 */
const withTelemetry: ConfigPlugin = (config) => {
  const { ZARVO_TELEMETRY_APP_ID: appId, ZARVO_TELEMETRY_API_TOKEN: apiToken } = process.env;
  // The plugin demands an iOS identifier even when it generates for Android only.
  const options = { androidAppId: appId, iOSAppId: appId, apiToken };
  return withPlugins(config, [['@embrace-io/react-native/lib/app.plugin.js', options]]);
};

export default withTelemetry;
