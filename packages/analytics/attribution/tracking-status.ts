import { setDefaultEventParameters } from '@packages/platform/analytics';
import { getTrackingAuthorizationStatus } from '@packages/platform/attribution';
import { getOperatingSystem } from '@packages/platform/device-info';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import { emitZALog, reportDiagnostic } from '../diagnostics';

export const ATT_STATUS_KEY = 'zAppleTrackingTransparencyStatus';
const TAG = 'ZAATTListener';

type ATTListenerOptions = {
  statusProvider?: () => Promise<string>;
  setDefaultParam?: (status: string) => Promise<void>;
  /** Calls back at every return to the foreground, until the returned function is called. */
  onForeground?: (callback: () => void) => () => void;
};

const nativeATTStatusProvider = () => getTrackingAuthorizationStatus();
const setATTStatusDefaultParam = (status: string) => setDefaultEventParameters({ [ATT_STATUS_KEY]: status });
const debug = (message: string) => emitZALog({ level: 'debug', tag: TAG, message });

let unsubscribe: (() => void) | undefined;

/** On iOS, keeps the tracking authorisation in a default event parameter. It can change in the system's settings. */
export function startATTListener(options: ATTListenerOptions = {}): void {
  if (getOperatingSystem() !== 'ios') return;
  if (unsubscribe) {
    reportDiagnostic('warning', 'startATTListener() called more than once; ignoring.', TAG);
    return;
  }
  const {
    statusProvider = nativeATTStatusProvider,
    setDefaultParam = setATTStatusDefaultParam,
    onForeground = onReturnToForeground,
  } = options;
  let lastSetStatus: string | null = null;

  async function recordStatus() {
    try {
      const status = await statusProvider();
      if (status === lastSetStatus) {
        debug(`ATT status unchanged (${status}) — skipping redundant Firebase write`);
        return;
      }
      await setDefaultParam(status);
      lastSetStatus = status;
      debug(`ATT status recorded as Firebase default param: ${status}`);
    } catch (error) {
      reportDiagnostic(
        'error',
        `Failed to record ATT status; will retry on next foreground: ${String(error)}`,
        TAG,
      );
    }
  }

  unsubscribe = onForeground(() => void recordStatus());
  void recordStatus();
}

/** Stops the listener, which may then be started again. */
export function resetATTListener(): void {
  unsubscribe?.();
  unsubscribe = undefined;
}
