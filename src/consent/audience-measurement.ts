import { config } from '@/core/config';
import { logHandledError } from '@/core/telemetry';
import {
  enableMeasurement,
  isMeasurementStarted,
  updateMeasurementConsent,
} from '@packages/platform/audience';
import { addConsentChangeListener, getConsent, getIdentity } from '@packages/platform/privacy';
import { runInTurn } from '@packages/platform/run-in-turn';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import { ZarvoComScoreConsent } from './audience-consent';

const DEFAULT_PUBLISHER_ID = config.audiencePublisherId;

/** Synchronisations run one at a time, so a read that hangs would block every later opt-out. */
const READ_LIMIT_MS = 10_000;

export class ZarvoComScore {
  readonly publisherId: string;
  readonly extraLabels: Record<string, string>;

  constructor(options: { publisherId?: string; extraLabels?: Record<string, string> } = {}) {
    this.publisherId = options.publisherId ?? DEFAULT_PUBLISHER_ID;
    this.extraLabels = options.extraLabels ?? {};
  }

  get isStarted() {
    return isMeasurementStarted();
  }

  enable(consent: boolean, bid?: string | null) {
    return enableMeasurement(this.publisherId, this.extraLabels, consent, bid ?? null);
  }

  updateConsent(consent: boolean, bid?: string | null) {
    return updateMeasurementConsent(consent, bid ?? null);
  }
}

/** Starts the measurement once a consent is known, and follows its changes until the returned function is called. */
export function startComScore(): () => void {
  const measurement = new ZarvoComScore();
  let bid: string | null | undefined;
  let isStopped = false;

  async function synchronize() {
    if (isStopped) return;
    const reads = Promise.all([getConsent(), bid ? undefined : getIdentity()]);
    const [state, identity] = await withTimeLimit('Consent read', READ_LIMIT_MS, reads);
    if (isStopped || !state) return;
    bid ||= identity?.bid;
    // Also started without consent: the value tells the service what it may do.
    const consent = ZarvoComScoreConsent.hasConsent(state.record, state.isGDPR);
    if (measurement.isStarted) await measurement.updateConsent(consent, bid);
    else await measurement.enable(consent, bid);
  }

  // Serialised, or a slow read of an earlier consent could overwrite its withdrawal.
  const synchronizeInTurn = runInTurn(() =>
    synchronize().catch((error: unknown) => logHandledError(error, { feature: 'comscore' })),
  );
  void synchronizeInTurn();
  const unsubscribe = addConsentChangeListener(() => void synchronizeInTurn());

  return () => {
    isStopped = true;
    unsubscribe();
  };
}
