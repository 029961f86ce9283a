import { runInTurn } from '@platform/run-in-turn';
import { applyCurrentConsent } from './apply-consent';
import type { ConsentSource } from './consent';
import { reportDiagnostic } from './diagnostics';
import type { ZAEvent } from './events';
import { buildLoggedEvent, type LoggedEvent } from './logged-event';
import { nativeConsentSource } from './native-consent-source';

/** Delivers events to the analytics service. It may take its time, and handles its own later failures. */
export type ZAnalyticsLogger = { logEvent: (event: LoggedEvent) => unknown };

type InitializeOptions = {
  consentSource?: ConsentSource;
  /** For an application that tells the analytics service about the user's consent itself. */
  skipPrivacyManager?: boolean;
};

let initialization: Promise<void> | undefined;
let currentLogger: ZAnalyticsLogger | undefined;

/** Changes are followed from the first reading on, also when it could not be applied: an opt-out must always count. */
async function followConsent(source: ConsentSource) {
  const applyConsent = runInTurn(() => applyCurrentConsent(source));
  const firstApplied = applyConsent();
  source.subscribe(() => {
    applyConsent().catch((error) =>
      reportDiagnostic('error', `Re-applying consent on change failed: ${String(error)}`),
    );
  });
  await firstApplied;
}

async function leaveConsentToApplication() {
  if (__DEV__) return;
  reportDiagnostic(
    'warning',
    'skipPrivacyManager:true in a release build disables consent gating — ensure your app applies Firebase consent another way.',
  );
}

export const ZAnalytics = {
  /** Only the first call counts. Settles when the user's consent has been applied; rejected when that failed. */
  initialize({
    consentSource = nativeConsentSource,
    skipPrivacyManager,
  }: InitializeOptions = {}): Promise<void> {
    initialization ??= skipPrivacyManager ? leaveConsentToApplication() : followConsent(consentSource);
    return initialization;
  },

  /** The returned function takes the logger away again, unless another one has replaced it. */
  setLogger(logger: ZAnalyticsLogger): () => void {
    currentLogger = logger;
    return () => {
      if (currentLogger === logger) currentLogger = undefined;
    };
  },

  /** Events are delivered whatever the consent: the analytics service itself decides what it keeps. */
  logEvent(event: ZAEvent): void {
    if (!currentLogger) {
      reportDiagnostic('warning', 'logEvent() called before setLogger(); event dropped.');
      return;
    }
    const loggedEvent = buildLoggedEvent(event);
    if (typeof loggedEvent.eventName !== 'string' || !loggedEvent.eventName.trim()) {
      reportDiagnostic(
        'warning',
        `logEvent() dropped an event with an empty name (typeId '${event.typeId}').`,
      );
      return;
    }
    try {
      currentLogger.logEvent(loggedEvent);
    } catch (error) {
      reportDiagnostic('error', `logEvent delivery failed: ${String(error)}`);
    }
  },
};
