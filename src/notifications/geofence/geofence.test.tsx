/*
 * Runs the exit task and the arming hook against a simulated phone, with the reconcile pass mocked
 * so that its inputs and number of calls can be checked. Before each test, background access is
 * granted, severe preferences for the current location are stored, and a fence is armed around
 * longitude 10. The exit tests leave that fence through `leaveFence` and compare messages, passes
 * and the fence that remains; the hook tests change the shared `app` object and rerender. Timers
 * are fake, so position time limits and the 15-minute cooldown elapse without waiting.
 */
import { act, renderHook } from '@testing-library/react';
import { config } from '@/core/config';
import { readPhoneState } from '@packages/platform/browser-memory';
import {
  getBackgroundPermission,
  getCurrentPosition,
  getLastKnownPosition,
  type Position,
} from '@packages/platform/location';
import type { GeofenceRegion } from '@packages/platform/location-tasks';
import { nativeCalls } from '@packages/platform/testing';
import { persistGeofenceFlag, persistSevereFeatureFlag } from '../flag-mirrors';
import {
  DEFAULT_NOTIFICATION_PREFERENCES,
  type NotificationPreferences,
  writePersistedNotificationPreferences,
} from '../notification-preferences-record';
import { enqueueReconcileOnce } from '../subscriptions/reconcile-pass';
import { defineCurrentLocationGeofenceTask } from './exit-task';
import { ensureGeofenceArmed } from './geofence';
import { useCurrentLocationGeofence } from './use-current-location-geofence';

const MINUTE_MS = 60_000;
/**
 * Only the severe part asks for the current location, so turning the severe flag off is enough to
 * make the fence unwanted.
 */
const severeHere: NotificationPreferences = {
  ...DEFAULT_NOTIFICATION_PREFERENCES,
  severe: { enabled: true, severities: ['extreme'], locations: ['current'] },
};

/** At latitude 60, a hundredth of a degree of longitude is 557 m. */
const at = (longitude: number, accuracy: number | null = 300) =>
  ({ coords: { latitude: 60, longitude, accuracy } }) as Position;
const center = at(10);
/**
 * Three hundredths of a degree are about 1671 m from the centre, within the 2000 m radius; the
 * 4.004 hundredths of `outside` are about 2230 m, beyond it.
 */
const inside = at(10.03);
const outside = at(10.04004);

const initialApp = {
  currentLocationAccess: 'always',
  isEnabled: true,
  isResolved: true,
  status: 'granted',
  location: at(20, 800),
};
/**
 * The mocked hooks read this on each call, so a test replaces it and rerenders. One object answers
 * for both the location and the permission hook.
 */
let app = initialApp;

// With `spy`, the real functions keep running but record their calls, and a test can override
// single results.
vi.mock('@packages/platform/location', { spy: true });
vi.mock('../subscriptions/reconcile-pass');
vi.mock('@/core/location', () => ({ useLocation: () => app }));
// Mock factories are hoisted above the variables of this module, so `app` may be read only inside
// the functions they return, not while the factory itself runs.
vi.mock('@/core/features', () => ({
  useFeatures: () => ({
    backgroundCurrentLocationReconcile: app.isEnabled,
    severeNotificationSettings: true,
  }),
  useFeatureFlagsResolved: () => app.isResolved,
}));
vi.mock('../notification-permission', () => ({ useNotificationPermission: () => app }));
vi.mock('../notification-preferences', () => ({
  useNotificationPreferences: () => ({ preferences: severeHere, isHydrated: true }),
}));

/**
 * The region the phone holds for the task, or undefined once the fence is stopped.
 */
const fence = () =>
  readPhoneState<Record<string, GeofenceRegion[]>>('geofences', {})[
    config.currentLocationGeofenceTaskName
  ]?.[0];
const messages = () =>
  nativeCalls('logMessage').map(({ text }) => text.replace('notifications: geofence ', ''));
const passes = () => vi.mocked(enqueueReconcileOnce).mock.calls.map(([inputs]) => inputs);

async function leaveFence(lastKnown: Position | null, fresh?: Position) {
  vi.mocked(getLastKnownPosition).mockResolvedValue(lastKnown);
  // Without a fresh position the request never settles, so only the time limit in `readCurrentFix`
  // can end it. The 10 seconds below leave room for that.
  vi.mocked(getCurrentPosition).mockReturnValue(fresh ? Promise.resolve(fresh) : new Promise(() => {}));
  // Emptied first, so that the assertions see the calls of this exit alone.
  globalThis.phone!.log.length = 0;
  globalThis.phone!.leaveGeofence();
  await vi.advanceTimersByTimeAsync(10_000);
}

