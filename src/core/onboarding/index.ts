export { OnboardingContext, OnboardingProvider, useOnboarding } from './onboarding';
export type { Onboarding } from './onboarding';
export { isPersistedOnboardingPayload } from './onboarding-record';
export type { OnboardingCompletionSource } from './onboarding-rules';
