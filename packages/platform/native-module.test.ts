/*
 * Tests the wrappers around native modules, both with and without their native side. A case
 * describes the simulated phone in `globalThis.phoneSetup` before it imports a wrapper, then
 * inspects or changes that phone through `globalThis.phone`.
 */
import type { PhoneSetup } from './browser-phone';

/** Native modules are looked up on import, so each case resets the module registry. */
async function loadWith(setup: PhoneSetup) {
  vi.resetModules();
  // Must precede the imports, or the wrappers would look their modules up under the previous
  // case's setup.
  globalThis.phoneSetup = setup;
  return { bridge: await import('./widget-bridge'), legacy: await import('./legacy-data') };
}

it('returns neutral results without the native modules', async () => {
  const { bridge, legacy } = await loadWith({});

  expect(bridge.isWidgetBridgeAvailable()).toBe(false);
  expect(await bridge.canPinWidgets()).toBe(false);
  expect(await bridge.readCurrentLocationPlacements()).toEqual([]);
  expect(await bridge.migrateWidgetPlacements([])).toEqual({ kept: 0, lost: 0 });
  await expect(bridge.reloadTimelines()).resolves.toBeUndefined();
  // A subscription must come back even here, or `remove` would throw.
  bridge.addSignificantLocationChangeListener(() => {}).remove();
  expect(await legacy.readLegacyAndroidData()).toBeNull();
});

it('passes on the results and failures of a present module', async () => {
  const { bridge } = await loadWith({
    widgets: { readPlacedWidgetCount: 2 },
    faults: { 'widget-bridge.reloadTimelines': { error: 'no launcher' } },
  });

  expect(bridge.isWidgetBridgeAvailable()).toBe(true);
  expect(await bridge.readPlacedWidgetCount()).toBe(2);
  // The setup says nothing about pinning, so this is false although the module is present.
  expect(await bridge.canPinWidgets()).toBe(false);
  await bridge.writeLastKnownCoords(51.5, -0.1);
  // Two arguments went in; the omitted third reaches the native side as null.
  expect(globalThis.phone!.log.at(-1)?.detail).toEqual([51.5, -0.1, null]);
  await expect(bridge.reloadTimelines()).rejects.toThrow('no launcher');
});

it('notifies of consent changes only', async () => {
  await loadWith({ consent: null });
  // Imported without another reset, so it shares the phone that `loadWith` has set up.
  const { getConsent, addConsentChangeListener } = await import('./privacy');
  const listener = vi.fn<() => void>();
  addConsentChangeListener(listener);

  // An unrelated change comes first: if it were reported too, the listener would count two calls.
  globalThis.phone!.change({ fontScale: 2 });
  expect(await getConsent()).toBeNull();
  globalThis.phone!.change({ consent: { record: { jurisdictionType: 'GDPR' }, isGDPR: true } });

  expect(listener).toHaveBeenCalledOnce();
  expect(await getConsent()).toEqual({ record: { jurisdictionType: 'GDPR' }, isGDPR: true });
});

it('fails to show the privacy links without their module', async () => {
  vi.resetModules();
  // The mock has to be registered between the reset and the import, which is why `loadWith` is not
  // used.
  vi.doMock('./native-module', () => ({ findNativeModule: () => null }));
  const { showPrivacyLinks } = await import('./privacy');
  // The copy of `privacy` that is already loaded keeps the mocked lookup; only later imports get
  // the real one.
  vi.doUnmock('./native-module');

  await expect(showPrivacyLinks()).rejects.toThrow('Privacy');
});
