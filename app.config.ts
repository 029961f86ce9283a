import type { ExpoConfig } from 'expo/config';
import { readAndroidBuild } from './config/android-build.ts';
import { readBuildExtras } from './config/build-settings.ts';
import { embeddedFonts } from './config/embedded-fonts.ts';
import { toIntentFilters } from './config/intent-filters.ts';
import { androidSplashIconSize } from './config/splash.ts';

const extra = readBuildExtras(process.env);
const { packageName, googleServicesFile, usesCleartextTraffic, hasTelemetry } = readAndroidBuild(process.env);
const ICON_BACKGROUND = '#0b1020';
/** The dark theme's background, so that the application's own splash takes over without a flash. */
const SPLASH_BACKGROUND = '#080b0f';
const fonts = Object.entries(embeddedFonts).map(([fontFamily, [path, weight]]) => ({
  fontFamily,
  fontDefinitions: [{ path, weight }],
}));

const config: ExpoConfig = {
  name: 'Zarvo Weather',
  slug: 'zarvo-weather',
  scheme: 'zarvo-weather',
  version: '1.0.0',
  orientation: 'default',
  userInterfaceStyle: 'automatic',
  icon: './assets/icon.png',
  android: {
    package: packageName,
    versionCode: extra.androidVersionCode,
    // The native splash covers only the first start in a process. A later one shows the bare window.
    backgroundColor: SPLASH_BACKGROUND,
    intentFilters: toIntentFilters(extra.universalLinkHost),
    adaptiveIcon: { foregroundImage: './assets/icon-foreground.png', backgroundColor: ICON_BACKGROUND },
    googleServicesFile,
    // The project template and some libraries declare these; the application uses none of them.
    blockedPermissions: [
      'android.permission.READ_EXTERNAL_STORAGE',
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.WRITE_EXTERNAL_STORAGE',
    ],
  },
  web: { output: 'single', bundler: 'metro', favicon: './assets/favicon.png' },
  plugins: [
    ['expo-router', { sitemap: false }],
    // Android would mirror the layout for an Arabic or Hebrew phone, although no text of ours runs from right to left.
    ['expo-localization', { supportsRTL: false }],
    ['expo-font', { android: { fonts } }],
    [
      'expo-splash-screen',
      { image: './assets/splash.png', backgroundColor: SPLASH_BACKGROUND, imageWidth: androidSplashIconSize },
    ],
    // The system watches a geofence: it needs no foreground service.
    ['expo-location', { isAndroidBackgroundLocationEnabled: true, isAndroidForegroundServiceEnabled: false }],
    ['expo-notifications', { icon: './assets/notification-icon.png' }],
    '@react-native-firebase/app',
    '@react-native-firebase/messaging',
    '@react-native-firebase/auth',
    '@rnmapbox/maps',
    ['expo-build-properties', { android: { minSdkVersion: 26, usesCleartextTraffic } }],
    './config/with-release-script.ts',
    './config/with-fresh-intents.ts',
    './config/with-backup-rules.ts',
    ...(hasTelemetry ? ['./config/with-telemetry.ts'] : []),
  ],
  experiments: {
    typedRoutes: true,
    reactCompiler: true,
    // A route's chunk holds its own imports, instead of one common chunk with all that any two routes share.
    chunking: { mode: 'granular' },
  },
  extra,
};

export default config;
