import type { ExpoConfig } from 'expo/config';
import { readBuildExtras } from './config/build-settings.ts';

const extra = readBuildExtras(process.env);
const splashBackground = '#0b1020';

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
    adaptiveIcon: { foregroundImage: './assets/icon-foreground.png', backgroundColor: splashBackground },
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE ?? './config/google-services.local.json',
  },
  web: { output: 'single', bundler: 'metro', favicon: './assets/favicon.png' },
  plugins: [
    'expo-router',
    'expo-localization',
    [
      'expo-splash-screen',
      { image: './assets/splash.png', backgroundColor: splashBackground, imageWidth: 175 },
    ],
    ['expo-location', { isAndroidBackgroundLocationEnabled: true }],
    '@react-native-firebase/app',
    '@react-native-firebase/messaging',
    '@react-native-firebase/auth',
    '@rnmapbox/maps',
    ['expo-build-properties', { android: { minSdkVersion: 26 } }],
  ],
  experiments: { typedRoutes: true, reactCompiler: true },
  extra,
};

export default config;
