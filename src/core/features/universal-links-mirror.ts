/*
 * Stores one flag so that it can be read without React; storage errors are reported instead of
 * passed to the caller.
 */
import { config } from '@/core/config';
import { logHandledError } from '@/core/telemetry';
import { getItem, setItem } from '@packages/platform/key-value-store';

/** Links are routed before `FeatureProvider` mounts, so their flag is mirrored to storage as "1" or "0". */
export async function persistUniversalLinksFeatureFlag(isEnabled: boolean): Promise<void> {
  try {
    await setItem(config.universalLinksFlagStorageKey, isEnabled ? '1' : '0');
  } catch (error) {
    logHandledError(error, { feature: 'universal-links', stage: 'flag-persist' });
  }
}

export async function isUniversalLinksFeatureEnabled(): Promise<boolean> {
  try {
    // Only "1" means on, so a missing value reads as off, as does a failed read.
    return (await getItem(config.universalLinksFlagStorageKey)) === '1';
  } catch (error) {
    logHandledError(error, { feature: 'universal-links', stage: 'flag-read' });
    return false;
  }
}
