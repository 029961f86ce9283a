/*
 * Drives the SDK operations against partial fake native modules and checks which arguments reach
 * the native side and which console warnings appear. Each test builds its operations afresh, while
 * a console spy collects the warning texts in an array that is emptied before each test.
 */
import type { AdvertisingModule } from '@packages/platform/advertising';
import { createOperations } from './operations';

/**
 * The cast lets a test leave out native methods, which is how an older module is imitated.
 */
const withModule = (operations: Partial<AdvertisingModule>) =>
  createOperations(operations as AdvertisingModule);

let warnings: string[];
beforeEach(() => {
  warnings = [];
  vi.spyOn(console, 'warn').mockImplementation((text: string) => void warnings.push(text));
});

it.each([
  [{ android: { a: 1, zamFeatures: { a: 2, b: 3 } }, ios: { c: 4 } }, { a: 2, b: 3 }, undefined],
  [{ android: { x: 1, zamFeatures: 'text' } }, { x: 1 }, 'zamFeatures is not an object'],
  [{ android: { zamFeatures: 5 } }, undefined, 'zamFeatures is not an object'],
  [{ ios: { x: 1 } }, undefined, 'no android section'],
  [{ android: [] }, undefined, 'android section is not an object'],
  [{ android: { x: 1 }, y: 2 }, { android: { x: 1 }, y: 2 }, 'forwarded as a flat config'],
  [{ android: 1, y: 2 }, { android: 1, y: 2 }, undefined],
  [{}, {}, undefined],
])('setRemoteConfig hands %j to the native module as %j', (config, shaped, warning) => {
  const setRemoteConfig = vi.fn();
  withModule({ setRemoteConfig }).setRemoteConfig(config);
  // An empty object is truthy, so `{}` expects one call with `{}`, while an undefined shape
  // expects no call.
  expect(setRemoteConfig.mock.calls).toEqual(shaped ? [[shaped]] : []);
  expect(warnings).toEqual((warning ? [warning] : []).map((text) => expect.stringContaining(text)));
});

it('tolerates an older native module, and warns only where something stays unapplied', () => {
  const pxsdk = withModule({});
  pxsdk.insertGamKVs({ a: 'b' });
  // A switch-on that cannot be done is told by the false result alone, without a warning.
  expect(pxsdk.setRemoteConfigEnabled(true)).toBe(false);
  expect(warnings).toEqual([]);

  expect(pxsdk.setRemoteConfigEnabled(false)).toBe(false);
  pxsdk.setRemoteConfig({ a: 1 });
  expect(warnings).toEqual([
    expect.stringMatching(/^\[pxsdk] setRemoteConfigEnabled is missing/),
    expect.stringMatching(/^\[pxsdk] setRemoteConfig is missing/),
  ]);
});

it('fills in native defaults, and passes refresh options only when they carry something', async () => {
  // One mock stands behind three methods, so its call list shows the arguments in the order of the
  // calls below.
  const call = vi.fn();
  const pxsdk = withModule({ refreshAd: call, getAds: call, getCurrentOvixGam: call });
  const options = { customInstrumentation: { a: 'b' } };
  await Promise.all([
    pxsdk.refreshAd('ad', {}),
    pxsdk.refreshAd('ad', options),
    pxsdk.getAds({}),
    pxsdk.getCurrentOvixGam({}),
  ]);
  expect(call.mock.calls).toStrictEqual([['ad'], ['ad', options], ['', null], [0]]);
});
