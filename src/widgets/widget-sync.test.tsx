/*
 * Mounts the sync hook over three stores that the tests set by hand, and checks which bridge calls
 * each change causes and in what order. The stores start with no position and with units and
 * places not yet marked as known, so mounting alone has nothing to write. The first test walks
 * through one long sequence in which each step builds on the state left by those before it; the
 * second makes the writes or the reloads fail.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { type DeviceLocation, LocationContext } from '@/core/location';
import { type SavedLocation, type SavedLocations, SavedLocationsContext } from '@/core/places';
import { createStore } from '@/core/store';
import { type UnitsPreference, UnitsPreferenceContext } from '@/core/units';
import { i18n } from '@/i18n';
import type { Position } from '@packages/platform/location';
import { failCalls, flush, handledErrors, leaveAndReturn } from './testing';
import { useWidgetSync } from './widget-sync';

// The bridge is looked up once, when its module loads.
vi.hoisted(() => (globalThis.phoneSetup = { widgets: {} }));

const oslo = { woeid: 7, name: 'Oslo' } as SavedLocation;
const position = { coords: { latitude: 59.9, longitude: 10.7 }, timestamp: 1234 } as Position;
/**
 * Only the language varies, because no test changes the unit system.
 */
const settings = (resolvedLang: string) => [
  'writeWidgetSettings',
  { resolvedUnitSystem: 'METRIC', resolvedLang },
];
const list = ['writeSavedLocations', [{ id: '7', name: 'Oslo', woeid: 7 }]];
const reload = ['reloadTimelines', undefined];

function mount() {
  const location = createStore({ location: null } as DeviceLocation);
  const units = createStore({ resolvedUnitSystem: 'METRIC', isChoiceKnown: false } as UnitsPreference);
  // The list already holds a place, so the test shows that the hook goes by the flag and not by
  // the presence of a value.
  const places = createStore({ savedLocations: [oslo], isListComplete: false } as SavedLocations);
  const wrapper = ({ children }: PropsWithChildren) => (
    <LocationContext value={location}>
      <UnitsPreferenceContext value={units}>
        <SavedLocationsContext value={places}>{children}</SavedLocationsContext>
      </UnitsPreferenceContext>
    </LocationContext>
  );
  renderHook(useWidgetSync, { wrapper });
  return { location, units, places };
}

/** The bridge calls that `action` causes. */
async function callsAfter(action: () => unknown) {
  // Drops the calls of earlier steps, so that only those of this action are returned.
  phone!.log.length = 0;
  await act(async () => action());
  // The hook does not wait for its writes, so they and the reloads that follow may still be
  // pending when the action ends.
  await flush();
  return phone!.log
    .filter(({ service }) => service === 'widget-bridge')
    .map(({ call, detail }) => [call, detail]);
}

beforeEach(async () => {
  // The language is shared by the tests, and each of them changes it.
  await i18n.changeLanguage('en-US');
  vi.useFakeTimers();
  failCalls();
  return () => void vi.useRealTimers();
});

it('writes each value once it is known, and reloads after every write', async () => {
  const { location, units, places } = mount();
  const changeLanguage = (tag: string) => () => i18n.changeLanguage(tag);

  expect(await callsAfter(changeLanguage('en-GB'))).toEqual([]);
  // Imitates a failed read: the stores are hydrated, but the flags for a known choice and a
  // complete list stay false.
  const failReads = () => [units, places].forEach((store) => store.set({ isHydrated: true }));
  expect(await callsAfter(failReads)).toEqual([]);
  expect(await callsAfter(leaveAndReturn)).toEqual([]);

  expect(await callsAfter(() => places.set({ isListComplete: true }))).toEqual([list, reload]);
  expect(await callsAfter(leaveAndReturn)).toEqual([list, reload]);
  // The language changed before the units were known. It is read at the time of the write, so the
  // change is not lost.
  expect(await callsAfter(() => units.set({ isChoiceKnown: true }))).toEqual([settings('en-GB'), reload]);
  expect(await callsAfter(changeLanguage('en-US'))).toEqual([settings('en-US'), reload]);
  expect(await callsAfter(() => location.set({ location: position }))).toEqual([
    ['writeLastKnownCoords', [59.9, 10.7, 1234]],
    reload,
  ]);
  // Both writes start at once, and each reload waits for its own write, hence two writes and then
  // two reloads. The position is not written again.
  expect(await callsAfter(leaveAndReturn)).toEqual([settings('en-US'), list, reload, reload]);
  // The saved list itself stays the same, so its effect does not run.
  expect(await callsAfter(() => places.set({ selectedWoeid: 7 }))).toEqual([]);
});

// The last column counts the reloads attempted. A failed write skips its reload, giving 0; a
// failing reload is still tried after each of the six writes.
it.each([
  ['write', ['writeLastKnownCoords', 'writeWidgetSettings', 'writeSavedLocations'], 0],
  ['reload', ['reloadTimelines'], 6],
])('reports a failed %s under its trigger', async (_, failing, reloads) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const { location, units, places } = mount();
  failCalls(...failing.map((call) => `widget-bridge.${call}`));

  await callsAfter(() => {
    location.set({ location: position });
    units.set({ isChoiceKnown: true });
    places.set({ isListComplete: true });
  });
  // Called directly, since `callsAfter` would empty the log and lose the reloads counted at the
  // end.
  await leaveAndReturn();
  await act(() => i18n.changeLanguage('en-GB'));
  await flush();

  // Three writes for the new values, two for the return to the foreground and one for the
  // language, in the order in which they start.
  const operations = [
    'writeLastKnownCoords',
    'writeWidgetSettings',
    'writeSavedLocations',
    'writeWidgetSettings (foreground)',
    'writeSavedLocations (foreground)',
    'writeWidgetSettings (languageChanged)',
  ];
  expect(handledErrors()).toEqual(operations.map((name) => ({ operation: `widget-bridge.${name}` })));
  expect(warn.mock.calls).toEqual(
    operations.map((name) => [`[widget-bridge] ${name} failed`, expect.any(Error)]),
  );
  expect(phone!.log.filter(({ call }) => call === 'reloadTimelines')).toHaveLength(reloads);
});
