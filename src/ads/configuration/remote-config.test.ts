/*
 * Checks how remote text becomes the configuration the SDK gets: a refused document leaves the
 * shipped one in force, an accepted one is merged over it, and iOS identity features come only
 * from their own parameter. Each test publishes a text, then reads or applies it. The call log is
 * emptied before each test.
 */
import { nativeCalls } from '@packages/platform/testing';
import { BUNDLED_CONFIGS, BUNDLED_SOURCES } from './bundled-configs';
import { mergeConfigDocument } from './config-document';
import {
  applyPxsdkRemoteConfig,
  isRemoteSource,
  readPxsdkRemoteConfig,
  readZamRemoteConfig,
} from './remote-config';

/**
 * Hoisted, because the mock factory below is moved above the imports and needs it there.
 */
const remote = vi.hoisted(() => ({ read: (): string => '' }));
vi.mock('@packages/platform/remote-config', () => ({
  // remote.read is looked up at each getValue call, so a text published later is seen.
  getValue: () => ({ source: 'remote', asString: remote.read }),
}));
vi.mock('../sdk/px-ad-view', () => ({ PXAdView: null }));

const publish = (text: string) => (remote.read = () => text);
const shipped = BUNDLED_CONFIGS.android;

beforeEach(() => {
  phone!.log.length = 0;
  globalThis.phoneSetup = {};
});

// Unset and empty documents are normal and report nothing; the other cases must also report why
// they were refused.
it.each([
  ['unset', '', undefined],
  ['empty', '{}', undefined],
  ['a list', '[]', /^pxsdk_config_android is array, not a JSON object; using the bundled document$/],
  ['null', 'null', /is null, not/],
  ['a number', '5', /is number, not/],
  ['cut off', '{"a":', /JSON/],
  [
    'unresolved',
    '{"ad_unit_config":[{"__bundle_id":{"__x":1}}],"__b":1}',
    /\(\$\.ad_unit_config\[0]\.__bundle_id, \$\.__b\)/,
  ],
  ['a prototype pollution attempt', '{"__proto__":{"enabled":false}}', /\(\$\.__proto__\)/],
  ['nested beyond the stack', `{"a":${'['.repeat(100_000)}${']'.repeat(100_000)}}`, /stack/],
])('pushes the shipped document when the remote one is %s', (_, text, message) => {
  publish(text);
  applyPxsdkRemoteConfig();

  const attributes = {
    feature: 'pxsdk',
    stage: 'remote-config',
    configSource: 'pxsdk_config_android',
    overriddenPaths: '',
  };
  // Comparing the whole list also proves that the document was pushed exactly once.
  expect(nativeCalls('setRemoteConfig')).toEqual([shipped]);
  // Without an expected message the list is empty, so any reported error fails the case.
  expect(nativeCalls('logHandledError')).toEqual(
    (message ? [message] : []).map((text) => ({ message: expect.stringMatching(text), attributes })),
  );
});

it('falls back on the shipped document when the service throws', () => {
  remote.read = () => {
    throw new Error('not set up');
  };
  expect(readPxsdkRemoteConfig('android')).toMatchObject({
    config: shipped,
    source: BUNDLED_SOURCES.android,
  });
});

it('merges objects key by key, replaces everything else, and leaves the shipped document as it was', () => {
  const before = structuredClone(shipped);
  // None of these is merged key by key: an array meets an array, a number an object, an object a
  // number. __custom_signal is a new key, and the tag search does not look inside it, so __any
  // passes.
  const overrides = {
    enable_ad_refresh: true,
    ad_unit_config: [],
    live_ramp_feature_config: 7,
    otel_logging_sample_rate: { a: 1 },
    __custom_signal: { __any: 1 },
  };
  // Paths are recorded in the order of the remote keys, so the nested one comes first.
  publish(JSON.stringify({ live_intent_feature_config: { enabled: false }, ...overrides }));

  expect(readPxsdkRemoteConfig('android')).toEqual({
    config: {
      ...shipped,
      ...overrides,
      live_intent_feature_config: { ...shipped.live_intent_feature_config, enabled: false },
    },
    source: 'pxsdk_config_android:remote',
    overriddenPaths: ['live_intent_feature_config.enabled', ...Object.keys(overrides)],
  });
  // A merge that wrote into the shared document would show here.
  expect(shipped).toEqual(before);
});

it('merges own keys only', () => {
  // JSON.parse makes __proto__ an own key; an object literal would set the prototype instead.
  const { config, overriddenPaths } = mergeConfigDocument(
    {},
    JSON.parse('{"__proto__":{"a":1},"constructor":{"b":2}}'),
  );
  // "constructor" is listed whole, not as "constructor.b": the inherited one does not count as a
  // base to merge into.
  expect(overriddenPaths).toEqual(['__proto__', 'constructor']);
  expect(Object.getPrototypeOf(config)).toBe(Object.prototype);
});

it('takes the identity features of iOS from their own parameter only', () => {
  publish('{"zamFeatures":{"a":1},"zamFeaturesToo":2}');
  // zamFeaturesToo survives because only the exact key is dropped, not every key with that prefix.
  expect(readPxsdkRemoteConfig('ios')).toEqual({
    config: { ...BUNDLED_CONFIGS.ios, zamFeaturesToo: 2 },
    source: 'pxsdk_config_ios:remote',
    overriddenPaths: ['zamFeaturesToo'],
    error: expect.objectContaining({ message: expect.stringContaining('carries zamFeatures') }),
  });
  // The mock gives every parameter the same text, so the ZAM read has overrides too. With an empty
  // text it carries the shipped label instead.
  expect(isRemoteSource(readZamRemoteConfig())).toBe(true);
  publish('');
  expect(isRemoteSource(readZamRemoteConfig())).toBe(false);
});
