import { act, render, renderHook } from '@testing-library/react';
import { StrictMode } from 'react';
import { config } from '@/core/config';
import { type CurrentLocationAccess, type DeviceLocation, LocationContext } from '@/core/location';
import { MigrationContext, type MigrationResult } from '@/core/migration';
import { type SavedLocations, SavedLocationsContext } from '@/core/places';
import { stubStore } from '@/core/storage/testing';
import { createStore } from '@/core/store';
import { nativeCalls } from '@packages/platform/testing';
import { type Onboarding, OnboardingProvider, useOnboarding } from './onboarding';

type Start = {
  access?: CurrentLocationAccess;
  migrated?: MigrationResult['migrated'];
  isLoading?: boolean;
};

let store: ReturnType<typeof stubStore>;

const key = config.onboardingStorageKey;

/** Without `migrated` the migration has failed as a whole. */
async function renderProvider({ access = 'undetermined', migrated, isLoading = false }: Start = {}) {
  const places = createStore({ savedLocations: [], isHydrated: true } as Partial<SavedLocations>);
  const location = createStore({ currentLocationAccess: access, isLoading } as Partial<DeviceLocation>);
  const result = migrated && { ran: false, migrated, skipped: [], failed: [] };
  let onboarding!: Onboarding;
  function Reader() {
    onboarding = useOnboarding();
    return null;
  }
  render(
    <StrictMode>
      <MigrationContext value={{ complete: true, result }}>
        <SavedLocationsContext value={places as never}>
          <LocationContext value={location as never}>
            <OnboardingProvider>
              <Reader />
            </OnboardingProvider>
          </LocationContext>
        </SavedLocationsContext>
      </MigrationContext>
    </StrictMode>,
  );
  await act(async () => {});
  return {
    onboarding: () => onboarding,
    setLocation: (change: Partial<DeviceLocation>) => act(async () => location.set(change)),
    savePlaces: (count: number) =>
      act(async () => places.set({ savedLocations: Array(count).fill({ woeid: 1 }) })),
    complete: (source?: Parameters<Onboarding['completeOnboarding']>[0]) =>
      act(() => onboarding.completeOnboarding(source)),
  };
}

beforeEach(() => {
  store = stubStore();
  window.phone!.log.length = 0;
});

it.each<[string, string | undefined, Start, boolean]>([
  ['a record', '{"version":1,"completed":true}', {}, true],
  ['a record of another version', '{"version":2,"completed":true}', {}, false],
  ['a record of another shape', '{"version":1,"completed":"true"}', {}, false],
  ['a record that is not JSON', '{"version":1,', {}, false],
  ['the location allowed before', undefined, { migrated: [], access: 'whenInUse' }, true],
  ['the location not allowed yet', undefined, { migrated: [], access: 'undetermined' }, false],
  ['migrated data', undefined, { migrated: ['savedLocations'], access: 'always' }, false],
  ['a failed migration', undefined, { access: 'always' }, false],
])('hydrates with %s', async (_, text, start, isComplete) => {
  if (text) store.texts.set(key, text);
  const { onboarding } = await renderProvider(start);

  expect(onboarding()).toMatchObject({
    isHydrated: true,
    isComplete,
    completedInSession: false,
    completedSource: null,
    suppressLaunchLocationPrompt: false,
  });
  expect(store.writes()).toEqual([]);
});

it('waits for the location, and decides only once', async () => {
  const { onboarding, setLocation } = await renderProvider({ isLoading: true, migrated: [] });
  expect(onboarding().isHydrated).toBe(false);

  await setLocation({ isLoading: false });
  expect(onboarding()).toMatchObject({ isHydrated: true, isComplete: false });
  await setLocation({ isLoading: true, currentLocationAccess: 'always' });
  await setLocation({ isLoading: false });
  expect(onboarding().isComplete).toBe(false);
});

it('with a record waits for the location permission, but not for a fix', async () => {
  store.texts.set(key, '{"version":1,"completed":true}');
  const { onboarding, setLocation } = await renderProvider({ isLoading: true, access: 'unknown' });
  expect(onboarding().isHydrated).toBe(false);
  await setLocation({ currentLocationAccess: 'whenInUse' });
  expect(onboarding()).toMatchObject({ isHydrated: true, isComplete: true });
});

it('shows onboarding when the record cannot be read, without a report', async () => {
  store.texts.set(key, '{"version":1,"completed":true}');
  store.failReads();
  const { onboarding } = await renderProvider({ migrated: [], access: 'always' });
  expect(onboarding()).toMatchObject({ isHydrated: true, isComplete: false });
  expect(nativeCalls('logHandledError')).toEqual([]);
});

it.each([
  [undefined, 2, 'denied', true],
  [undefined, 0, 'denied', false],
  [undefined, 2, 'whenInUse', false],
  ['existing-bad-location', 2, 'denied', false],
] as const)(
  'records completion by %s with %i places and access %s',
  async (source, count, access, isQuiet) => {
    const { onboarding, savePlaces, setLocation, complete } = await renderProvider();
    await savePlaces(count);
    await setLocation({ currentLocationAccess: access });
    await complete(source);

    expect(onboarding()).toMatchObject({
      isComplete: true,
      completedInSession: true,
      completedSource: source ?? 'default',
      suppressLaunchLocationPrompt: isQuiet,
    });
    const quiet = isQuiet ? ',"suppressLaunchLocationPrompt":true' : '';
    expect(store.texts.get(key)).toBe(`{"version":1,"completed":true${quiet}}`);

    const nextStart = await renderProvider();
    expect(nextStart.onboarding()).toMatchObject({
      isComplete: true,
      completedInSession: false,
      suppressLaunchLocationPrompt: isQuiet,
    });
  },
);

it('stays complete when the write fails, and when hydration ends afterwards', async () => {
  const { onboarding, setLocation, complete } = await renderProvider({ isLoading: true });
  store.failWrites();
  await complete();
  expect(nativeCalls('logHandledError')).toMatchObject([
    { attributes: { feature: 'onboarding', stage: 'complete' } },
  ]);

  await setLocation({ isLoading: false });
  expect(onboarding()).toMatchObject({ isHydrated: true, isComplete: true });
});

it('throws outside its provider', () => {
  expect(() => renderHook(useOnboarding)).toThrow('useOnboarding must be used within an OnboardingProvider');
});
