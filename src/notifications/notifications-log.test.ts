import { logNotificationsEvent } from './notifications-log';

const telemetry = vi.hoisted(() => ({ logHandledError: vi.fn(), logMessage: vi.fn() }));
vi.mock('@/core/telemetry', () => telemetry);

it('reports an Error as a handled error, and everything else as a message', () => {
  const error = new Error('no network');
  const metadata = { topicName: 'daily', code: 'other', feature: 'other' };
  const attributes = { topicName: 'daily', code: 'subscribe_failed', feature: 'notifications' };
  logNotificationsEvent({ code: 'subscribe_failed', message: 'unused', error, metadata });
  expect(telemetry.logHandledError.mock.calls).toEqual([[error, attributes]]);

  logNotificationsEvent({ code: 'subscribe_failed', severity: 'warning', error: 'no network', metadata });
  logNotificationsEvent({ code: 'subscribe_failed', message: '', metadata });
  expect(telemetry.logMessage.mock.calls).toEqual([
    ['notifications: subscribe_failed', 'warning', attributes],
    ['', undefined, attributes],
  ]);
});
