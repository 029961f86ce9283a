/*
 * Mounts a component for a test under the app's context providers and hands back functions that
 * change its state afterwards. Each store starts from default fields overlaid with the test's own,
 * goes to a provider, and for location, places and units is also held by the returned setter, so a
 * change reaches the mounted tree. Mounting, setting and pressing all go through an async `act`,
 * so a test has to await them before it looks at the screen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { type ReactElement, StrictMode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { type DeviceLocation, LocationContext } from '@/core/location';
import { type MigrationCategory, MigrationContext } from '@/core/migration';
import { type Onboarding, OnboardingContext } from '@/core/onboarding';
import { type SavedLocation, type SavedLocations, SavedLocationsContext } from '@/core/places';
import { createStore } from '@/core/store';
import { fullWindow } from '@/core/testing';
import '@/i18n/set-up';
import { type UnitsPreference, UnitsPreferenceContext } from '@/core/units';
import {
  type NotificationPermission,
  NotificationPermissionContext,
  type NotificationPreferences,
  NotificationPreferencesContext,
} from '@/notifications';

export const place = (woeid: number): SavedLocation => ({ woeid, name: '', contextLabel: '' });

type ProviderState = {
  location?: Partial<DeviceLocation>;
  places?: Partial<SavedLocations>;
  onboarding?: Partial<Onboarding>;
  preferences?: Partial<NotificationPreferences>;
  permission?: Partial<NotificationPermission>;
  units?: Partial<UnitsPreference>;
  migrated?: MigrationCategory[];
};

/** Renders inside stubbed providers, whose state defaults to that of a new user. */
export async function renderFor({ migrated = [], ...user }: ProviderState, element: ReactElement) {
  // The test's fields are spread last and win: `{ canAskAgain: false }` changes that field and
  // keeps the other three defaults. The cast hides what is absent, so a method such as
  // `requestPermission` is undefined unless the test passes it.
  const location = createStore({
    location: null,
    isLoading: false,
    canAskAgain: true,
    currentLocationAccess: 'undetermined',
    ...user.location,
  } as DeviceLocation);
  const places = createStore({
    savedLocations: [],
    selectedWoeid: null,
    isHydrated: true,
    ...user.places,
  } as unknown as SavedLocations);
  const onboarding = createStore({
    isHydrated: true,
    isComplete: false,
    completedInSession: false,
    ...user.onboarding,
  } as Onboarding);
  // These two have no defaults. A component that reads a field from them sees undefined until the
  // test supplies it.
  const preferences = createStore((user.preferences ?? {}) as NotificationPreferences);
  const permission = createStore((user.permission ?? {}) as NotificationPermission);
  const units = createStore({ pendingUnitSystem: null, ...user.units } as UnitsPreference);
  // Migration counts as complete here; a test only chooses which categories were migrated.
  const result = { ran: true, migrated, skipped: [], failed: [] };
  // In development, `StrictMode` runs mount effects, cleans them up and runs them again, so a
  // component that cannot survive this shows it here.
  const { unmount } = render(
    <StrictMode>
      <SafeAreaProvider initialMetrics={fullWindow}>
        <MigrationContext value={{ complete: true, result }}>
          <LocationContext value={location}>
            <SavedLocationsContext value={places}>
              <OnboardingContext value={onboarding}>
                <NotificationPreferencesContext value={preferences}>
                  <NotificationPermissionContext value={permission}>
                    <UnitsPreferenceContext value={units}>{element}</UnitsPreferenceContext>
                  </NotificationPermissionContext>
                </NotificationPreferencesContext>
              </OnboardingContext>
            </SavedLocationsContext>
          </LocationContext>
        </MigrationContext>
      </SafeAreaProvider>
    </StrictMode>,
  );
  // Lets promises that mount effects have started, such as a storage read, settle inside `act`.
  // Pending timers are not waited for.
  await act(async () => {});
  return {
    unmount,
    setLocation: (change: Partial<DeviceLocation>) => act(async () => location.set(change)),
    setPlaces: (change: Partial<SavedLocations>) => act(async () => places.set(change)),
    setUnits: (change: Partial<UnitsPreference>) => act(async () => units.set(change)),
  };
}

/**
 * Throws unless exactly one button has this accessible name.
 */
export const press = (name: string) =>
  act(async () => void fireEvent.click(screen.getByRole('button', { name })));
