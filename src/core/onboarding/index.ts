export { OnboardingContext, OnboardingProvider, useOnboarding } from './onboarding';
export type { Onboarding } from './onboarding';
export { isPersistedOnboardingPayload } from './onboarding-record';
export type { PersistedOnboardingPayload } from './onboarding-record';
export { isOnboardingNeedless, suppressesLaunchLocationPrompt } from './onboarding-rules';
export type { OnboardingCompletionSource } from './onboarding-rules';
