import { getCurrentLanguage } from '@/i18n/i18n';
import { logNotificationsFailure } from '../notifications-log';
import { enqueuePass } from './reconcile-pass';
import type { ReconcilerInputs } from './reconciler-inputs';

/** A language change requests no pass, so each pass reads the language when it starts. */
type RequestInputs = Omit<ReconcilerInputs, 'lang'>;

/** Returns a function that requests a pass. Requests before that pass starts share it, with the latest inputs. */
export function createPassRequester(): (inputs: RequestInputs) => void {
  let latest: RequestInputs;
  let isWaiting = false;

  function takeInputs(): ReconcilerInputs {
    isWaiting = false;
    return { ...latest, lang: getCurrentLanguage() };
  }

  return (inputs) => {
    latest = inputs;
    if (isWaiting) return;
    isWaiting = true;
    enqueuePass(takeInputs).catch((error: unknown) => logNotificationsFailure('reconcile_failed', error));
  };
}
