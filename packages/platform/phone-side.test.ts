/*
 * Tests the Android wrappers for telemetry, notification permission, notification channels and
 * geofence tasks with their native libraries mocked. Each test sets what a library returns or
 * captures what it was given, then checks the wrapper's translation. The `vi.mock` calls are
 * hoisted above the imports, which matters for notification-channels.android.ts because it looks
 * up its module while loading.
 */
import * as service from '@embrace-io/react-native';
import { getPermissionsAsync } from 'expo-notifications/build/NotificationPermissions';
import { setNotificationChannelAsync } from 'expo-notifications/build/setNotificationChannelAsync';
import { defineTask } from 'expo-task-manager';
import type { GeofenceEvent } from './location-tasks';
import { define } from './location-tasks.android';
import { AndroidImportance, createChannel } from './notification-channels.android';
import { checkNotificationPermission } from './notification-permission.android';
import { addBreadcrumb, getDeviceId, initialize } from './observability.android';

// The native libraries are mocked: these tests cover only what the Android files add to them.
vi.mock('@embrace-io/react-native', () => ({
  addBreadcrumb: vi.fn<typeof service.addBreadcrumb>(),
  getDeviceId: vi.fn<typeof service.getDeviceId>(),
  initialize: vi.fn<typeof service.initialize>(),
}));
vi.mock('expo-constants', () => ({ default: {} }));
vi.mock('expo-notifications/build/NotificationPermissions', () => ({
  getPermissionsAsync: vi.fn<typeof getPermissionsAsync>(),
}));
vi.mock('expo-notifications/build/setNotificationChannelAsync', () => ({
  setNotificationChannelAsync: vi.fn<typeof setNotificationChannelAsync>(),
}));
// Null for every name, so `createChannel` takes its expo-notifications path.
vi.mock('./native-module', () => ({ findNativeModule: () => null }));
// These numbers have to match the `eventType` values delivered in the geofence test, where 1 is an
// entry and 2 an exit.
vi.mock('expo-location', () => ({ LocationGeofencingEventType: { Enter: 1, Exit: 2 } }));
vi.mock('expo-task-manager', () => ({ defineTask: vi.fn<typeof defineTask>() }));

it('swallows every failure of the observability client', async () => {
  // Without its native module the client throws instead of rejecting.
  vi.mocked(service.addBreadcrumb).mockImplementation(() => {
    throw new Error('not linked');
  });
  // Covers the other way to fail, a rejected promise, which `getDeviceId` has to turn into null.
  vi.mocked(service.getDeviceId).mockRejectedValue(new Error('not started'));
  // Resolving to false is not an error for the client, yet `initialize` has to reject on it.
  vi.mocked(service.initialize).mockResolvedValue(false);

  expect(() => addBreadcrumb('launch')).not.toThrow();
  expect(await getDeviceId()).toBeNull();
  await expect(initialize({ appId: 'abcde', trackUnhandledRejections: true })).rejects.toThrow(
    'did not start',
  );
});

it.each([
  [{ granted: true, canAskAgain: true }, 'granted'],
  [{ granted: false, canAskAgain: true }, 'denied'],
  [{ granted: false, canAskAgain: false }, 'blocked'],
])('reads the notification permission %o as %s', async (response, expected) => {
  // The cast lets the cases give just the two flags that the wrapper reads.
  vi.mocked(getPermissionsAsync).mockResolvedValue(
    response as Awaited<ReturnType<typeof getPermissionsAsync>>,
  );
  expect(await checkNotificationPermission()).toBe(expected);
});

it("translates a channel's importance to the library's scale when the own module is missing", async () => {
  const texts = { name: 'Daily forecast', description: 'Once a day' };
  await createChannel({ id: 'daily', ...texts, importance: AndroidImportance.HIGH });

  // Android's 4 has to arrive as the library's 6, while the name and description pass through
  // unchanged.
  expect(setNotificationChannelAsync).toHaveBeenCalledWith('daily', { ...texts, importance: 6 });
});

it('passes geofence events and errors to the task', async () => {
  const events: GeofenceEvent[] = [];
  define('fence', async (event) => void events.push(event));
  // `define` registers its handler through `defineTask`, whose second argument is the task
  // function. Calling that function directly plays the part of the system delivering an event.
  const task = vi.mocked(defineTask).mock.calls[0]![1];
  // `error` defaults to null, so the region deliveries pass data alone.
  const deliver = (data: unknown, error: { code: number; message: string } | null = null) =>
    task({ data, error, executionInfo: { eventId: '1', taskName: 'fence' } });

  const region = { latitude: 51.5, longitude: -0.1, radius: 2000 };
  await deliver({ eventType: 2, region });
  await deliver({ eventType: 1, region });
  await deliver(undefined, { code: 1000, message: 'unavailable' });
  // With neither data nor error the task must not throw; the handler still gets an event, with
  // both fields undefined.
  await deliver(undefined);

  // The order matters as well: the exit was delivered first, and an error replaces the type and
  // region.
  expect(events).toEqual([
    { type: 'exit', region },
    { type: 'enter', region },
    { error: { code: 1000, message: 'unavailable' } },
    { type: undefined, region: undefined },
  ]);
});
