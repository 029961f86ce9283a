import { act, render } from '@testing-library/react';
import { switchApplication, told } from '@platform/testing';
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
vi.mock('@platform/notification-permission', () => system);

async function startHolder() {
  let held!: NotificationPermission;
  function Reader() {
    held = useNotificationPermission();
    return null;
  }
  render(
    <NotificationPermissionProvider>
      <Reader />
    </NotificationPermissionProvider>,
  );
  await act(async () => {});
  return () => held;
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
])('takes the answer "%s" of the system for "%s"', async (answer, status) => {
  system.requestNotificationPermission.mockResolvedValue(answer);
  const held = await startHolder();
  expect(held().status).toBe('undetermined');
  await act(async () => expect(await held().request()).toBe(status));
  expect(held().status).toBe(status);
});

it('notices what was changed in the settings, and has the push service start', async () => {
  const held = await startHolder();
  system.checkNotificationPermission.mockResolvedValue('granted');
  await act(async () => switchApplication('visible'));
  expect(held().status).toBe('undetermined');

  await act(async () => switchApplication('hidden'));
  await act(async () => switchApplication('visible'));
  expect(held().status).toBe('granted');
  expect(told('setAutoInit')).toEqual([{ enabled: true }]);
});

it('reports failures and keeps what it knows', async () => {
  system.checkNotificationPermission.mockRejectedValue(new Error('no service'));
  system.requestNotificationPermission.mockRejectedValue(new Error('no service'));
  system.openNotificationSettings.mockRejectedValue(new Error('no service'));
  const held = await startHolder();
  await act(async () => expect(await held().request()).toBe('denied'));
  await act(async () => held().openSettings());
  expect(held().status).toBe('undetermined');
  const codes = told('logHandledError').map(({ attributes }) => attributes);
  expect(codes).toEqual([
    { feature: 'notifications', code: 'permission_check_failed' },
    { feature: 'notifications', code: 'permission_request_failed' },
  ]);
});
