import type { ExpoConfig } from 'expo/config';
import { readBuildExtras } from './config/build-settings.ts';
import { embeddedFonts } from './config/embedded-fonts.ts';

const extra = readBuildExtras(process.env);
const ICON_BACKGROUND = '#0b1020';
/** The ground of the dark theme, so that the application's own splash takes over unseen. */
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
    package: process.env.ZARVO_ANDROID_PACKAGE ?? 'app.zarvo.weather',
    versionCode: extra.androidVersionCode,
    adaptiveIcon: { foregroundImage: './assets/icon-foreground.png', backgroundColor: ICON_BACKGROUND },
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE ?? './config/google-services.local.json',
  },
  web: { output: 'single', bundler: 'metro', favicon: './assets/favicon.png' },
  plugins: [
    'expo-router',
    'expo-localization',
    ['expo-font', { android: { fonts } }],
    [
      'expo-splash-screen',
      { image: './assets/splash.png', backgroundColor: SPLASH_BACKGROUND, imageWidth: 175 },
    ],
    ['expo-location', { isAndroidBackgroundLocationEnabled: true }],
    '@react-native-firebase/app',
    '@react-native-firebase/messaging',
    '@react-native-firebase/auth',
    '@rnmapbox/maps',
    ['expo-build-properties', { android: { minSdkVersion: 26 } }],
  ],
  experiments: {
    typedRoutes: true,
    reactCompiler: true,
    // In a browser, a screen loads what it needs itself, and not all that any two screens have in common.
    chunking: { mode: 'granular' },
  },
  extra,
};

export default config;
