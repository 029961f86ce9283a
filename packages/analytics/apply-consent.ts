import { setConsent, setDefaultEventParameters, setUserId } from '@packages/platform/analytics';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import { type ConsentState, type ConsentIdentity, type ConsentSource, resolveConsent } from './consent';
import { reportDiagnostic } from './diagnostics';

const anonymous = { sid: null, bid: null };

/** Consent updates are serialised, so a read that hangs would block every later opt-out. */
const CONSENT_READ_LIMIT_MS = 10_000;

/** Fails closed: consent that cannot be read counts as refused. */
async function readConsent(source: ConsentSource) {
  try {
    const reads = Promise.all([source.getConsent(), source.getIdentity()]);
    const [consent, identity] = await withTimeLimit('Consent read', CONSENT_READ_LIMIT_MS, reads);
    return { consent, identity };
  } catch (error) {
    reportDiagnostic(
      'error',
      `Consent fetch failed; failing closed (all-denied + identifiers cleared): ${String(error)}`,
    );
    return { consent: null, identity: anonymous };
  }
}

export async function applyConsentToFirebase(
  consent: ConsentState | null,
  identity: ConsentIdentity,
): Promise<void> {
  const { firebaseConsent, setIdentifiers } = resolveConsent(consent);
  const { sid, bid } = setIdentifiers ? identity : anonymous;
  await setConsent({
    analytics_storage: firebaseConsent.analyticsStorage === 'granted',
    ad_storage: firebaseConsent.adStorage === 'granted',
    ad_user_data: firebaseConsent.adUserData === 'granted',
    ad_personalization: firebaseConsent.adPersonalization === 'granted',
  });
  await setUserId(sid);
  await setDefaultEventParameters({ zBID: bid });
}

export async function applyCurrentConsent(source: ConsentSource): Promise<void> {
  const { consent, identity } = await readConsent(source);
  if (!consent?.record) {
    reportDiagnostic(
      'warning',
      'No KivoPrivacy consent record available — applying all-denied (analytics gated off, identifiers cleared).',
    );
  }
  await applyConsentToFirebase(consent, identity);
}
