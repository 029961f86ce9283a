export { OnboardingContext, OnboardingProvider, useOnboarding } from './onboarding';
export type { Onboarding } from './onboarding';
export type { OnboardingCompletionSource } from './onboarding-rules';
