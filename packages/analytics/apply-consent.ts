import { setConsent, setDefaultEventParameters, setUserId } from '@platform/analytics';
import { type ConsentSource, resolveConsent } from './consent';
import { reportDiagnostic } from './diagnostics';

const nobody = { sid: null, bid: null };

/** What can't be read counts as refused. */
async function readConsent(source: ConsentSource) {
  try {
    const [answer, identity] = await Promise.all([source.getConsent(), source.getIdentity()]);
    return { answer, identity };
  } catch (error) {
    reportDiagnostic(
      'error',
      `Consent fetch failed; failing closed (all-denied + identifiers cleared): ${String(error)}`,
    );
    return { answer: null, identity: nobody };
  }
}

/** Has the analytics service keep what the user allows at this moment, and nothing else. */
export async function applyCurrentConsent(source: ConsentSource): Promise<void> {
  const { answer, identity } = await readConsent(source);
  if (!answer?.record) {
    reportDiagnostic(
      'warning',
      'No KivoPrivacy consent record available — applying all-denied (analytics gated off, identifiers cleared).',
    );
  }
  const { types, allowsIdentifiers } = resolveConsent(answer);
  const { sid, bid } = allowsIdentifiers ? identity : nobody;
  await setConsent(types);
  await setUserId(sid);
  await setDefaultEventParameters({ zBID: bid });
}
