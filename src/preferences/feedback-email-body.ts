/**
 * Builds the plain text of a feedback mail from an introduction and details that the caller has
 * collected. Each trace becomes one phrase with its time, age and outcome, and the phrases are set
 * among the other details in a fixed order. Missing optional details are named as such, so most
 * lines are there in every mail.
 */
export type FeedbackTrace = {
  traceId: string;
  /** ISO 8601, UTC */
  at: string;
  ageSeconds?: number | null;
  ok: boolean;
};

/** Places are named by identifier only: the mail never contains coordinates. */
export type FeedbackEmailDetails = {
  osName?: string | null;
  osVersion?: string | null;
  deviceModel?: string | null;
  locationPermission: string;
  locationAccuracy: string;
  systemLocation: 'on' | 'off' | 'unknown';
  /** Absent for the current location. */
  activeLocationId?: number | null;
  savedLocationIds: number[];
  locationTraces: (FeedbackTrace & { woeid: number })[];
  currentLocationTrace?: FeedbackTrace | null;
  appVersion: string;
  embraceDeviceId?: string | null;
  embraceSessionId?: string | null;
};

/**
 * Three empty entries put three line breaks above the introduction, where the user can write.
 */
const ROOM_FOR_MESSAGE = ['', '', ''];

/**
 * Checks the type instead of truthiness, so that 0 still gives `, age 0s`, while null and
 * undefined leave the age out.
 */
function describeTrace({ traceId, at, ageSeconds, ok }: FeedbackTrace): string {
  const age = typeof ageSeconds === 'number' ? `, age ${ageSeconds}s` : '';
  return `${traceId} (${at}${age}, ${ok ? 'ok' : 'FAILED'})`;
}

export function buildFeedbackEmailBody(intro: string, details: FeedbackEmailDetails): string {
  const { activeLocationId, currentLocationTrace } = details;
  // A null or absent active ID equals no `woeid`, so no line is marked while the current location
  // is active.
  const traceLines = details.locationTraces.map(
    (trace) =>
      `  ${trace.woeid}${trace.woeid === activeLocationId ? ' (active)' : ''} -> ${describeTrace(trace)}`,
  );
  // `filter(Boolean)` drops an empty name or version before joining, so no stray space remains; if
  // both are missing, the empty result becomes `unknown`. The trace heading is spread in together
  // with its lines or not at all. Lines end in CRLF, the line break of mail.
  return [
    ...ROOM_FOR_MESSAGE,
    intro,
    '',
    '---',
    `OS: ${[details.osName, details.osVersion].filter(Boolean).join(' ') || 'unknown'}`,
    `Device: ${details.deviceModel ?? 'unknown'}`,
    `Location permission: ${details.locationPermission}`,
    `Location accuracy: ${details.locationAccuracy}`,
    `System location: ${details.systemLocation}`,
    `Active location ID: ${activeLocationId ?? 'current location'}`,
    `Current location trace-id: ${currentLocationTrace ? describeTrace(currentLocationTrace) : 'none'}`,
    `Saved location IDs: ${details.savedLocationIds.join(', ') || 'none'}`,
    ...(traceLines.length > 0 ? ['Location trace-ids:', ...traceLines] : []),
    `App version: ${details.appVersion}`,
    `Embrace device ID: ${details.embraceDeviceId ?? 'unknown'}`,
    `Embrace session ID: ${details.embraceSessionId ?? 'unknown'}`,
    '',
  ].join('\r\n');
}
