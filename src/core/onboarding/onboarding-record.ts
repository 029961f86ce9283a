import { config } from '@/core/config';
import { storedRecord, type VersionedStoragePayload } from '@/core/storage/versioned-payload';
import { isRecord } from '@packages/platform/is-record';

type PersistedOnboardingPayload = VersionedStoragePayload & {
  completed: true;
  /** Present only when set. */
  suppressLaunchLocationPrompt?: true;
};

export const isPersistedOnboardingPayload = (value: unknown): value is PersistedOnboardingPayload =>
  isRecord(value) && value.completed === true;

const record = storedRecord<PersistedOnboardingPayload>({
  key: config.onboardingStorageKey,
  version: config.onboardingStorageVersion,
  hasValidFields: isPersistedOnboardingPayload,
});

/** Null as long as onboarding has not been completed. */
export const readPersistedOnboarding = record.read;

export const writePersistedOnboarding = (suppressLaunchLocationPrompt: boolean): Promise<void> =>
  record.write({ completed: true, suppressLaunchLocationPrompt: suppressLaunchLocationPrompt || undefined });
