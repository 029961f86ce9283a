import { runInTurn } from '@packages/platform/run-in-turn';
import { applyCurrentConsent } from './apply-consent';
import type { ConsentSource } from './consent';
import { reportDiagnostic } from './diagnostics';
import type { ZAEvent } from './events';
import { buildLoggedEvent, type LoggedEvent } from './logged-event';
import { nativeConsentSource } from './native-consent-source';

/** Delivers events to Firebase Analytics. It is not awaited, so it must handle its own rejections. */
export type ZAnalyticsLogger = { logEvent: (event: LoggedEvent) => unknown };

type InitializeOptions = {
  consentSource?: ConsentSource;
  /** For an application that sets Firebase's consent mode itself. */
  skipPrivacyManager?: boolean;
};

let initialization: Promise<void> | undefined;
let currentLogger: ZAnalyticsLogger | undefined;

/** Subscribes before the initial write settles, so an opt-out is applied even if that write fails. */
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
  /** Resolves once the initial consent has been applied. Later calls return the same promise. */
  initialize({
    consentSource = nativeConsentSource,
    skipPrivacyManager,
  }: InitializeOptions = {}): Promise<void> {
    initialization ??= skipPrivacyManager ? leaveConsentToApplication() : followConsent(consentSource);
    return initialization;
  },

  /** The returned function removes the logger, unless another one has replaced it. */
  setLogger(logger: ZAnalyticsLogger): () => void {
    currentLogger = logger;
    return () => {
      if (currentLogger === logger) currentLogger = undefined;
    };
  },

  /** Does not check consent: Firebase's consent mode decides what is kept. */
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
