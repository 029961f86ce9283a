import { act, renderHook, waitFor } from '@testing-library/react';
import { switchApplication } from '@packages/platform/testing';
import {
  FeatureProvider,
  useFeatureFlagsCacheApplied,
  useFeatureFlagsResolved,
  useFeatures,
  useTornelAdPlacement,
} from './features';

const service = vi.hoisted(() => ({
  values: {} as Record<string, boolean>,
  isBroken: false,
  fetches: 0,
  finishFetch: () => {},
}));
vi.mock('@packages/platform/remote-config', () => ({
  setDefaults: async () => {},
  setMinimumFetchInterval: async () => {},
  ensureInitialized: async () => {
    if (service.isBroken) throw new Error('no configuration');
  },
  fetchAndActivate: () => {
    service.fetches += 1;
    return new Promise<void>((resolve) => (service.finishFetch = resolve));
  },
  getValue: (name: string) => ({
    source: name in service.values ? 'remote' : 'default',
    asBoolean: () => service.values[name],
  }),
}));

const mirror = () => localStorage.getItem('@zarvo-weather/universal-links-flag:v1');
async function returnToForeground() {
  switchApplication('hidden');
  await act(async () => switchApplication('visible'));
}
const useFlags = () => ({
  features: useFeatures(),
  isResolved: useFeatureFlagsResolved(),
  isCacheApplied: useFeatureFlagsCacheApplied(),
  isTornel: useTornelAdPlacement(),
});

beforeEach(() => {
  localStorage.clear();
  Object.assign(service, { values: {}, isBroken: false, fetches: 0 });
});

it('applies cached values, then fresh ones, and mirrors the flag that links need', async () => {
  service.values = { advertisingEnabled: true, tornelAdPlacement: true };
  const { result } = renderHook(useFlags, { wrapper: FeatureProvider });
  expect(result.current).toMatchObject({ isCacheApplied: false, isResolved: false });

  await waitFor(() => expect(result.current.isCacheApplied).toBe(true));
  expect(result.current.features.advertisingEnabled).toBe(true);
  expect(mirror()).toBe('1');

  // While a refresh runs, a return to the foreground starts no second one.
  await returnToForeground();
  expect(service.fetches).toBe(1);

  service.values = { universalLinksEnabled: false, notificationSettings: false };
  await act(async () => service.finishFetch());
  expect(result.current).toMatchObject({
    isResolved: true,
    features: { universalLinksEnabled: false, notificationSettings: true, advertisingEnabled: false },
  });
  expect(mirror()).toBe('0');

  // The launch flags stay frozen although the remote value is gone.
  expect(result.current.isTornel).toBe(true);

  const nextRoot = renderHook(useFlags, { wrapper: FeatureProvider });
  expect(nextRoot.result.current).toMatchObject({ features: result.current.features, isTornel: true });
});

it('re-renders consumers only when a flag changes', async () => {
  const onRender = vi.fn<() => void>();
  const useFlagsOnly = () => {
    onRender();
    return useFeatures();
  };
  renderHook(useFlagsOnly, { wrapper: FeatureProvider });
  await waitFor(() => expect(service.fetches).toBe(1));
  await act(async () => service.finishFetch());
  onRender.mockClear();
  await returnToForeground();
  await act(async () => service.finishFetch());
  expect(service.fetches).toBe(2);
  expect(onRender).not.toHaveBeenCalled();

  service.values = { advertisingEnabled: true };
  await returnToForeground();
  await act(async () => service.finishFetch());
  expect(onRender).toHaveBeenCalledOnce();
});

it('keeps the build flags when initialisation fails, and retries on return to the foreground', async () => {
  service.isBroken = true;
  const { result } = renderHook(useFlags, { wrapper: FeatureProvider });
  await waitFor(() => expect(result.current.isResolved).toBe(true));
  expect(result.current.isCacheApplied).toBe(true);
  expect(service.fetches).toBe(0);
  expect(mirror()).toBeNull();

  service.isBroken = false;
  await returnToForeground();
  await waitFor(() => expect(service.fetches).toBe(1));
});
