import { readdirSync } from 'node:fs';
import { defineConfig, type OxlintOverride } from 'oxlint';

type Restriction = { group: string[]; message: string; importNames?: string[] };

/** The folders of src, from the bottom up. A folder may import from lower layers only, not from its own. */
const layers = [
  ['i18n'],
  ['core'],
  ['graphql'],
  ['analytics', 'pager', 'weather'],
  ['ads', 'consent', 'links', 'testing', 'widgets'],
  ['notifications', 'radar', 'share'],
  ['detail-sheets', 'migration', 'onboarding', 'places', 'preferences'],
  ['cards'],
  ['forecast'],
  ['shell'],
  ['app'],
];
const unplaced = readdirSync('src', { withFileTypes: true })
  .filter((entry) => entry.isDirectory() && !layers.flat().includes(entry.name))
  .map(({ name }) => `src/${name}`);
if (unplaced.length > 0) throw new Error(`Not in the layers of oxlint.config.ts yet: ${unplaced.join(', ')}`);

const noApplication: Restriction = {
  group: ['@/*', '@/**'],
  message: 'Packages must not import the application: pass what they need as an argument or a prop.',
};
const groupOf = (folders: string[]) => folders.flatMap((folder) => [`@/${folder}`, `@/${folder}/**`]);
const onlyLowerLayers = (folder: string, layer: number): Restriction => ({
  group: groupOf(
    layers
      .slice(layer)
      .flat()
      .filter((other) => other !== folder),
  ),
  message: 'A folder imports from lower layers only (see oxlint.config.ts): move the shared part down.',
});
/** Files outside src have no alias: assets, and what tests import from the gateway and the build settings. */
const withoutAlias = ['assets', 'config', 'gateway'];
/** `depth` counts the sub-folders between a folder of src and the importing file. */
const staysInFolder = (depth: number): Restriction => {
  const toSrc = '../'.repeat(depth + 1);
  return {
    group: [`${toSrc}**`, ...withoutAlias.map((folder) => `!${toSrc}../${folder}/**`)],
    message:
      'A relative import stays inside its folder of src: use the @/ alias, which the layer rule checks.',
  };
};
const DEPTHS = [0, 1, 2, 3];
const noScreens: Restriction = {
  group: ['./*-screen', './**/*-screen'],
  message:
    'Importing an index.ts pulls all its re-exports into the chunk: let the route import the screen by its file.',
};
/** Published native libraries and the parts of React Native that a browser lacks or implements differently. */
const onlyThroughPlatform: Restriction[] = [
  {
    group: [
      '@react-native-firebase/**',
      '@embrace-io/**',
      '@rnmapbox/**',
      '@react-native-async-storage/**',
      '@react-native-community/slider',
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

/** Built-ins that the types and browsers have and Hermes lacks. The headless phone lacks them too. */
const missingInHermes = [
  { property: 'toSorted', message: 'Hermes lacks it: use [...list].sort().' },
  ...Object.entries({
    Array: ['fromAsync'],
    Iterator: ['concat'],
    RegExp: ['escape'],
    Symbol: ['asyncDispose', 'dispose'],
    Uint8Array: ['fromBase64'],
    Intl: [
      'DisplayNames',
      'DurationFormat',
      'ListFormat',
      'Locale',
      'PluralRules',
      'RelativeTimeFormat',
      'Segmenter',
      'supportedValuesOf',
    ],
  }).flatMap(([object, properties]) =>
    properties.map((property) => ({ object, property, message: 'Hermes lacks it.' })),
  ),
  ...['formatRange', 'formatRangeToParts', 'getOrInsert', 'maxByteLength', 'resizable'].map((property) => ({
    property,
    message: 'Hermes lacks it.',
  })),
];
const globalsMissingInHermes = ['Float16Array', 'Temporal'].map((name) => ({
  name,
  message: 'Hermes lacks it.',
}));

export default defineConfig({
  plugins: ['typescript', 'react', 'import', 'unicorn', 'oxc', 'vitest'],
  categories: { correctness: 'error' },
  rules: {
    'react/rules-of-hooks': 'error',
    'react/exhaustive-deps': 'error',
    'import/no-cycle': 'error',
    'typescript/no-floating-promises': 'error',
    'typescript/no-misused-promises': 'error',
    'vitest/valid-expect': ['error', { maxArgs: 2 }],
    'vitest/require-mock-type-parameters': 'off',
  },
  ignorePatterns: ['src/graphql/generated/**', 'dist/**', 'android/**', '.cache/**'],
  // Which folder may import from which: platform < other packages < the layers of src.
  overrides: [
    {
      files: ['src/**', 'packages/**'],
      rules: {
        'no-restricted-globals': ['error', ...globalsMissingInHermes],
        'no-restricted-properties': ['error', ...missingInHermes],
      },
    },
    { files: ['**/*.test.*'], rules: { 'no-restricted-properties': 'off' } },
    restrict(
      ['packages/platform/**'],
      [
        noApplication,
        {
          group: [
            '@packages/design-system',
            '@packages/design-system/**',
            '@packages/analytics',
            '@packages/notifications',
          ],
          message: 'The platform layer must not import the other packages.',
        },
      ],
    ),
    restrict(
      ['design-system', 'analytics', 'notifications'].map((name) => `packages/${name}/**`),
      [noApplication, ...onlyThroughPlatform],
    ),
    restrict(
      ['e2e/*.e2e.ts'],
      [
        {
          group: ['@playwright/test'],
          importNames: ['test'],
          message: "Import test from './fixtures': it isolates the gateway session and fails on page errors.",
        },
      ],
    ),
    ...layers.flatMap((folders, layer) =>
      folders.flatMap((folder) =>
        DEPTHS.flatMap((depth) => {
          const path = `src/${folder}/${'*/'.repeat(depth)}`;
          const rules = [onlyLowerLayers(folder, layer), staysInFolder(depth), ...onlyThroughPlatform];
          return [restrict([`${path}*`], rules), restrict([`${path}index.ts`], [...rules, noScreens])];
        }),
      ),
    ),
  ],
});
