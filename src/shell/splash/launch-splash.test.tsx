import { act, render, screen } from '@testing-library/react';
import { StrictMode } from 'react';
import { type DeviceLocation, LocationContext } from '@/core/location';
import { type Onboarding, OnboardingContext } from '@/core/onboarding';
import { type SavedLocations, SavedLocationsContext } from '@/core/places';
import { createStore } from '@/core/store';
import '@/i18n/set-up';
import { nativeCalls } from '@packages/platform/testing';
import { LaunchSplashController } from './launch-splash-controller';

const theme = vi.hoisted(() => ({ isReady: Promise.resolve() }));
vi.mock('@/core/appearance', () => ({ whenThemeReady: () => theme.isReady }));

/** Motion is reduced in tests, so the fade ends at once. */
const isCovered = () => screen.queryByRole('progressbar', { name: 'Loading' }) !== null;
const hides = () => nativeCalls('hideSplash').length;
const settle = () => act(async () => {});

async function start(isOnboarded: boolean) {
  const onboarding = createStore<Partial<Onboarding>>({ isHydrated: false, isComplete: isOnboarded });
  const places = createStore<Partial<SavedLocations>>({ isHydrated: false, savedLocations: [] });
  const location = createStore<Partial<DeviceLocation>>({ isLoading: true, errorMsg: null, location: null });
  render(
    <StrictMode>
      <LocationContext value={location as never}>
        <SavedLocationsContext value={places as never}>
          <OnboardingContext value={onboarding as never}>
            <LaunchSplashController>
              <button type="button">Beneath</button>
            </LaunchSplashController>
          </OnboardingContext>
        </SavedLocationsContext>
      </LocationContext>
    </StrictMode>,
  );
  await settle();
  return {
    hydrateOnboarding: () => act(async () => onboarding.set({ isHydrated: true })),
    hydratePlaces: () => act(async () => places.set({ isHydrated: true })),
    findLocation: () => act(async () => location.set({ isLoading: false })),
  };
}

beforeEach(() => {
  phone!.log.length = 0;
  globalThis.phoneSetup = {};
  theme.isReady = Promise.resolve();
});

it('is released as soon as onboarding is known to be incomplete', async () => {
  const { hydrateOnboarding } = await start(false);
  expect([isCovered(), hides()]).toEqual([true, 0]);
  expect(screen.queryByRole('button')).toBeNull();
  expect(screen.getByText('Beneath').closest('[inert]')).not.toBeNull();

  await hydrateOnboarding();
  expect([isCovered(), hides()]).toEqual([false, 1]);
  expect(screen.getByRole('button').closest('[inert]')).toBeNull();
});

it('waits for the forecast state, and fades even when hiding the native splash fails', async () => {
  phoneSetup!.faults = { 'splash.hideSplash': { error: 'gone already' } };
  const { hydrateOnboarding, hydratePlaces, findLocation } = await start(true);
  await hydrateOnboarding();
  await hydratePlaces();
  expect(hides()).toBe(0);

  await findLocation();
  expect(hides()).toBe(1);
  expect(isCovered()).toBe(false);
});

it('waits until the theme is ready', async () => {
  let markReady = () => {};
  theme.isReady = new Promise((resolve) => (markReady = resolve));
  const { hydrateOnboarding } = await start(false);
  await hydrateOnboarding();
  expect(hides()).toBe(0);

  markReady();
  await settle();
  expect(hides()).toBe(1);
});
