import { type CurrentLocationAccess, hasGoodCurrentLocationAccess } from '@/core/location';
import type { MigrationResult } from '@/core/migration';

/** How onboarding ended: for a new user, or on one of the two ways to welcome a user of the previous application. */
export type OnboardingCompletionSource = 'default' | 'existing-good-location' | 'existing-bad-location';

/**
 * Who allows the location without having been through onboarding has been here before: a user of the previous
 * application is welcomed on the launch that takes over the data, and nobody else.
 */
export const isOnboardingNeedless = (
  migration: MigrationResult | null,
  access: CurrentLocationAccess,
): boolean => migration?.migrated.length === 0 && hasGoodCurrentLocationAccess(access);

/** A new user who picked a place instead of sharing the location is not asked for it again at every launch. */
export const suppressesLaunchLocationPrompt = (
  source: OnboardingCompletionSource,
  savedPlaceCount: number,
  access: CurrentLocationAccess,
): boolean => source === 'default' && savedPlaceCount > 0 && !hasGoodCurrentLocationAccess(access);
