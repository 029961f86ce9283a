/*
 * Checks how a share sheet result turns into an analytics event: first the grouping of raw
 * destinations, then the full payload for alert and forecast shares. The analytics module is
 * mocked, so the payload is read from the recorded call.
 */
import { logNamedTap } from '@/analytics';
import { logNativeShareSheetClose, type ShareCloseContext } from './share-analytics';
import { normaliseShareDestination } from './share-destination';

vi.mock('@/analytics', () => ({ logNamedTap: vi.fn() }));

// The copied outcome wins over the WhatsApp package. Matching ignores case and accepts extensions
// of an identifier, yet `gms` is not taken for `gm`, because a dot must follow the match.
it.each([
  ['com.whatsapp', 'copied', 'copy'],
  [null, 'completed', null],
  ['COM.GOOGLE.ANDROID.GM', 'completed', 'mail'],
  ['com.google.android.gms', 'completed', 'other'],
  ['net.whatsapp.WhatsApp.ShareExtension', 'completed', 'whatsapp'],
])('groups the destination %s with the outcome %s as %s', (destination, outcome, group) => {
  expect(normaliseShareDestination(destination, outcome)).toBe(group);
});

/**
 * Carries both a photo id and a band, so the expected objects below show which one each background
 * leaves out.
 */
const card = { card: '5day', photoId: 'photo', band: 'cold' } as const;

it.each<[ShareCloseContext, string, object]>([
  [{ alertShareId: 'id' }, 'alert', { zShareId: 'id' }],
  [
    { ...card, background: 'photo', shareId: 'id' },
    'share_settings',
    { zCardType: '5day', zShareBackground: 'photo', zShareId: 'id', zPhotoId: 'photo' },
  ],
  [
    { ...card, background: 'colour' },
    'share_settings',
    { zCardType: '5day', zShareBackground: 'colour', zShareBand: 'cold' },
  ],
])('logs the closing of the sheet for %o', (context, moduleName, params) => {
  logNativeShareSheetClose('com.facebook.orca', 'completed', context);
  // Strict equality also fails on a key that is present but undefined, so absent parameters must
  // be left out altogether.
  expect(vi.mocked(logNamedTap).mock.lastCall?.[1]).toStrictEqual({
    eventDescription: 'native_share_sheet_close',
    moduleName,
    linkElement: 'share',
    linkText: 'messenger; completed',
    customParams: {
      zShareDestination: 'messenger',
      zShareOutcome: 'completed',
      zShareDestinationRaw: 'com.facebook.orca',
      ...params,
    },
  });
});
