import { renderHook, waitFor } from '@testing-library/react';
import type { PhoneSetup } from '@packages/platform/browser-phone';
import { nativeCalls } from '@packages/platform/testing';

const flags = vi.hoisted(() => ({ isEnabled: true, isResolved: true }));
const idle = vi.hoisted(() => ({ queue: [] as (() => void)[] }));
vi.mock('@/core/features', () => ({
  useAdsEnabled: () => flags.isEnabled,
  useFeatureFlagsResolved: () => flags.isResolved,
  useTornelAdPlacement: () => true,
}));
vi.mock('@packages/platform/idle', () => ({ runWhenIdle: (work: () => void) => idle.queue.push(work) }));

/** The native module is bound once in a process, so each test loads its own. */
async function launch(setup: PhoneSetup = {}) {
  vi.resetModules();
  globalThis.phoneSetup = setup;
  await import('@packages/platform/browser-phone');
  return renderRoot();
}

async function renderRoot() {
  const { AdsProvider, useAdsStatus } = await import('./ads-provider');
  return renderHook(useAdsStatus, { wrapper: AdsProvider, reactStrictMode: true });
}

const becomeIdle = () => idle.queue.splice(0).forEach((work) => work());
const sdkCalls = () => phone!.log.filter(({ service }) => service === 'advertising').map(({ call }) => call);
const statusOf = ({ result }: Awaited<ReturnType<typeof launch>>) =>
  waitFor(
    () => {
      expect(result.current).not.toBe('pending');
      return result.current;
    },
    { timeout: 120_000 },
  );

beforeEach(() => void Object.assign(flags, { isEnabled: true, isResolved: true }));

it('starts once in a process, when ads are on, the flags have resolved and the interface is idle', async () => {
  flags.isResolved = false;
  let view = await launch();
  function setFlags(next: Partial<typeof flags>) {
    Object.assign(flags, next);
    view.rerender();
  }
  setFlags({ isEnabled: false, isResolved: true });
  expect(idle.queue).toEqual([]);

  for (const isEnabled of [true, false, true]) setFlags({ isEnabled });
  view.unmount();
  view = await renderRoot();
  expect(idle.queue).toHaveLength(1);
  expect(sdkCalls()).toEqual([]);

  becomeIdle();
  expect(await statusOf(view)).toBe('ready');
  expect(sdkCalls()).toEqual([
    'setRemoteConfig',
    'setRemoteConfigEnabled',
    'initialize',
    'isPXAdManagerReady',
  ]);
  expect(nativeCalls('setRemoteConfigEnabled')).toEqual([{ enabled: true }]);
  expect((await renderRoot()).result.current).toBe('ready');
});

const unconfigured = 'remote-config: PXSDK ad bridge not configured; PXSDK config not applied';

it.each<[PhoneSetup, string, string[]]>([
  [{ advertisingStart: 'refused' }, 'failed', ['init: PXSDK initialize returned success=false: refused']],
  [
    { advertisingStart: 'not ready' },
    'failed',
    ['ready-check: PXSDK initialized but PXAdManager is not set up'],
  ],
  [{ faults: { 'advertising.initialize': { error: 'crash' } } }, 'failed', ['init: crash']],
  [{ faults: { 'advertising.isPXAdManagerReady': { error: 'crash' } } }, 'failed', ['ready-check: crash']],
  [{ advertisingStart: 'bridge not configured' }, 'ready', [unconfigured]],
  [
    { advertisingStart: 'no module' },
    'failed',
    [
      unconfigured,
      'init: PXSDK initialize returned success=false: The native module "PXSDK" is not available',
    ],
  ],
])('with %j the start ends as %s', async (setup, status, reports) => {
  const view = await launch(setup);
  becomeIdle();
  expect(await statusOf(view)).toBe(status);
  expect(
    nativeCalls('logHandledError').map(({ message, attributes }) => `${attributes.stage}: ${message}`),
  ).toEqual(reports);
});
