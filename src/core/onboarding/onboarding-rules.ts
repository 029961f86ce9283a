import { type CurrentLocationAccess, hasGoodCurrentLocationAccess } from '@/core/location';
import type { MigrationResult } from '@/core/migration';

/** The flow that completed onboarding: a new user's, or one of the two for users of the previous application. */
export type OnboardingCompletionSource = 'default' | 'existing-good-location' | 'existing-bad-location';

/**
 * Location access without an onboarding record means a returning user. Onboarding is skipped, unless this launch
 * imported data of the previous application: those users get their own welcome.
 */
export const canSkipOnboarding = (
  migration: MigrationResult | null,
  access: CurrentLocationAccess,
): boolean => migration?.migrated.length === 0 && hasGoodCurrentLocationAccess(access);

/** A new user who picked a place instead of granting location access is not prompted at every launch. */
export const suppressesLaunchLocationPrompt = (
  source: OnboardingCompletionSource,
  savedPlaceCount: number,
  access: CurrentLocationAccess,
): boolean => source === 'default' && savedPlaceCount > 0 && !hasGoodCurrentLocationAccess(access);
