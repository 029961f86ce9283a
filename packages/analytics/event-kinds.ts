import type { EventParams } from './custom-params';

export const ZAPageType = { HOME: 'home', UTILITY: 'utility', MINIHOME: 'minihome' } as const;
export type ZAPageType = (typeof ZAPageType)[keyof typeof ZAPageType];

/** The named fields of events, each with the parameter under which the analytics service gets it. */
export const parameterOfField = {
  pageScreenViewName: 'screen_name',
  pageType: 'zPageType',
  pageTypeDetail: 'zPageTypeDetail',
  pageContentUUID: 'zPageContentUUID',
  eventDescription: 'zEventDescription',
  moduleName: 'zModuleName',
  linkElement: 'zLinkElement',
  linkText: 'zLinkText',
  linkID: 'zLinkID',
  destinationContentUUID: 'zDestinationContentUUID',
  destinationContentUUIDList: 'zDestinationContentUUIDList',
  linkIDList: 'zLinkIDList',
  hasCommerce: 'zHasCommerce',
} as const;

export type EventField = keyof typeof parameterOfField;

type EventKind = {
  /** The name that the service knows. The kinds without one are logged under the name of the single event. */
  loggedAs?: 'screen_view' | 'tap' | 'impression';
  fields: readonly (EventField | 'eventName')[];
  /** Left out of the logged event when they were not given. */
  optionalFields?: readonly EventField[];
  /** The same for every event of the kind. */
  fixedParams?: EventParams;
};

export const eventKinds = {
  screen_view: {
    loggedAs: 'screen_view',
    fields: ['pageScreenViewName', 'pageType'],
    optionalFields: ['pageTypeDetail', 'pageContentUUID'],
  },
  content_screen_view: {
    loggedAs: 'screen_view',
    fields: ['pageScreenViewName', 'pageTypeDetail', 'pageContentUUID'],
    fixedParams: { zPageType: 'content' },
  },
  tap: {
    loggedAs: 'tap',
    fields: ['eventDescription', 'moduleName', 'linkElement', 'linkText'],
    optionalFields: ['linkID'],
    fixedParams: { zClickCount: 1 },
  },
  content_tap: {
    loggedAs: 'tap',
    fields: ['eventDescription', 'moduleName', 'linkElement', 'linkText', 'destinationContentUUID'],
    optionalFields: ['linkID'],
    fixedParams: { zClickCount: 1 },
  },
  affiliate_link_tap: {
    loggedAs: 'tap',
    fields: ['eventDescription', 'moduleName', 'linkText', 'linkID'],
    fixedParams: { zLinkElement: 'affiliate_link', zHasCommerce: 'true', zClickCount: 1 },
  },
  impression: {
    loggedAs: 'impression',
    fields: ['eventDescription', 'moduleName', 'linkElement', 'linkText'],
    optionalFields: ['linkID'],
    fixedParams: { zImpressionCount: 1 },
  },
  content_impression: {
    loggedAs: 'impression',
    fields: ['eventDescription', 'moduleName', 'linkElement', 'linkText', 'destinationContentUUID'],
    optionalFields: ['linkID'],
    fixedParams: { zImpressionCount: 1 },
  },
  module_impression: {
    loggedAs: 'impression',
    fields: ['eventDescription', 'moduleName'],
    optionalFields: ['destinationContentUUIDList', 'linkIDList', 'hasCommerce'],
    fixedParams: { zImpressionCount: 1 },
  },
  web: { fields: ['eventName'] },
  generic: { fields: ['eventName'] },
} as const satisfies Record<string, EventKind>;

export type EventTypeId = keyof typeof eventKinds;

export const getEventKind = (typeId: EventTypeId): EventKind => eventKinds[typeId];
