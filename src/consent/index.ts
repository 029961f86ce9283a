export { checkConsentTrap, isConsentPromptOpen, requestTrackingConsent } from './consent-prompts';
export { weatherConsentSource } from './consent-source';
export { useConsentTrapCheck } from './consent-trap-check';
export { useComScore } from './use-com-score';
