/*
 * Keeps cooldowns in storage as millisecond timestamps, so they outlast the process; storage
 * failures are logged and not passed on.
 */
import { logMessage } from '@/core/telemetry';
import { getItem, removeItem, setItem } from '@packages/platform/key-value-store';

const logFailure = (operation: 'read' | 'write' | 'clear', key: string) => (error: unknown) =>
  logMessage(`persisted cooldown ${operation} failed`, 'warning', { key, error: String(error) });

/** A timestamp in the future does not count: the clock has been set back. */
export async function isWithinCooldown(key: string, windowMs: number): Promise<boolean> {
  const stored = await getItem(key).catch(logFailure('read', key));
  // NaN fails both comparisons below, so a missing, unreadable or non-numeric timestamp means no
  // cooldown. An elapsed time equal to the window is already outside it.
  const elapsedMs = stored ? Date.now() - Number(stored) : NaN;
  return elapsedMs >= 0 && elapsedMs < windowMs;
}

export const recordCooldownTimestamp = (key: string): Promise<void> =>
  setItem(key, String(Date.now())).catch(logFailure('write', key));

export const clearCooldownTimestamp = (key: string): Promise<void> =>
  removeItem(key).catch(logFailure('clear', key));
