/*
 * Builds one event class per type id from the field lists that getEventKind returns, with option
 * types derived from the same eventKinds table. A constructor copies the listed fields from its
 * options onto the instance and normalises the custom parameters; toPayload later reads them back
 * into a plain object, which buildLoggedEvent renames and flattens for Firebase.
 */
import { type CustomParams, type EventParams, normalizeParams } from './custom-params';
import { type eventKinds, type EventTypeId, getEventKind, type ZAPageType } from './event-kinds';

export const ZAEventTypeId = {
  SCREEN_VIEW: 'screen_view',
  CONTENT_SCREEN_VIEW: 'content_screen_view',
  TAP: 'tap',
  CONTENT_TAP: 'content_tap',
  AFFILIATE_LINK_TAP: 'affiliate_link_tap',
  IMPRESSION: 'impression',
  CONTENT_IMPRESSION: 'content_impression',
  MODULE_IMPRESSION: 'module_impression',
  WEB: 'web',
  GENERIC: 'generic',
} as const satisfies Record<string, EventTypeId>;

type Kinds = typeof eventKinds;
/**
 * A kind without an optionalFields list gives never, so EventFields adds no optional keys for it.
 */
type OptionalField<Id extends EventTypeId> = Kinds[Id] extends { optionalFields: readonly (infer Field)[] }
  ? Field & string
  : never;
type Value<Field> = Field extends 'pageType' ? ZAPageType : string;

type EventFields<Id extends EventTypeId> = { [Field in Kinds[Id]['fields'][number]]: Value<Field> } & {
  [Field in OptionalField<Id>]?: Value<Field>;
};

/** The constructor options of an event class. */
export type ZAEventOptions<Id extends EventTypeId> = EventFields<Id> & { customParams?: CustomParams };

type Payload = { customParams: EventParams } & Record<string, unknown>;

export type ZAEvent = {
  readonly typeId: EventTypeId;
  readonly customParams: EventParams;
  toPayload: () => Payload;
};

type EventClass<Id extends EventTypeId> = new (
  options: ZAEventOptions<Id>,
) => ZAEvent & Readonly<EventFields<Id>>;

/**
 * The instance fields are set by name at run time, where the compiler cannot follow them, so the
 * final cast is what gives callers the typed constructor and properties.
 */
function createEventClass<Id extends EventTypeId>(typeId: Id): EventClass<Id> {
  const { fields, optionalFields = [] } = getEventKind(typeId);

  class Event implements ZAEvent {
    readonly typeId = typeId;
    readonly customParams: EventParams;

    constructor(options: ZAEventOptions<Id>) {
      for (const field of [...fields, ...optionalFields])
        Reflect.set(this, field, Reflect.get(options, field));
      // Happens at construction, so warnings about dropped or converted parameters come up here
      // and not when the event is logged.
      this.customParams = normalizeParams(options.customParams);
    }

    toPayload(): Payload {
      const given = fields.map((field) => [field, Reflect.get(this, field)]);
      // An absent optional field becomes null, which buildLoggedEvent filters out. A missing
      // required field stays undefined and keeps its key.
      const optional = optionalFields.map((field) => [field, Reflect.get(this, field) ?? null]);
      return { ...Object.fromEntries([...given, ...optional]), customParams: this.customParams };
    }
  }
  return Event as unknown as EventClass<Id>;
}

export const ZAScreenViewEvent = createEventClass('screen_view');
export const ZAContentScreenViewEvent = createEventClass('content_screen_view');
export const ZATapEvent = createEventClass('tap');
export const ZAContentTapEvent = createEventClass('content_tap');
export const ZAAffiliateLinkTapEvent = createEventClass('affiliate_link_tap');
export const ZAImpressionEvent = createEventClass('impression');
export const ZAContentImpressionEvent = createEventClass('content_impression');
export const ZAModuleImpressionEvent = createEventClass('module_impression');
export const ZAWebEvent = createEventClass('web');
export const ZAGenericEvent = createEventClass('generic');
