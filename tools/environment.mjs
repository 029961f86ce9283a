import { delimiter } from 'node:path';

/** A copy of src/core/store-lanes.ts, which Node 20 cannot import. config/android-build.test.ts keeps them equal. */
const STORE_LANES = ['production', 'beta', 'dogfood'];

/** The environment that the npm commands pass to their tools. What the caller has set wins over these defaults. */
export function commandEnvironment(inherited, binaries) {
  return {
    // A store build must choose its feature flags itself: it never falls back on the developers' set.
    ...(!STORE_LANES.includes(inherited.ZARVO_BUILD_PROFILE) && { FEATURE_ENVIRONMENT: 'local' }),
    EXPO_NO_TELEMETRY: '1',
    // The configuration files are ES modules in a package that isn't one, which is harmless.
    NODE_OPTIONS: '--disable-warning=MODULE_TYPELESS_PACKAGE_JSON',
    ...inherited,
    // The installed Node and tools come before the machine's own.
    PATH: `${binaries}${delimiter}${inherited.PATH}`,
  };
}

/** What `npm run android` adds: the result will run on a device, so its URLs must be reachable from one. */
export const FOR_DEVICE = { ZARVO_BUILD_TARGET: 'device' };
