import type { EventParams } from './custom-params';

export const ZAPageType = { HOME: 'home', UTILITY: 'utility', MINIHOME: 'minihome' } as const;
export type ZAPageType = (typeof ZAPageType)[keyof typeof ZAPageType];

/** Parameter keys and fixed values, as Firebase Analytics records them. */
export const ZAParamConstants = {
  PAGE_TYPE_KEY: 'zPageType',
  PAGE_TYPE_DETAIL_KEY: 'zPageTypeDetail',
  PAGE_CONTENT_UUID_KEY: 'zPageContentUUID',
  EVENT_DESCRIPTION_KEY: 'zEventDescription',
  MODULE_NAME_KEY: 'zModuleName',
  LINK_ELEMENT_KEY: 'zLinkElement',
  LINK_TEXT_KEY: 'zLinkText',
  LINK_ID_KEY: 'zLinkID',
  DESTINATION_CONTENT_UUID_KEY: 'zDestinationContentUUID',
  DESTINATION_CONTENT_UUID_LIST_KEY: 'zDestinationContentUUIDList',
  LINK_ID_LIST_KEY: 'zLinkIDList',
  HAS_COMMERCE_KEY: 'zHasCommerce',
  CLICK_COUNT_KEY: 'zClickCount',
  IMPRESSION_COUNT_KEY: 'zImpressionCount',
  FIREBASE_SCREEN_NAME_PARAM_KEY: 'screen_name',
  SCREEN_VIEW_EVENT_NAME_VALUE: 'screen_view',
  TAP_EVENT_NAME_VALUE: 'tap',
  IMPRESSION_EVENT_NAME_VALUE: 'impression',
  AFFILIATE_LINK_VALUE: 'affiliate_link',
  CONTENT_SCREEN_VIEW_PAGE_TYPE_VALUE: 'content',
} as const;

/** Maps each named event field to its Firebase parameter key. */
export const parameterOfField = {
  pageScreenViewName: ZAParamConstants.FIREBASE_SCREEN_NAME_PARAM_KEY,
  pageType: ZAParamConstants.PAGE_TYPE_KEY,
  pageTypeDetail: ZAParamConstants.PAGE_TYPE_DETAIL_KEY,
  pageContentUUID: ZAParamConstants.PAGE_CONTENT_UUID_KEY,
  eventDescription: ZAParamConstants.EVENT_DESCRIPTION_KEY,
  moduleName: ZAParamConstants.MODULE_NAME_KEY,
  linkElement: ZAParamConstants.LINK_ELEMENT_KEY,
  linkText: ZAParamConstants.LINK_TEXT_KEY,
  linkID: ZAParamConstants.LINK_ID_KEY,
  destinationContentUUID: ZAParamConstants.DESTINATION_CONTENT_UUID_KEY,
  destinationContentUUIDList: ZAParamConstants.DESTINATION_CONTENT_UUID_LIST_KEY,
  linkIDList: ZAParamConstants.LINK_ID_LIST_KEY,
  hasCommerce: ZAParamConstants.HAS_COMMERCE_KEY,
} as const;

export type EventField = keyof typeof parameterOfField;

type EventKind = {
  /** The Firebase event name. Without it, an event is logged under its own `eventName`. */
  loggedAs?: string;
  fields: readonly (EventField | 'eventName')[];
  /** Left out of the logged event when they were not given. */
  optionalFields?: readonly EventField[];
  /** The same for every event of the kind. */
  fixedParams?: EventParams;
};

export const eventKinds = {
  screen_view: {
    loggedAs: ZAParamConstants.SCREEN_VIEW_EVENT_NAME_VALUE,
    fields: ['pageScreenViewName', 'pageType'],
    optionalFields: ['pageTypeDetail', 'pageContentUUID'],
  },
  content_screen_view: {
    loggedAs: ZAParamConstants.SCREEN_VIEW_EVENT_NAME_VALUE,
    fields: ['pageScreenViewName', 'pageTypeDetail', 'pageContentUUID'],
    fixedParams: { [ZAParamConstants.PAGE_TYPE_KEY]: ZAParamConstants.CONTENT_SCREEN_VIEW_PAGE_TYPE_VALUE },
  },
  tap: {
    loggedAs: ZAParamConstants.TAP_EVENT_NAME_VALUE,
    fields: ['eventDescription', 'moduleName', 'linkElement', 'linkText'],
    optionalFields: ['linkID'],
    fixedParams: { [ZAParamConstants.CLICK_COUNT_KEY]: 1 },
  },
  content_tap: {
    loggedAs: ZAParamConstants.TAP_EVENT_NAME_VALUE,
    fields: ['eventDescription', 'moduleName', 'linkElement', 'linkText', 'destinationContentUUID'],
    optionalFields: ['linkID'],
    fixedParams: { [ZAParamConstants.CLICK_COUNT_KEY]: 1 },
  },
  affiliate_link_tap: {
    loggedAs: ZAParamConstants.TAP_EVENT_NAME_VALUE,
    fields: ['eventDescription', 'moduleName', 'linkText', 'linkID'],
    fixedParams: {
      [ZAParamConstants.LINK_ELEMENT_KEY]: ZAParamConstants.AFFILIATE_LINK_VALUE,
      [ZAParamConstants.HAS_COMMERCE_KEY]: 'true',
      [ZAParamConstants.CLICK_COUNT_KEY]: 1,
    },
  },
  impression: {
    loggedAs: ZAParamConstants.IMPRESSION_EVENT_NAME_VALUE,
    fields: ['eventDescription', 'moduleName', 'linkElement', 'linkText'],
    optionalFields: ['linkID'],
    fixedParams: { [ZAParamConstants.IMPRESSION_COUNT_KEY]: 1 },
  },
  content_impression: {
    loggedAs: ZAParamConstants.IMPRESSION_EVENT_NAME_VALUE,
    fields: ['eventDescription', 'moduleName', 'linkElement', 'linkText', 'destinationContentUUID'],
    optionalFields: ['linkID'],
    fixedParams: { [ZAParamConstants.IMPRESSION_COUNT_KEY]: 1 },
  },
  module_impression: {
    loggedAs: ZAParamConstants.IMPRESSION_EVENT_NAME_VALUE,
    fields: ['eventDescription', 'moduleName'],
    optionalFields: ['destinationContentUUIDList', 'linkIDList', 'hasCommerce'],
    fixedParams: { [ZAParamConstants.IMPRESSION_COUNT_KEY]: 1 },
  },
  web: { fields: ['eventName'] },
  generic: { fields: ['eventName'] },
} as const satisfies Record<string, EventKind>;

export type EventTypeId = keyof typeof eventKinds;

export const getEventKind = (typeId: EventTypeId): EventKind => eventKinds[typeId];
