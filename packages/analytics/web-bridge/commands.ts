/*
 * Turns a command name and parameters sent by a web page into an event. buildEventFromWebMessage
 * finds the command without regard to case, checks that its required parameters are non-empty
 * texts and only then calls its build function. That function reads the parameters it knows into
 * typed event fields and hands on others as custom parameters. Unknown names fall back to a web
 * event; refused messages give a warning and undefined.
 */
import type { EventParams } from '../custom-params';
import { type EventField, parameterOfField, ZAPageType } from '../event-kinds';
import {
  ZAAffiliateLinkTapEvent,
  ZAContentImpressionEvent,
  ZAContentScreenViewEvent,
  ZAContentTapEvent,
  type ZAEvent,
  ZAImpressionEvent,
  ZAModuleImpressionEvent,
  ZAScreenViewEvent,
  ZATapEvent,
  ZAWebEvent,
} from '../events';
import { warn } from './warn';

type Command = {
  name: string;
  /** The event fields whose parameters the message must carry, in the order in which a warning lists them. */
  required: EventField[];
  /**
   * Called only after the required parameters have been checked. A build that returns undefined
   * has already given its warning.
   */
  build: (params: EventParams) => ZAEvent | undefined;
};

/**
 * The first non-empty text wins, so an empty screen_name falls through to zPageScreenName.
 */
const SCREEN_NAME_KEYS = ['screen_name', 'zPageScreenName'];

/** A parameter counts only as a non-empty text. */
function textOf(params: EventParams, key: string) {
  const value = params[key];
  return typeof value === 'string' && value ? value : undefined;
}

const keysOf = (fields: EventField[]): string[] => fields.map((field) => parameterOfField[field]);

const without = (params: EventParams, keys: string[]) =>
  Object.fromEntries(Object.entries(params).filter(([key]) => !keys.includes(key)));

/** The cast holds for the required fields, which are checked before a command builds its event. */
const readFields = <Field extends EventField>(params: EventParams, fields: Field[]) =>
  Object.fromEntries(fields.map((field) => [field, textOf(params, parameterOfField[field])])) as Record<
    Field,
    string
  >;

/** Taps and impressions: the named fields move out of the custom parameters. */
function interaction<Field extends EventField>(
  name: string,
  Event: new (options: NoInfer<Record<Field, string>> & { customParams: EventParams }) => ZAEvent,
  required: Field[],
  optional: Field[] = [],
): Command {
  // Optional fields leave the custom parameters even when their value is unusable: a zLinkID of 7
  // is no text, so linkID is undefined and the number is not logged either.
  const fields = [...required, ...optional];
  const build = (params: EventParams) =>
    new Event({ ...readFields(params, fields), customParams: without(params, keysOf(fields)) });
  return { name, required, build };
}

const screenOptions = (params: EventParams) => ({
  pageScreenViewName: SCREEN_NAME_KEYS.map((key) => textOf(params, key)).find(Boolean) ?? 'webview',
  customParams: without(params, SCREEN_NAME_KEYS),
});

function buildScreenView(params: EventParams) {
  // The match is exact, so 'Home' is refused although 'home' is valid.
  const pageType = Object.values(ZAPageType).find((type) => type === params.zPageType);
  if (pageType) return new ZAScreenViewEvent({ ...screenOptions(params), pageType });
  warn(`unsupported zPageType '${params.zPageType}' (expected home, utility, or minihome)`);
  return undefined;
}

const webEvent: Command = {
  name: 'logevent',
  required: ['eventDescription'],
  // zEventDescription stays among the custom parameters, so it is logged both as the event name
  // and as a parameter.
  build: (params) => new ZAWebEvent({ eventName: String(params.zEventDescription), customParams: params }),
};

/**
 * The const tuples keep the literal field names for type inference. They are readonly, so a
 * command that needs a mutable array spreads them.
 */
const link = ['eventDescription', 'moduleName', 'linkElement', 'linkText'] as const;
const contentLink = [...link, 'destinationContentUUID'] as const;
const contentPage = ['pageTypeDetail', 'pageContentUUID'] as const;

/**
 * Names are in lower case because findCommand lowers the incoming name before it compares.
 */
const commands = {
  LOG_SCREEN_VIEW: { name: 'logscreenview', required: ['pageType'], build: buildScreenView },
  LOG_CONTENT_SCREEN_VIEW: {
    name: 'logcontentscreenview',
    required: [...contentPage],
    build: (params) =>
      new ZAContentScreenViewEvent({ ...screenOptions(params), ...readFields(params, [...contentPage]) }),
  },
  LOG_CONTENT_TAP: interaction('logcontenttap', ZAContentTapEvent, [...contentLink], ['linkID']),
  LOG_AFFILIATE_LINK_TAP: interaction('logaffiliatelinktap', ZAAffiliateLinkTapEvent, [
    'eventDescription',
    'moduleName',
    'linkText',
    'linkID',
  ]),
  LOG_TAP: interaction('logtap', ZATapEvent, [...link], ['linkID']),
  LOG_CONTENT_IMPRESSION: interaction(
    'logcontentimpression',
    ZAContentImpressionEvent,
    [...contentLink],
    ['linkID'],
  ),
  LOG_IMPRESSION: interaction('logimpression', ZAImpressionEvent, [...link], ['linkID']),
  LOG_MODULE_IMPRESSION: interaction(
    'logmoduleimpression',
    ZAModuleImpressionEvent,
    ['eventDescription', 'moduleName'],
    ['destinationContentUUIDList', 'linkIDList', 'hasCommerce'],
  ),
  LOG_CLICK: { ...webEvent, name: 'logclick' },
  LOG_EVENT: webEvent,
} satisfies Record<string, Command>;

function findCommand(name: string): Command {
  // Comparing name values instead of looking up a key keeps inherited properties such as
  // 'constructor' from counting as commands.
  const command = Object.values<Command>(commands).find((entry) => entry.name === name.toLowerCase());
  if (!command) warn(`unsupported command '${name}'; logging as a generic web event`);
  // A click is an alias of the generic event, also in warnings.
  return !command || command === commands.LOG_CLICK ? webEvent : command;
}

/** Undefined, after a warning, when the message does not make a valid event. */
export function buildEventFromWebMessage(command: string, params: EventParams): ZAEvent | undefined {
  const { name, required, build } = findCommand(command);
  const requiredKeys = keysOf(required);
  if (requiredKeys.every((key) => textOf(params, key))) return build(params);
  // Lists the whole required set, including parameters that were present.
  warn(`'${name}' missing required parameter(s): ${requiredKeys.join(', ')}`);
  return undefined;
}
