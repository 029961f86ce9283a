import {
  getAppleSearchAdsToken,
  hasLoggedAsaToken,
  markAsaTokenLogged,
} from '@packages/platform/attribution';
import { getOperatingSystem } from '@packages/platform/device-info';
import { reportDiagnostic } from '../diagnostics';
import type { LoggedEvent } from '../logged-event';
import type { ZAnalyticsLogger } from '../z-analytics';

export const ASA_EVENT_NAME = 'apple_search_ads';
const ASA_TOKEN_KEY_PREFIX = 'zAppleSearchAdsToken';
/** The longest parameter value that Firebase Analytics keeps. */
const ASA_MAX_PARAM_LENGTH = 500;
const TAG = 'ZAAttribution';

type AsaOptions = {
  /** Remembers whether this installation has logged its token. */
  storage?: { hasLogged: () => Promise<boolean>; markLogged: () => Promise<void> };
  tokenProvider?: () => Promise<string>;
  retryPolicy?: { maxAttempts: number; retryDelayMs: number };
  sleep?: (ms: number) => Promise<void>;
};

const nativeAsaStorage = { hasLogged: () => hasLoggedAsaToken(), markLogged: () => markAsaTokenLogged() };
const nativeAsaTokenProvider = () => getAppleSearchAdsToken();
const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

export function asaTokenParameters(token: string): Record<string, string> {
  const pieces = Array.from({ length: Math.ceil(token.length / ASA_MAX_PARAM_LENGTH) }, (_, index) => [
    `${ASA_TOKEN_KEY_PREFIX}${index + 1}`,
    token.slice(index * ASA_MAX_PARAM_LENGTH, (index + 1) * ASA_MAX_PARAM_LENGTH),
  ]);
  return Object.fromEntries(pieces);
}

export const buildAsaLoggedEvent = (token: string): LoggedEvent => ({
  eventName: ASA_EVENT_NAME,
  params: asaTokenParameters(token),
});

async function logTokenOnce(logger: ZAnalyticsLogger, options: Required<AsaOptions>) {
  const { storage, tokenProvider, retryPolicy, sleep } = options;
  const { maxAttempts, retryDelayMs } = retryPolicy;
  if (await storage.hasLogged()) return;

  let failure = '';
  for (let attempt = 1; attempt <= maxAttempts; attempt += 1) {
    try {
      await logger.logEvent(buildAsaLoggedEvent(await tokenProvider()));
      await storage.markLogged();
      return;
    } catch (error) {
      failure = String(error);
      const message = `ASA attribution token fetch failed on attempt ${attempt} of ${maxAttempts}: ${failure}`;
      reportDiagnostic('warning', message, TAG);
    }
    if (attempt < maxAttempts) await sleep(retryDelayMs);
  }
  reportDiagnostic(
    'error',
    `Failed to fetch ASA attribution token after ${maxAttempts} attempts: ${failure}`,
    TAG,
  );
}

let runInFlight: Promise<void> | undefined;

/** Logs the attribution token once for each installation. Never rejects; calls during a run share it. */
export function runAsaAttribution(
  logger: ZAnalyticsLogger,
  {
    storage = nativeAsaStorage,
    tokenProvider = nativeAsaTokenProvider,
    retryPolicy = { maxAttempts: 3, retryDelayMs: 5000 },
    sleep = wait,
  }: AsaOptions = {},
): Promise<void> {
  if (retryPolicy.maxAttempts <= 0) return Promise.resolve();
  runInFlight ??= logTokenOnce(logger, { storage, tokenProvider, retryPolicy, sleep })
    .catch((error) =>
      reportDiagnostic('error', `ASA attribution aborted before logging: ${String(error)}`, TAG),
    )
    .finally(() => (runInFlight = undefined));
  return runInFlight;
}

export function logAppleSearchAdsEvent(logger: ZAnalyticsLogger, options?: AsaOptions): void {
  if (getOperatingSystem() === 'ios') void runAsaAttribution(logger, options);
}
