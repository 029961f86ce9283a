import { nativeCalls } from '@packages/platform/testing';
import {
  cancelPendingDeepLinks,
  type DeepLinkAttribution,
  emitDeepLinkUrl,
  initializeAppOpenAttribution,
} from '..';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('logs one app_open with its origin per link, except for notifications', async () => {
  const open = (attribution: DeepLinkAttribution) => emitDeepLinkUrl('zarvo-weather://1', attribution);

  void initializeAppOpenAttribution();
  void initializeAppOpenAttribution();
  open({ source: 'deep-link' });
  cancelPendingDeepLinks();
  open({ source: 'widget', widgetType: 'forecast', widgetSize: 'small' });
  await vi.runAllTimersAsync();
  open({ source: 'daily-notification' });
  open({ source: 'severe-notification', selectionSource: 'universal-link' });
  open({ source: 'share', shareId: 'AAAAAAAAAAAAAAAAAAAAAA' });
  await vi.runAllTimersAsync();

  expect(nativeCalls('logEvent')).toEqual([
    { name: 'app_open', params: { zTrafficOrigin: 'widget', zWidgetType: 'forecast', zWidgetSize: 'small' } },
    { name: 'app_open', params: { zTrafficOrigin: 'share', zShareId: 'AAAAAAAAAAAAAAAAAAAAAA' } },
  ]);
});
