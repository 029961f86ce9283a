/*
 * Checks how buildLoggedEvent turns real event instances into a Firebase name and parameters. A
 * table runs events of different classes and compares the whole result; separate tests cover the
 * conversion of custom parameters, which already happens in the event's constructor, and an
 * unknown type id. The shared fixtures come in pairs, one with option names and one with the
 * parameter names expected from them.
 */
import { ZALog, type ZALogEntry } from './diagnostics';
import {
  ZAAffiliateLinkTapEvent,
  ZAContentImpressionEvent,
  ZAContentScreenViewEvent,
  ZAContentTapEvent,
  type ZAEvent,
  ZAGenericEvent,
  ZAImpressionEvent,
  ZAModuleImpressionEvent,
  ZAScreenViewEvent,
  ZATapEvent,
  ZAWebEvent,
} from './events';
import { buildLoggedEvent } from './logged-event';

// Dropped and converted parameters are also reported on the console; the spy keeps that out of the
// test output.
beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
});

/**
 * A key added to card or link needs its parameter name in cardParams or linkParams too, since the
 * rows spread both sides.
 */
const card = { eventDescription: 'details_tap', moduleName: 'today' };
const link = { ...card, linkElement: 'button', linkText: 'more' };
const cardParams = { zEventDescription: 'details_tap', zModuleName: 'today' };
const linkParams = { ...cardParams, zLinkElement: 'button', zLinkText: 'more' };

// Where a row passes a custom parameter that clashes with a field or a fixed value, the event's
// own value is expected: zModuleName 'other' gives way to 'today', while zTheme passes.
it.each<[string, ZAEvent, string, object]>([
  [
    'a screen view without optional fields',
    new ZAScreenViewEvent({ pageScreenViewName: 'radar', pageType: 'utility' }),
    'screen_view',
    { zPageType: 'utility', screen_name: 'radar' },
  ],
  [
    'a screen view with all fields',
    new ZAScreenViewEvent({
      pageScreenViewName: 'alert',
      pageType: 'home',
      pageTypeDetail: 'alert',
      pageContentUUID: '7',
    }),
    'screen_view',
    { zPageType: 'home', screen_name: 'alert', zPageTypeDetail: 'alert', zPageContentUUID: '7' },
  ],
  [
    'a content screen view, whatever its custom page type',
    new ZAContentScreenViewEvent({
      pageScreenViewName: 'story',
      pageTypeDetail: 'article',
      pageContentUUID: '7',
      customParams: { zPageType: 'home' },
    }),
    'screen_view',
    { zPageType: 'content', screen_name: 'story', zPageTypeDetail: 'article', zPageContentUUID: '7' },
  ],
  [
    'a tap: its fields win over custom parameters, other keys pass',
    new ZATapEvent({ ...link, customParams: { zModuleName: 'other', zTheme: 'dark' } }),
    'tap',
    { ...linkParams, zClickCount: 1, zTheme: 'dark' },
  ],
  [
    'a content tap with a link identifier',
    new ZAContentTapEvent({ ...link, destinationContentUUID: '7', linkID: 'l1' }),
    'tap',
    { ...linkParams, zDestinationContentUUID: '7', zClickCount: 1, zLinkID: 'l1' },
  ],
  [
    'an affiliate link tap, whatever its custom parameters say',
    new ZAAffiliateLinkTapEvent({
      ...card,
      linkText: 'buy',
      linkID: 'l1',
      customParams: { zHasCommerce: false, zLinkElement: 'button' },
    }),
    'tap',
    {
      ...cardParams,
      zLinkElement: 'affiliate_link',
      zLinkText: 'buy',
      zLinkID: 'l1',
      zHasCommerce: 'true',
      zClickCount: 1,
    },
  ],
  ['an impression', new ZAImpressionEvent(link), 'impression', { ...linkParams, zImpressionCount: 1 }],
  [
    'a content impression',
    new ZAContentImpressionEvent({ ...link, destinationContentUUID: '7' }),
    'impression',
    { ...linkParams, zDestinationContentUUID: '7', zImpressionCount: 1 },
  ],
  [
    'a bare module impression',
    new ZAModuleImpressionEvent(card),
    'impression',
    { ...cardParams, zImpressionCount: 1 },
  ],
  [
    'a module impression with its lists',
    new ZAModuleImpressionEvent({
      ...card,
      destinationContentUUIDList: '7,8',
      linkIDList: 'l1,l2',
      hasCommerce: 'false',
    }),
    'impression',
    {
      ...cardParams,
      zImpressionCount: 1,
      zDestinationContentUUIDList: '7,8',
      zLinkIDList: 'l1,l2',
      zHasCommerce: 'false',
    },
  ],
  ['a web event', new ZAWebEvent({ eventName: 'page_click' }), 'page_click', {}],
])('%s', (_, event, eventName, params) => {
  // Strict equality tells a missing key from one that is undefined, so the rows without optional
  // fields also prove that no empty parameters are left behind.
  expect(buildLoggedEvent(event)).toStrictEqual({ eventName, params });
});

it('drops null custom parameters and converts non-scalars to strings, with a warning for each', () => {
  const entries: ZALogEntry[] = [];
  const stop = ZALog.addHandler((entry) => entries.push(entry));
  const event = new ZAGenericEvent({
    eventName: 'custom',
    customParams: { count: 1, nothing: null, list: [1, 2] },
  });
  // The handler is gone before the event is built for logging, so both entries must stem from the
  // constructor.
  stop();

  expect(buildLoggedEvent(event)).toStrictEqual({ eventName: 'custom', params: { count: 1, list: '1,2' } });
  expect(entries).toMatchObject([
    { level: 'warning', message: expect.stringMatching(/dropped custom param 'nothing'/) },
    { level: 'warning', message: expect.stringMatching(/'list' \(object\) to string/) },
  ]);
});

it('throws for an unknown type id', () => {
  // The spread copies own properties only, so this object has no toPayload. The type id must
  // therefore be checked first: a call to toPayload would throw a TypeError that does not mention
  // 'swipe'.
  const event = { ...new ZATapEvent(link), typeId: 'swipe' } as unknown as ZAEvent;
  expect(() => buildLoggedEvent(event)).toThrow(/swipe/);
});
