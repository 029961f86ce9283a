/*
 * Keeps running totals of ad outcomes and mirrors each new total into the telemetry session as a
 * string. reportOutcome raises the counter of its outcome, then either adds the load time and
 * served form or logs a message with the details.
 */
import { addSessionProperty, logMessage } from '@/core/telemetry';

const sessionProperties = {
  loaded: 'ads_loaded',
  failed: 'ads_failed',
  silent: 'ads_silent',
  silentRecovered: 'ads_silent_recovered',
  loadMs: 'ads_load_ms_total',
  slowestMs: 'ads_load_ms_slowest',
  servedE2e: 'ads_served_e2e',
  servedFallback: 'ads_served_fallback',
};

type Counter = keyof typeof sessionProperties;
type AdOutcomeCounters = Record<Counter, number>;

/** Shared by all cards, for the life of the process. */
const counters: AdOutcomeCounters = {
  loaded: 0,
  failed: 0,
  silent: 0,
  silentRecovered: 0,
  loadMs: 0,
  slowestMs: 0,
  servedE2e: 0,
  servedFallback: 0,
};

function write(counter: Counter, value: number) {
  counters[counter] = value;
  addSessionProperty(sessionProperties[counter], String(value), false);
}

const add = (counter: Counter, amount = 1) => write(counter, counters[counter] + amount);

/**
 * The silent count is not lowered, and a late failure counts as a recovery just like a late load.
 */
export const countSilentRecovery = () => add('silentRecovered');

/** `requestedAt` is in epoch milliseconds, 0 when unknown. A timed load is only counted; the rest is also logged. */
export function reportOutcome(
  outcome: 'loaded' | 'failed' | 'silent',
  uniqueId: string,
  adUnit: string,
  requestedAt: number,
  extra: Record<string, string> = {},
) {
  // -1 marks an unknown start. A load with a negative time skips the timing totals and is logged
  // as a warning.
  const elapsedMs = requestedAt ? Date.now() - requestedAt : -1;
  add(outcome);
  if (outcome === 'loaded' && elapsedMs >= 0) {
    add('loadMs', elapsedMs);
    // Loads of 400, 900 and 600 ms leave loadMs at 1900 and slowestMs at 900.
    write('slowestMs', Math.max(counters.slowestMs, elapsedMs));
    if (extra.served === 'e2e') add('servedE2e');
    if (extra.served === 'fallback') add('servedFallback');
    return;
  }
  const attributes = { outcome, ms: String(elapsedMs), uniqueId, adUnit, ...extra };
  logMessage('pxsdk ad outcome', outcome === 'failed' ? 'error' : 'warning', attributes);
}
