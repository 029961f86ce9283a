import { act, renderHook } from '@testing-library/react';
import { nativeCalls, switchApplication } from '@packages/platform/testing';
import { useNotificationTapRouting } from './use-notification-tap-routing';

it('routes a tapped notification once in each React root that starts in the same visit, and not later', async () => {
  const message = { messageId: '1', data: { type: 'unknown' } };
  const taps = () => nativeCalls('logMessage').length;
  async function startReact() {
    const { unmount } = renderHook(useNotificationTapRouting, { reactStrictMode: true });
    await act(async () => {});
    return unmount;
  }

  const endOldRoot = await startReact();
  phone!.openNotification(message);
  expect(taps()).toBe(1);

  globalThis.phoneSetup = { push: { initialNotification: message } };
  await startReact();
  endOldRoot();
  expect(taps()).toBe(2);
  phone!.openNotification(message);
  expect(taps()).toBe(2);

  switchApplication('hidden');
  await startReact();
  expect(taps()).toBe(2);
});
