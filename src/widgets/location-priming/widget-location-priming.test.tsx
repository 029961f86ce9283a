/*
 * Runs the provider, the two root hooks and the sheet together over a stubbed store, a fake clock
 * and a simulated phone. The location and onboarding contexts are plain stores, which a test
 * changes directly, while the flag and cadence arrive through a stubbed fetch. A test arranges its
 * state, launches the app, then returns to it or presses buttons, and checks the logged steps, the
 * stored record and the native calls.
 */
import { act, render, screen } from '@testing-library/react';
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { config } from '@/core/config';
import { FeatureProvider } from '@/core/features';
import { type DeviceLocation, LocationContext } from '@/core/location';
import { type Onboarding, OnboardingContext } from '@/core/onboarding';
import { stubStore } from '@/core/storage/testing';
import { createStore, type Store } from '@/core/store';
import { fullWindow } from '@/core/testing';
import { ZAnalytics } from '@packages/analytics';
import { nativeCalls } from '@packages/platform/testing';
import { failCalls, flush, handledErrors, leaveAndReturn, loggedParams, press, setBridge } from '../testing';
import { useWidgetLocationGrantWatcher } from './grant-watcher';
import { useWidgetLocationPrimingTrigger } from './trigger';
import { WidgetLocationPrimingProvider } from './widget-location-priming';
import { WidgetLocationPrimingScreen } from './widget-location-priming-screen';

// The bridge is looked up once, when its module loads.
vi.hoisted(() => (globalThis.phoneSetup = { widgets: {} }));
// The empty router methods are there for `beforeEach` to spy on.
vi.mock('expo-router', () => ({
  default: { useIsFocused: () => true, router: { push() {}, back() {}, canGoBack() {} } },
}));

const KEY = config.widgetLocationPrimingStorageKey;
const NOW = Date.UTC(2026, 5, 1);
/**
 * What the first showing leaves in storage when nothing was stored before.
 */
const counted = { version: 1, shownCount: 1, lastShownAt: NOW };

const logScreenView = vi.fn();
let store: ReturnType<typeof stubStore>;
let location: Store<DeviceLocation>;
let onboarding: Store<Onboarding>;

/**
 * Call it before `launch`, because the provider reads the record only as it mounts.
 */
const seed = (fields: object) =>
  store.texts.set(KEY, JSON.stringify({ version: 1, shownCount: 0, lastShownAt: 0, ...fields }));
const stored = () => JSON.parse(store.texts.get(KEY) ?? 'null') as unknown;
const steps = () => loggedParams().map(({ zLinkElement }) => zLinkElement);
const failure = (stage: string) => [{ feature: 'widget-location', stage }];

/**
 * After `launch`, new values take effect with the next `leaveAndReturn`. An empty cadence leaves
 * each limit at its default.
 */
function setRemote(androidWidgetLocationPriming: boolean, cadence = {}) {
  const values = {
    androidWidgetLocationPriming,
    androidWidgetLocationPrimingCadence: JSON.stringify(cadence),
  };
  vi.stubGlobal('fetch', async () => ({ ok: true, json: async () => values }));
}

/**
 * The hooks need a component of their own below the provider, whose context they read.
 */
function RootHooks() {
  useWidgetLocationPrimingTrigger();
  useWidgetLocationGrantWatcher();
  return null;
}

const app = (sheet?: ReactNode) => (
  <SafeAreaProvider initialMetrics={fullWindow}>
    <FeatureProvider>
      <LocationContext value={location}>
        <OnboardingContext value={onboarding}>
          <WidgetLocationPrimingProvider>
            <RootHooks />
            {sheet}
          </WidgetLocationPrimingProvider>
        </OnboardingContext>
      </LocationContext>
    </FeatureProvider>
  </SafeAreaProvider>
);

/**
 * Strict mode runs each mount effect twice, so the provider's first hydration is aborted and only
 * the second publishes.
 */
async function launch() {
  const view = render(app(), { reactStrictMode: true });
  await flush();
  return view;
}

/**
 * `router.push` is a stub, so the sheet is added by hand. The rerender keeps the provider mounted
 * and hydrated, as when a route opens over a running app.
 */
async function openSheet() {
  (await launch()).rerender(app(<WidgetLocationPrimingScreen />));
  await flush();
}

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  phone!.log.length = 0;
  // This placement and the states set below arm the trigger by default, so a test need only take
  // one condition away.
  globalThis.phoneSetup = { widgets: { readCurrentLocationPlacements: [{}] } };
  store = stubStore();
  location = createStore({ currentLocationAccess: 'whenInUse' } as DeviceLocation);
  onboarding = createStore({ isHydrated: true, isComplete: true } as Onboarding);
  setRemote(true);
  vi.spyOn(router, 'push').mockReturnValue();
  vi.spyOn(router, 'back').mockReturnValue();
  // `close` latches only when it can go back; with false here, a second press would count again.
  vi.spyOn(router, 'canGoBack').mockReturnValue(true);
  vi.spyOn(ZAnalytics, 'logEvent').mockImplementation(logScreenView.mockClear());
  return () => void vi.useRealTimers();
});

