import { act, render } from '@testing-library/react';
import { switchApplication, nativeCalls } from '@packages/platform/testing';
import {
  type NotificationPermission,
  NotificationPermissionProvider,
  useNotificationPermission,
} from './notification-permission';

const system = vi.hoisted(() => ({
  checkNotificationPermission: vi.fn(),
  requestNotificationPermission: vi.fn(),
  openNotificationSettings: vi.fn(),
}));
vi.mock('@packages/platform/notification-permission', () => system);

async function renderProvider() {
  let latest!: NotificationPermission;
  function Reader() {
    latest = useNotificationPermission();
    return null;
  }
  render(
    <NotificationPermissionProvider>
      <Reader />
    </NotificationPermissionProvider>,
  );
  await act(async () => {});
  return () => latest;
}

beforeEach(() => {
  window.phone!.log.length = 0;
  system.checkNotificationPermission.mockReset().mockResolvedValue('denied');
});

it.each([
  ['granted', 'granted'],
  ['denied', 'undetermined'],
  ['blocked', 'denied'],
  ['unavailable', 'denied'],
])('maps the system result "%s" to "%s"', async (result, status) => {
  system.requestNotificationPermission.mockResolvedValue(result);
  const permission = await renderProvider();
  expect(permission().status).toBe('undetermined');
  await act(async () => expect(await permission().request()).toBe(status));
  expect(permission().status).toBe(status);
});

it('prompts once for two requests, and again after the outcome', async () => {
  system.requestNotificationPermission.mockReset().mockResolvedValue('denied');
  const permission = await renderProvider();
  const request = () => permission().request();
  await act(async () =>
    expect(await Promise.all([request(), request()])).toEqual(['undetermined', 'undetermined']),
  );
  expect(system.requestNotificationPermission).toHaveBeenCalledOnce();

  await act(request);
  expect(system.requestNotificationPermission).toHaveBeenCalledTimes(2);
});

it('reads the permission again on return to the foreground, and enables FCM auto-init', async () => {
  const permission = await renderProvider();
  system.checkNotificationPermission.mockResolvedValue('granted');
  await act(async () => switchApplication('visible'));
  expect(permission().status).toBe('undetermined');

  await act(async () => switchApplication('hidden'));
  await act(async () => switchApplication('visible'));
  expect(permission().status).toBe('granted');
  expect(nativeCalls('setAutoInit')).toEqual([{ enabled: true }]);
});

it('reports failures and keeps the last status', async () => {
  system.checkNotificationPermission.mockRejectedValue(new Error('no service'));
  system.requestNotificationPermission.mockRejectedValue(new Error('no service'));
  system.openNotificationSettings.mockRejectedValue(new Error('no service'));
  const permission = await renderProvider();
  await act(async () => expect(await permission().request()).toBe('denied'));
  await act(async () => permission().openSettings());
  expect(permission().status).toBe('undetermined');
  const codes = nativeCalls('logHandledError').map(({ attributes }) => attributes);
  expect(codes).toEqual([
    { feature: 'notifications', code: 'permission_check_failed' },
    { feature: 'notifications', code: 'permission_request_failed' },
  ]);
});
