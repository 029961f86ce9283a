/*
 * Flattens an event's payload into a Firebase name and parameters, with field names translated
 * through parameterOfField.
 */
import type { ParamValue } from './custom-params';
import { type EventField, getEventKind, parameterOfField } from './event-kinds';
import type { ZAEvent } from './events';

/** An event as Firebase Analytics receives it. A missing required field leaves its parameter undefined. */
export type LoggedEvent = { eventName: string; params: Record<string, ParamValue | undefined> };

export function buildLoggedEvent(event: ZAEvent): LoggedEvent {
  const kind = getEventKind(event.typeId);
  if (!kind) throw new Error(`There is no event type '${event.typeId}'.`);

  const { customParams, eventName, ...fields } = event.toPayload();
  const standardParams = Object.entries(fields)
    .filter(([, value]) => value !== null)
    .map(([field, value]) => [parameterOfField[field as EventField], value]);
  // Later spreads win: fixed parameters over fields, fields over custom ones. A content screen
  // view with a custom zPageType of 'home' is thus logged with 'content'.
  return {
    eventName: kind.loggedAs ?? (eventName as string),
    params: { ...customParams, ...Object.fromEntries(standardParams), ...kind.fixedParams },
  };
}