beforeEach(async () => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  localStorage.clear();
  app = initialApp;
  globalThis.phoneSetup = { push: { authorization: 'authorized' }, location: { isBackgroundGranted: true } };
  defineCurrentLocationGeofenceTask();
  await writePersistedNotificationPreferences(severeHere);
  // A null accuracy gives the minimum radius of 2000 m, which `inside` and `outside` are chosen
  // for.
  await ensureGeofenceArmed(center.coords, null);
});
afterEach(() => vi.useRealTimers());

// Accuracy is multiplied by 3 and then clamped: 500 gives 1500, raised to 2000; 800 gives 2400;
// 5000 gives 15000, capped at 3000. Null and Infinity count as 0 and get the minimum.
it.each([
  [null, 2000],
  [Infinity, 2000],
  [500, 2000],
  [800, 2400],
  [5000, 3000],
])('arms an accuracy of %s m with a radius of %s m', async (accuracy, radius) => {
  await ensureGeofenceArmed(center.coords, accuracy);
  expect(fence()).toEqual({
    identifier: config.currentLocationGeofenceTaskName,
    latitude: 60,
    longitude: 10,
    radius,
    notifyOnEnter: false,
    notifyOnExit: true,
  });
});

describe('the exit task', () => {
  it('moves the fence and reconciles from storage when the last known position confirms the exit', async () => {
    await leaveFence(outside);

    expect(getCurrentPosition).not.toHaveBeenCalled();
    expect(fence()?.longitude).toBe(10.04004);
    // The pass receives shortened coordinates, 10.04, while the fence keeps the exact 10.04004.
    expect(passes()).toMatchObject([
      { ...severeHere, currentCoords: { longitude: 10.04 }, severeFeatureEnabled: true, lang: 'en-US' },
    ]);
    expect(nativeCalls('logMessage').at(-1).attributes).toMatchObject({
      fixSource: 'last-known',
      accuracyM: '300',
    });
  });

  it('handles an exit once that Android reports twice, and one from the next fence on its own', async () => {
    const slowPass = Promise.withResolvers<void>();
    // The first exit stays pending until the end, so both exits below meet a run in progress. The
    // repeat has the same region key, 60,10, and joins it; the fence has moved before the pass, so
    // the next exit has the key 60,10.04004 and runs separately.
    vi.mocked(enqueueReconcileOnce).mockReturnValueOnce(slowPass.promise);
    vi.mocked(getLastKnownPosition).mockResolvedValue(outside);
    globalThis.phone!.leaveGeofence();
    await leaveFence(outside);
    expect(passes()).toHaveLength(1);

    await leaveFence(at(11));
    expect(passes()).toHaveLength(2);
    expect(fence()?.longitude).toBe(11);
    slowPass.resolve();
  });

  it.each([
    [inside, 'not re-armed (fix not confirmed outside region)'],
    [null, 'exit — no fix'],
  ])(
    'runs one unconfirmed pass in 15 minutes, until the fence is armed again',
    async (lastKnown, warning) => {
      await leaveFence(lastKnown);
      expect(messages()).toEqual(['exit received', warning, 'reconcile complete']);
      expect(fence()?.longitude).toBe(10);

      // Each `leaveFence` also takes 10 seconds, so this exit reaches the cooldown check 14 min 10
      // s after the first pass, and the next one after 15 min 20 s. The throttled exit does not
      // restart the window.
      vi.advanceTimersByTime(14 * MINUTE_MS);
      await leaveFence(lastKnown);
      expect(messages().at(-1)).toBe('exit throttled (unconfirmed fix)');
      vi.advanceTimersByTime(MINUTE_MS);
      await leaveFence(lastKnown);
      expect(passes()).toHaveLength(2);
      // The clock is set back, so the last pass lies in the future.
      vi.setSystemTime(Date.now() - 60 * MINUTE_MS);
      await leaveFence(lastKnown);
      expect(passes()).toHaveLength(3);

      // A fresh position moves the fence although it lies inside the old one. Arming clears the
      // cooldown, so this is the fourth pass and the unconfirmed exit straight after it gets the
      // fifth.
      await leaveFence(lastKnown, inside);
      expect(fence()?.longitude).toBe(10.03);
      await leaveFence(lastKnown);
      expect(passes()).toHaveLength(5);
    },
  );

  it.each<[string, () => void | Promise<void>]>([
    ['flag-off', () => persistGeofenceFlag(false)],
    ['no-inputs', () => localStorage.removeItem(config.notificationPreferencesStorageKey)],
    ['not-wanted', () => persistSevereFeatureFlag(false)],
    ['not-wanted', () => globalThis.phone!.change({ push: { authorization: 'denied' } })],
  ])('stops the fence without a pass: %s', async (reason, arrange) => {
    await arrange();
    // The position would confirm the exit in each row, so it is the arranged change that stops the
    // fence.
    await leaveFence(outside);

    expect(nativeCalls('logMessage').at(-1).attributes).toEqual({ reason });
    expect(fence()).toBeUndefined();
    expect(passes()).toEqual([]);
  });

  it('makes no geofencing call without background access: Android rejects them', async () => {
    globalThis.phone!.change({ location: { isBackgroundGranted: false } });
    await leaveFence(outside);

    expect(nativeCalls('logMessage').at(-1).attributes).toEqual({ reason: 'permission-revoked' });
    // Standing down still goes through `ensureGeofenceStopped`, which checks the permission again
    // before it touches the fence.
    expect(nativeCalls('stop')).toEqual([]);
    expect(passes()).toEqual([]);
  });

  it.each([
    ['push.getAuthorization', 'headless_permission_read'],
    ['location-tasks.stop', 'geofence_task'],
  ])('keeps the fence when %s fails', async (call, stage) => {
    globalThis.phone!.change({ faults: { [call]: { error: 'unavailable' } } });
    await leaveFence(outside);

    // One report for each failure: the permission error is logged where it is read, and the exit
    // handler leaves it at that.
    expect(nativeCalls('logHandledError')).toEqual([
      { message: 'unavailable', attributes: { feature: 'notifications', stage } },
    ]);
    // Arming stops the old fence before starting the new one and comes before the pass, so a
    // rejected stop leaves the old fence in place and no pass runs.
    expect(fence()?.longitude).toBe(10);
    expect(passes()).toEqual([]);
  });
});

