import { defineConfig, type OxlintOverride } from 'oxlint';

type Restriction = { group: string[]; message: string; importNames?: string[] };

/** From the bottom up: a feature may use those before it, so no two ever need each other. A new one gets its place here. */
const features = [
  'consent',
  'notifications',
  'widgets',
  'migration',
  'radar',
  'detail-sheets',
  'cards',
  'onboarding',
  'forecast',
  'places',
  'preferences',
];
const groundFloor = ['core', 'i18n', 'graphql', 'analytics'];

const noApplication: Restriction = {
  group: ['@/*', '@/**'],
  message: 'Packages know nothing of the application: take what you need as an argument or a property.',
};
const groupOf = (folders: string[]) => folders.flatMap((folder) => [`@/${folder}`, `@/${folder}/**`]);
const noFeatures: Restriction = {
  group: groupOf([...features, 'shell', 'app']),
  message: 'The ground floor carries the features: move the shared part into src/core, or pass it in.',
};
const nothingAbove = (feature: string): Restriction => ({
  group: groupOf([...features.slice(features.indexOf(feature) + 1), 'shell', 'app']),
  message: 'A feature uses those below it, in the order of oxlint.config.ts: move the shared part down.',
});
/** Published native libraries and the parts of React Native that a browser lacks or does otherwise. */
const onlyThroughPlatform: Restriction[] = [
  {
    group: [
      '@react-native-firebase/**',
      '@embrace-io/**',
      '@rnmapbox/**',
      '@react-native-async-storage/**',
      'react-native-keyboard-controller',
      'maplibre-gl',
      ...[
        'constants',
        'crypto',
        'device',
        'font',
        'haptics',
        'linking',
        'localization',
        'location',
        'notifications',
        'screen-capture',
        'splash-screen',
        'status-bar',
        'system-ui',
        'task-manager',
        'web-browser',
      ].map((name) => `expo-${name}`),
    ],
    message: 'Published native libraries are called in packages/platform only: import the module there.',
  },
  {
    group: ['react-native'],
    importNames: [
      'AccessibilityInfo',
      'Alert',
      'Appearance',
      'AppState',
      'BackHandler',
      'Linking',
      'NativeModules',
      'Platform',
      'Share',
      'Vibration',
    ],
    message: 'Behaves differently in a browser: packages/platform has a module for it.',
  },
];

const restrict = (files: string[], patterns: Restriction[]): OxlintOverride => ({
  files,
  rules: { 'no-restricted-imports': ['error', { patterns }] },
});

export default defineConfig({
  plugins: ['typescript', 'react', 'import', 'unicorn', 'oxc', 'vitest'],
  categories: { correctness: 'error' },
  rules: {
    'react/rules-of-hooks': 'error',
    'react/exhaustive-deps': 'error',
    'import/no-cycle': 'error',
    'typescript/no-floating-promises': 'error',
    'typescript/no-misused-promises': 'error',
    'vitest/require-mock-type-parameters': 'off',
  },
  ignorePatterns: ['src/graphql/generated/**', 'dist/**', 'android/**', '.cache/**'],
  // Which folder may import from which: platform < packages < ground floor < features < shell.
  overrides: [
    restrict(
      ['packages/platform/**'],
      [
        noApplication,
        {
          group: ['@design-system', '@design-system/**', '@analytics'],
          message: 'The platform layer knows nothing of the other packages.',
        },
      ],
    ),
    restrict(
      ['design-system', 'analytics'].map((name) => `packages/${name}/**`),
      [noApplication, ...onlyThroughPlatform],
    ),
    restrict(
      groundFloor.map((folder) => `src/${folder}/**`),
      [noFeatures, ...onlyThroughPlatform],
    ),
    ...features.map((feature) =>
      restrict([`src/${feature}/**`], [nothingAbove(feature), ...onlyThroughPlatform]),
    ),
    restrict(['src/shell/**', 'src/app/**'], onlyThroughPlatform),
  ],
});
