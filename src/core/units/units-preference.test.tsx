import { act, render, renderHook } from '@testing-library/react';
import { StrictMode } from 'react';
import { config } from '@/core/config';
import { MigrationContext } from '@/core/migration';
import { stubStore } from '@/core/storage/testing';
import { switchApplication } from '@packages/platform/testing';
import { getLocaleFallbackUnitSystem, resolveUnitSystem } from './unit-system';
import { type UnitsPreference, UnitsPreferenceProvider, useUnitsPreference } from './units-preference';

const key = config.unitsPreferenceStorageKey;
const metric = '{"version":1,"unitSystem":"METRIC"}';
const imperial = '{"version":1,"unitSystem":"IMPERIAL"}';
const languages = vi.spyOn(navigator, 'languages', 'get');
let store: ReturnType<typeof stubStore>;

async function renderProvider({ isMigrationComplete = true } = {}) {
  let units!: UnitsPreference;
  function Reader() {
    units = useUnitsPreference();
    return null;
  }
  const tree = (complete: boolean) => (
    <StrictMode>
      <MigrationContext value={{ complete }}>
        <UnitsPreferenceProvider>
          <Reader />
        </UnitsPreferenceProvider>
      </MigrationContext>
    </StrictMode>
  );
  const { rerender } = render(tree(isMigrationComplete));
  await act(async () => {});
  return {
    units: () => units,
    choose: (unitSystem: UnitsPreference['resolvedUnitSystem']) =>
      act(async () => units.setUnitSystem(unitSystem)),
    completeMigration: () => act(async () => rerender(tree(true))),
  };
}

const returnToForeground = () =>
  act(async () => {
    switchApplication('hidden');
    switchApplication('visible');
  });

beforeEach(() => {
  store = stubStore();
  languages.mockReturnValue(['en-US']);
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

it.each([
  ['us', null, 'IMPERIAL'],
  ['metric', 'fahrenheit', 'METRIC'],
  ['uk', 'celsius', 'UK_HYBRID'],
  [null, 'celsius', 'METRIC'],
  [null, 'fahrenheit', 'IMPERIAL'],
  [null, null, 'IMPERIAL'],
] as const)('maps %s and %s to %s', (measurementSystem, temperatureUnit, expected) => {
  const locale = { measurementSystem, temperatureUnit };
  expect(getLocaleFallbackUnitSystem(locale)).toBe(expected);
  expect(resolveUnitSystem('METRIC', locale)).toBe('METRIC');
});

it('follows the device until the user chooses, and stores the choice', async () => {
  const { units, choose } = await renderProvider();
  expect(units()).toMatchObject({ resolvedUnitSystem: 'IMPERIAL', storedUnitSystem: null, isHydrated: true });

  languages.mockReturnValue(['en-GB']);
  await returnToForeground();
  expect(units().resolvedUnitSystem).toBe('UK_HYBRID');
  await choose('UK_HYBRID');
  expect(units()).toMatchObject({ storedUnitSystem: null, pendingUnitSystem: null });
  expect(store.writes()).toEqual([]);

  await choose('METRIC');
  expect(store.texts.get(key)).toBe(metric);
  await returnToForeground();
  expect(units()).toMatchObject({
    resolvedUnitSystem: 'METRIC',
    storedUnitSystem: 'METRIC',
    pendingUnitSystem: 'METRIC',
  });

  act(() => units().markUnitSystemRefreshSettled('IMPERIAL'));
  expect(units().pendingUnitSystem).toBe('METRIC');
  act(() => units().markUnitSystemRefreshSettled('METRIC'));
  expect(units().pendingUnitSystem).toBeNull();
});

it('takes the stored choice once the migration has finished', async () => {
  const { units, completeMigration } = await renderProvider({ isMigrationComplete: false });
  expect(units()).toMatchObject({ resolvedUnitSystem: 'IMPERIAL', isHydrated: false });

  store.texts.set(key, metric);
  await completeMigration();
  expect(units()).toMatchObject({ resolvedUnitSystem: 'METRIC', isHydrated: true });
  expect(store.writes()).toEqual([]);
});

it.each([
  ['another system than the one shown', 'UK_HYBRID', 'UK_HYBRID'],
  ['the system shown', 'IMPERIAL', null],
] as const)('lets an early choice of %s win over the record', async (_, choice, pendingUnitSystem) => {
  const { units, choose, completeMigration } = await renderProvider({ isMigrationComplete: false });
  await choose(choice);
  store.texts.set(key, metric);
  await completeMigration();

  expect(units()).toMatchObject({ resolvedUnitSystem: choice, storedUnitSystem: choice, pendingUnitSystem });
  expect(JSON.parse(store.texts.get(key)!).unitSystem).toBe(choice);
});

it.each([
  ['of another version', metric.replace('1', '2')],
  ['with unknown units', metric.replace('METRIC', 'KELVIN')],
  ['that is not an object', 'null'],
  ['of three megabytes', `"${'x'.repeat(3_000_000)}"`],
])('follows the device with a record %s', async (_, text) => {
  store.texts.set(key, text);
  const { units } = await renderProvider();
  expect(units()).toMatchObject({ resolvedUnitSystem: 'IMPERIAL', storedUnitSystem: null, isHydrated: true });
});

it('reads again on the next return after a failed read, unless the user has chosen meanwhile', async () => {
  store.texts.set(key, metric);
  store.failReads(2);
  const { units } = await renderProvider();
  expect(units()).toMatchObject({ resolvedUnitSystem: 'IMPERIAL', isHydrated: true, isChoiceKnown: false });
  await returnToForeground();
  expect(units()).toMatchObject({ resolvedUnitSystem: 'METRIC', isChoiceKnown: true });

  store.failReads(2);
  const { units: later, choose } = await renderProvider();
  await choose('IMPERIAL');
  expect(later()).toMatchObject({ resolvedUnitSystem: 'IMPERIAL', isChoiceKnown: true });
  await returnToForeground();
  expect(later().resolvedUnitSystem).toBe('IMPERIAL');
  expect(store.texts.get(key)).toBe(imperial);
});

it('logs storage failures and keeps the choice in memory', async () => {
  store.texts.set(key, imperial);
  store.failReads(2);
  const { units, choose } = await renderProvider();
  expect(units()).toMatchObject({ storedUnitSystem: null, isHydrated: true });

  store.failWrites();
  await choose('METRIC');
  expect(units().resolvedUnitSystem).toBe('METRIC');
  expect(store.texts.get(key)).toBe(imperial);
  expect(vi.mocked(console.error).mock.calls.map(([text]) => text)).toEqual([
    '[UnitsPreferenceContext] Failed to hydrate units preference',
    '[UnitsPreferenceContext] Failed to hydrate units preference',
    '[UnitsPreferenceContext] Failed to persist units preference',
  ]);
});

it('throws outside its provider', () => {
  expect(() => renderHook(useUnitsPreference)).toThrow(
    'useUnitsPreference must be used within a UnitsPreferenceProvider',
  );
});