describe('the hook', () => {
  function mountHook(initial: Partial<typeof app> = {}) {
    app = { ...app, ...initial };
    const { rerender } = renderHook(useCurrentLocationGeofence);
    // The zero-length advance inside `act` lets the promises started by the effects settle. An
    // empty change therefore just waits for pending work.
    return async (change: Partial<typeof app>) => {
      app = { ...app, ...change };
      rerender();
      await act(() => vi.advanceTimersByTimeAsync(0));
    };
  }
  const mirror = () => localStorage.getItem(config.currentLocationGeofenceFlagStorageKey);

  it('waits for the flags, follows the position, and stops with the flag', async () => {
    const update = mountHook({ isResolved: false, isEnabled: false });
    await update({});
    // Until the flags are resolved, a disabled flag may be a mere default: it must neither stop
    // the existing fence nor reach the mirror.
    expect([fence()?.longitude, mirror()]).toEqual([10, null]);

    await update({ isResolved: true, isEnabled: true });
    expect(fence()).toMatchObject({ longitude: 20, radius: 2400 });
    await update({ location: at(30) });
    expect([fence()?.longitude, mirror()]).toEqual([30, '1']);

    await update({ isEnabled: false });
    expect([fence(), mirror()]).toEqual([undefined, '0']);
  });

  it('arms as soon as background access is granted, without a move', async () => {
    // This also drops the fence armed before the test, which the hook could not stop without
    // background access.
    localStorage.clear();
    globalThis.phone!.change({ location: { isBackgroundGranted: false } });
    const update = mountHook({ currentLocationAccess: 'whenInUse' });
    await update({});
    expect(fence()).toBeUndefined();

    globalThis.phone!.change({ location: { isBackgroundGranted: true } });
    // The coordinates stay the same, so the changed access alone has to run the effect again.
    await update({ currentLocationAccess: 'always' });

    expect(fence()?.longitude).toBe(20);
  });

  it('does not arm after a slow permission read when the fence is no longer wanted', async () => {
    const slowRead = Promise.withResolvers<Awaited<ReturnType<typeof getBackgroundPermission>>>();
    // Holds back the read that comes before arming. The denied status then aborts that run and
    // stops the fence with a read of its own, so the late grant must find its signal aborted.
    vi.mocked(getBackgroundPermission).mockReturnValueOnce(slowRead.promise);
    const update = mountHook();
    await update({ status: 'denied' });
    slowRead.resolve({ status: 'granted', canAskAgain: true });
    await update({});

    expect(fence()).toBeUndefined();
  });
});
