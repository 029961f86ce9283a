import { config } from '@/core/config';
import {
  getVersionedStoragePayload,
  setVersionedStoragePayload,
  type VersionedStoragePayload,
} from '@/core/storage/versioned-payload';

type PersistedOnboardingPayload = VersionedStoragePayload & {
  completed: true;
  /** Present only when set. */
  suppressLaunchLocationPrompt?: true;
};

export const isPersistedOnboardingPayload = (value: unknown): value is PersistedOnboardingPayload =>
  typeof value === 'object' && value !== null && 'completed' in value && value.completed === true;

/** Null as long as onboarding has not been completed. */
export const readPersistedOnboarding = (): Promise<PersistedOnboardingPayload | null> =>
  getVersionedStoragePayload({
    key: config.onboardingStorageKey,
    expectedVersion: config.onboardingStorageVersion,
    isPayload: isPersistedOnboardingPayload,
  });

export function writePersistedOnboarding(suppressLaunchLocationPrompt: boolean): Promise<void> {
  const payload: PersistedOnboardingPayload = {
    version: config.onboardingStorageVersion,
    completed: true,
    ...(suppressLaunchLocationPrompt && { suppressLaunchLocationPrompt }),
  };
  return setVersionedStoragePayload(config.onboardingStorageKey, payload);
}
