import { stubStore } from '@/core/storage/testing';
import { resolveUniversalLinkToSavedLocation } from '@/links/look-up/universal-links';
import type { Receipt } from '@packages/notifications';
import { nativeCalls } from '@packages/platform/testing';
import type { LocationKey } from './notification-preferences-record';
import { saveStoredSevereReceipts } from './subscriptions/stored-receipts';
import { logForegroundMessage, routeFromMessage } from './tap-routing';

const { steps, record } = vi.hoisted(() => {
  const steps: string[] = [];
  const record = (...values: unknown[]) =>
    void steps.push(
      values
        .map((value) => JSON.stringify(value) ?? 'undefined')
        .join(' ')
        .replaceAll('"', ''),
    );
  return { steps, record };
});
vi.mock('@/links/apply/navigation-ref', () => ({
  dismissToRoot: () => record('dismiss'),
  navigate: ({ pathname, params }: { pathname: string; params: object }) => record(pathname, params),
}));
const isSuperseded = vi.hoisted(() => vi.fn(() => false));
vi.mock('@/links/link-bus', () => ({ emitDeepLinkUrl: record, beginLinkWork: () => isSuperseded }));
vi.mock('@/links/apply/alert-links', () => ({
  openAlertDetailIfLive: (woeid: number, alertId?: string) => record('if live', woeid, alertId),
}));
vi.mock('@/links/look-up/universal-links', () => ({ resolveUniversalLinkToSavedLocation: vi.fn() }));

const entry = (identity: string, ...keys: LocationKey[]) => ({
  identity,
  keys,
  receipt: { type: 'severe', topicName: '', dimensions: {} } as Receipt,
});
const forecast = (woeid: number, attribution: string) => [
  'dismiss',
  `zarvo-weather://${woeid} {${attribution}}`,
  '/ {}',
];
const alertOf = (woeid: number, alertId?: string) => [
  ...forecast(woeid, 'source:severe-notification'),
  `if live ${woeid} ${alertId}`,
];
const currentAlert = (params: string) => [
  'dismiss',
  'zarvo-weather://current/alert-detail {source:severe-notification}',
  `/alert-detail {${params}}`,
];

let store: ReturnType<typeof stubStore>;

beforeEach(async () => {
  store = stubStore();
  steps.length = 0;
  globalThis.phone!.log.length = 0;
  vi.mocked(resolveUniversalLinkToSavedLocation).mockImplementation(async (url) =>
    url === 'saved' ? 'zarvo-weather://56' : null,
  );
  await saveStoredSevereReceipts([
    entry('dr5ru|en|red', 'current'),
    entry('dr5ru|en|orange', 'current', 12),
    entry('gcpvj|en|red', 'current'),
  ]);
});

it.each([
  [{ type: 'daily', woeid: '0012' }, forecast(12, 'source:daily-notification')],
  [{ type: 'daily', woeid: '0' }, []],
  [{ type: 'daily', woeid: '2147483648' }, []],
  [{ type: 'precip', woeid: '12' }, []],
  [{ type: 'severe', geohash: 'dr5ru', woeid: '34', alertId: '7' }, alertOf(12, '7')],
  [{ type: 'severe', geohash: 'gcpvj', alertId: '7' }, currentAlert('alertId:7')],
  [{ type: 'severe', geohash: 'gcpvj' }, currentAlert('')],
  [{ type: 'severe', geohash: 'dr5r', woeid: '34', link: 'saved' }, alertOf(34)],
  [
    { type: 'severe', geohash: 'u09tv', link: 'saved' },
    forecast(56, 'source:severe-notification,selectionSource:universal-link'),
  ],
  [{ type: 'severe', link: 'unsaved' }, []],
])('routes a tap on %j', async (data, expected) => {
  await routeFromMessage({ data });

  expect(steps).toEqual(expected);
  expect(nativeCalls('logMessage')).toMatchObject([
    { attributes: { code: 'notification_tapped', type: data.type } },
  ]);
});

it('reports a failed lookup and falls back to the next field', async () => {
  store.failReads();
  vi.mocked(resolveUniversalLinkToSavedLocation).mockRejectedValue(new Error('offline'));
  await routeFromMessage({ data: { type: 'severe', geohash: 'dr5ru', link: 'saved' } });

  expect(nativeCalls('logHandledError').map(({ attributes }) => attributes.code)).toEqual([
    'severe_tap_geohash_failed',
    'severe_tap_link_failed',
  ]);
  expect(steps).toEqual([]);
});

it('opens no web link that is resolved after the user has moved on', async () => {
  isSuperseded.mockReturnValueOnce(true);
  await routeFromMessage({ data: { type: 'severe', link: 'saved' } });
  expect(steps).toEqual([]);
});

it('ignores a message without data, and only logs one in the foreground', async () => {
  await routeFromMessage({});
  logForegroundMessage({});
  logForegroundMessage({ data: { woeid: '12' } });

  expect(nativeCalls('logMessage')).toMatchObject([
    { attributes: { code: 'foreground_message_received', type: 'unknown' } },
  ]);
  expect(steps).toEqual([]);
});
