/*
 * Connects the analytics library to the phone's native analytics and to telemetry.
 * `installPropertySection` writes a default parameter and stores a failure, which
 * `initializeZAnalytics` reports later, before it starts its own stages. From then on the
 * library's events go out through `sendEvent`, and its log entries become handled errors or
 * breadcrumbs. Failures end in a report, not in an exception for the caller.
 */
import { addBreadcrumb, logHandledError } from '@/core/telemetry';
import {
  type ConsentSource,
  type LoggedEvent,
  startATTListener,
  ZALog,
  type ZALogEntry,
  ZAnalytics,
  type ZAnalyticsLogger,
} from '@packages/analytics';
import { logEvent, setDefaultEventParameters } from '@packages/platform/analytics';
import { nextTurn } from './next-turn';

/** Firebase Analytics rejects longer names. */
const MAX_EVENT_NAME_LENGTH = 40;

/**
 * The error is wrapped so that even a rejection with undefined counts as a failure.
 */
let propertySectionFailure: { error: unknown } | undefined;

const reportFailure = (error: unknown, stage: string) =>
  logHandledError(error, { feature: 'zanalytics', stage });

async function writePropertySection() {
  try {
    await nextTurn();
    await setDefaultEventParameters({ zPropertySection: 'zarvo_weather' });
  } catch (error) {
    propertySectionFailure = { error };
  }
}

/** Telemetry may not be initialised yet, so a failure is kept for `initializeZAnalytics` to report. */
export const installPropertySection = () => void writePropertySection();

function forwardZALogEntry({ level, tag, message, error }: ZALogEntry) {
  // An entry at error level may carry no error object, and its message is then reported instead.
  if (level === 'error') logHandledError(error ?? message, { feature: 'zanalytics', tag });
  else addBreadcrumb(`[${tag}] ${message}`);
}

async function sendEvent({ eventName, params }: LoggedEvent) {
  // Names that share their first 40 characters are logged as the same event.
  const name = eventName.slice(0, MAX_EVENT_NAME_LENGTH);
  try {
    await logEvent(name, params);
  } catch (error) {
    logHandledError(error, { feature: 'zanalytics', stage: 'log_event', eventName: name });
  }
}

export const createZAnalyticsFirebaseLogger = (): ZAnalyticsLogger => ({ logEvent: sendEvent });

async function runStage(stage: string, run: () => unknown) {
  try {
    // Awaiting inside the `try` catches a synchronous throw as well as a rejected promise.
    await run();
  } catch (error) {
    reportFailure(error, stage);
  }
}

/** Sets the logger and starts applying consent. A stage that fails is reported and does not stop the others. */
export function initializeZAnalytics(consentSource: ConsentSource) {
  if (propertySectionFailure) reportFailure(propertySectionFailure.error, 'default_params');
  // Cleared so that a second call does not report the same failure again.
  propertySectionFailure = undefined;

  // The stages are not awaited, but each `run` is called at once, so they start in this order. The
  // log handler is therefore added before the logger is set and the library initialised.
  void runStage('zalog', () => {
    ZALog.setMinLevel('warning');
    ZALog.addHandler(forwardZALogEntry);
  });
  void runStage('setup', () => ZAnalytics.setLogger(createZAnalyticsFirebaseLogger()));
  void runStage('initialize', () => ZAnalytics.initialize({ consentSource }));
  void runStage('att_listener', () => startATTListener());
}
