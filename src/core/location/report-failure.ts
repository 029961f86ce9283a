import { logHandledError } from '@/core/telemetry';

type Stage =
  | 'permission_check'
  | 'get_current_position'
  | 'permission_request'
  | 'open_settings'
  | 'notification_background_location_request'
  | 'notification_current_location_request';

/** Only `Error` objects are reported: other rejection values carry no stack or message. */
export function reportLocationFailure(error: unknown, stage: Stage) {
  if (error instanceof Error) logHandledError(error, { feature: 'location', stage });
}
