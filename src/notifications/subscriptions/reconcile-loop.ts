import { getCurrentLanguage } from '@/i18n/i18n';
import { logNotificationsFailure } from '../notifications-log';
import { enqueueReconcileOnce } from './reconcile-pass';
import type { ReconcilerInputs } from './reconciler-inputs';

/** A language change requests no pass, so each pass reads the language when it starts. */
type LoopInputs = Omit<ReconcilerInputs, 'lang'>;

/** Returns a function that requests a pass. Requests during a pass coalesce into one more, with the latest inputs. */
export function createReconcileLoop(): (inputs: LoopInputs) => void {
  let pending: LoopInputs | null = null;
  let isRunning = false;

  async function run() {
    isRunning = true;
    while (pending) {
      const inputs = { ...pending, lang: getCurrentLanguage() };
      pending = null;
      await enqueueReconcileOnce(inputs).catch((error: unknown) =>
        logNotificationsFailure('reconcile_failed', error),
      );
    }
    isRunning = false;
  }

  return (inputs) => {
    pending = inputs;
    if (!isRunning) void run();
  };
}
