import { checkConsentTrap as runConsentTrap } from '@platform/privacy';

let openPrompts = 0;

async function whileCounted(prompt: () => Promise<void>) {
  openPrompts += 1;
  try {
    await prompt();
  } finally {
    openPrompts -= 1;
  }
}

/** May ask the user for consent, and settles when that is over. */
export const checkConsentTrap = (): Promise<void> => whileCounted(runConsentTrap);

/** Only iOS asks for permission to track, so on Android this resolves at once. */
export const requestTrackingPermission = (): Promise<void> => Promise.resolve();

export const requestTrackingConsent = (): Promise<void> => whileCounted(requestTrackingPermission);

/** Whatever else wants the user's attention keeps out of the way meanwhile. */
export const isConsentPromptOpen = (): boolean => openPrompts > 0;
