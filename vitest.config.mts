import { transformAsync } from '@babel/core';
import { defineConfig, type Plugin } from 'vitest/config';
import pkg from './package.json' with { type: 'json' };

// Tests run the browser side of every library: the same code that the exported browser build runs.
const extensions = [
  '.web.tsx',
  '.web.ts',
  '.web.jsx',
  '.web.mjs',
  '.web.js',
  '.mjs',
  '.js',
  '.mts',
  '.ts',
  '.jsx',
  '.tsx',
  '.json',
];
const mainFields = ['browser', 'module', 'main'];
const root = import.meta.dirname;

/** Without the compiler's memoisation, components would render more often than in the build. */
function reactCompiler(): Plugin {
  const folders = [`${root}/src/`, `${root}/packages/`];
  return {
    name: 'react-compiler',
    enforce: 'pre',
    async transform(code, id) {
      const isOurs = folders.some((folder) => id.startsWith(folder)) && /\.tsx?$/.test(id);
      if (!isOurs || !/react/.test(code)) return;
      const out = await transformAsync(code, {
        filename: id,
        babelrc: false,
        configFile: false,
        sourceMaps: true,
        parserOpts: { plugins: ['typescript', 'jsx'] },
        plugins: ['babel-plugin-react-compiler'],
      });
      return { code: out!.code!, map: out!.map };
    },
  };
}

/** Native internals and images have no browser side; an empty module stands in for them. */
const EMPTY = '\0empty';
const nativeInternals = {
  name: 'native-internals',
  async resolveId(
    this: { resolve: (id: string, from?: string, o?: object) => Promise<unknown> },
    id: string,
    from?: string,
  ) {
    if (/^react-native\/(Libraries|src)\/|^@react-native\/assets-registry|\.(png|xml|ttf)$/.test(id))
      return EMPTY;
    return id.startsWith('.') && from && !(await this.resolve(id, from, { skipSelf: true })) ? EMPTY : null;
  },
  load: (id: string) => (id === EMPTY ? 'module.exports = {}' : null),
};

/** Packages that exist on a phone only: reached from `.android.ts` files, never from a browser test. */
const phoneOnly =
  /^(@react-native-firebase\/|@rnmapbox\/|@embrace-io\/|react-native$|react-native-(pager-view|edge-to-edge)$|@react-native-(masked-view|community)\/|maplibre-gl$|expo-(build-properties|notifications)$|@expo\/|@(expo-google-fonts|fontsource)\/)/;
/** Bundled once and cached, so that a test file starts fast. Subpath imports must be listed one by one. */
const bundled = [
  ...Object.keys(pkg.dependencies).filter((name) => !phoneOnly.test(name)),
  '@apollo/client/cache',
  '@apollo/client/errors',
  '@apollo/client/link',
  '@apollo/client/link/context',
  '@apollo/client/link/error',
  '@apollo/client/link/http',
  '@apollo/client/react',
  '@apollo/client/testing',
  '@apollo/client/testing/react',
  '@apollo/client/utilities',
  '@testing-library/react',
  'react-dom/client',
  'react/compiler-runtime',
  'react/jsx-dev-runtime',
  'react/jsx-runtime',
];

export default defineConfig({
  define: { __DEV__: 'false', 'process.env.EXPO_OS': '"web"' },
  resolve: {
    extensions,
    mainFields,
    alias: [
      { find: /^@\/(.*)$/, replacement: `${root}/src/$1` },
      { find: /^@packages\/(.*)$/, replacement: `${root}/packages/$1` },
      { find: /^react-native$/, replacement: 'react-native-web' },
    ],
  },
  test: {
    globals: true,
    setupFiles: ['tools/test-settings.ts'],
    // Generous, because `npm test` keeps every core busy. A test that hangs still ends.
    testTimeout: 120_000,
    hookTimeout: 120_000,
    projects: [
      {
        // Plain logic: `thing.test.ts`.
        extends: true,
        test: {
          name: 'unit',
          include: ['{src,packages,gateway,tools,config}/**/*.test.ts'],
          environment: 'node',
        },
      },
      {
        // Hooks and components, in a DOM: `thing.test.tsx`.
        extends: true,
        plugins: [reactCompiler()],
        test: {
          name: 'screen',
          include: ['{src,packages}/**/*.test.tsx'],
          environment: 'happy-dom',
          // Animations end at once: one that outlives its file would throw once the document is torn down.
          environmentOptions: { happyDOM: { settings: { device: { prefersReducedMotion: 'reduce' } } } },
          deps: {
            optimizer: {
              client: {
                enabled: true,
                include: bundled,
                rolldownOptions: {
                  resolve: { extensions, mainFields },
                  shimMissingExports: true,
                  moduleTypes: { '.js': 'jsx' },
                  plugins: [nativeInternals],
                },
              },
            },
          },
        },
      },
    ],
  },
});