describe('the trigger', () => {
  it.each([
    ['the flag is off', () => setRemote(false)],
    ['a cadence of no showings arrives with the flag', () => setRemote(true, { maxShows: 0 })],
    ['the sheet has been shown', () => seed({ shownCount: 1 })],
    ['onboarding is not complete', () => onboarding.set({ isComplete: false })],
    ['access is granted always', () => location.set({ currentLocationAccess: 'always' })],
    ['access is denied', () => location.set({ currentLocationAccess: 'denied' })],
  ])('is not armed when %s', async (_, arrange) => {
    arrange();
    await launch();
    await leaveAndReturn();

    // A trigger that is not armed does not even ask the bridge, which is a stricter check than one
    // on `router.push`.
    expect(nativeCalls('readCurrentLocationPlacements')).toEqual([]);
  });

  it('opens the sheet on the first return that finds a widget, and never again', async () => {
    setBridge({ readCurrentLocationPlacements: [] });
    await launch();
    setBridge({ readCurrentLocationPlacements: [{}] });
    // A failed read must not use up the single opening, so the next return tries again.
    failCalls('widget-bridge.readCurrentLocationPlacements');
    await leaveAndReturn();
    expect(router.push).not.toHaveBeenCalled();
    expect(handledErrors()).toEqual(failure('read_placements'));

    failCalls();
    await leaveAndReturn();
    await leaveAndReturn();
    expect(vi.mocked(router.push).mock.calls).toEqual([['/widget-location']]);
  });

  it.each([
    ['opens once for two reads in flight', 'whenInUse', 1],
    ['drops the reads in flight when it is disarmed', 'always', 0],
  ] as const)('%s', async (_, currentLocationAccess, opened) => {
    // The delay keeps the reads from the launch and from the return pending together, so both
    // would find a widget after the access has changed.
    phone!.change({ faults: { 'widget-bridge.readCurrentLocationPlacements': { delayMs: 100 } } });
    await launch();
    await leaveAndReturn();
    act(() => location.set({ currentLocationAccess }));
    await act(() => vi.advanceTimersByTimeAsync(100));

    expect(router.push).toHaveBeenCalledTimes(opened);
  });

  it('follows a cadence that changes while no flag does', async () => {
    // One showing reaches the default limit of 1. Raising it to 2 arms the trigger, as 1 < 2 and
    // the cooldown counts from 0.
    seed({ shownCount: 1 });
    await launch();
    setRemote(true, { maxShows: 2 });
    await leaveAndReturn();

    expect(router.push).toHaveBeenCalledOnce();
  });
});

describe('the sheet', () => {
  it.each([
    ['Close', ['dismissed'], {}],
    ['Not now', ['declined'], { declinedAt: NOW }],
    ['Continue', ['accepted', 'returned_granted'], { requestedBackgroundAt: NOW }],
  ])('counts one showing, and acts once on a double press of %s', async (name, logged, fields) => {
    // Leaves `canShow` true after the showing.
    setRemote(true, { maxShows: 5, cooldownDays: 0 });
    await openSheet();
    await press(name);
    await press(name);

    expect(steps()).toEqual(['shown', ...logged]);
    expect(stored()).toEqual({ ...counted, ...fields });
    // Only Continue gets as far as the permission request, and the grant then reloads the widgets
    // once.
    expect(nativeCalls('reloadTimelines')).toHaveLength(name === 'Continue' ? 1 : 0);
    expect(router.back).toHaveBeenCalledOnce();
    expect(logScreenView).toHaveBeenCalledOnce();
  });

  it('shows without counting when the cadence allows no showing', async () => {
    // The refusal turns `canShow` off, but the sheet still renders, since only the flag hides it.
    seed({ declinedAt: 1 });
    await openSheet();

    expect(screen.getByText('Next, allow background location access.')).toBeDefined();
    expect([steps(), stored()]).toEqual([[], { version: 1, shownCount: 0, lastShownAt: 0, declinedAt: 1 }]);
    expect(logScreenView).not.toHaveBeenCalled();
  });

  it('closes when the flag turns off', async () => {
    await openSheet();
    setRemote(false);
    await leaveAndReturn();

    expect(screen.queryByRole('heading')).toBeNull();
    expect(router.back).toHaveBeenCalledOnce();
  });

  it.each([
    [
      'is denied',
      () => phone!.change({ location: { backgroundRequest: 'denied' } }),
      { requestedBackgroundAt: NOW },
      [],
    ],
    ['fails', () => failCalls('location.requestBackgroundPermission'), {}, failure('request_background')],
  ])('reloads no widget when the request %s', async (_, arrange, fields, errors) => {
    arrange();
    await openSheet();
    await press('Continue');

    // A refused request is still recorded, so the next Continue opens the settings. A request that
    // throws is not, because the mark comes after the await.
    expect([steps(), stored(), handledErrors()]).toEqual([
      ['shown', 'accepted'],
      { ...counted, ...fields },
      errors,
    ]);
    expect(nativeCalls('reloadTimelines')).toEqual([]);
  });

  it('opens the settings after an earlier request, and logs the grant made there once', async () => {
    seed({ requestedBackgroundAt: 1 });
    await openSheet();
    await press('Continue');
    expect([
      nativeCalls('openAppSettings').length,
      nativeCalls('requestBackgroundPermission').length,
    ]).toEqual([1, 0]);

    failCalls('widget-bridge.reloadTimelines');
    // The first 'always' clears `sentToSettings`, so losing access and gaining it again logs
    // nothing more. The failed reload is reported, but the grant stays logged.
    for (const currentLocationAccess of ['always', 'whenInUse', 'always'] as const)
      act(() => location.set({ currentLocationAccess }));
    await flush();
    expect(steps()).toEqual(['shown', 'accepted', 'returned_granted']);
    expect(handledErrors()).toEqual(failure('reload_after_settings_grant'));
  });
});
