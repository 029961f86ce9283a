import { setUserId, logEvent } from './analytics';
import { getPhoneSetup } from './browser-phone';
import { addBreadcrumb } from './observability';
import { getToken, onNotificationOpened } from './push';

beforeEach(() => {
  globalThis.phoneSetup = {};
  globalThis.phone!.log.length = 0;
});

it('logs the calls of all services in order', async () => {
  addBreadcrumb('launch.providers_mounted +12ms');
  await logEvent('tap', { module: 'radar' });
  await setUserId(null);

  expect(globalThis.phone!.log).toEqual([
    { service: 'observability', call: 'addBreadcrumb', detail: { text: 'launch.providers_mounted +12ms' } },
    { service: 'analytics', call: 'logEvent', detail: { name: 'tap', params: { module: 'radar' } } },
    { service: 'analytics', call: 'setUserId', detail: { id: null } },
  ]);
});

it('applies a configured failure to its own call only', async () => {
  globalThis.phone!.change({ faults: { 'push.getToken': { error: 'no network' } } });

  await expect(getToken()).rejects.toThrow('no network');
  await expect(logEvent('tap')).resolves.toBeUndefined();
});

it('emits phone actions until the listener unsubscribes', () => {
  const opened = vi.fn<(message: object) => void>();
  const stop = onNotificationOpened(opened);
  const message = { data: { type: 'daily', woeid: '12' } };

  globalThis.phone!.openNotification(message);
  stop();
  globalThis.phone!.openNotification({});

  expect(opened.mock.calls).toEqual([[message]]);
});

it.each([
  ['the stored setup when the page has none', undefined, '{"fontScale":2}', { fontScale: 2 }],
  ['the setup of the page over the stored one', { fontScale: 1.5 }, '{"fontScale":2}', { fontScale: 1.5 }],
  ['an empty setup when the stored one is not JSON', undefined, '{fontScale', {}],
])('uses %s', (_, pageSetup, stored, expected) => {
  globalThis.phoneSetup = pageSetup;
  vi.stubGlobal('localStorage', { getItem: (key: string) => (key === 'phone:setup' ? stored : null) });

  expect(getPhoneSetup()).toEqual(expected);
});
