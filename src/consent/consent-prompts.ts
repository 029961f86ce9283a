import { checkConsentTrap as runConsentTrap } from '@packages/platform/privacy';

let openPrompts = 0;

async function trackOpenPrompt(prompt: () => Promise<void>) {
  openPrompts += 1;
  try {
    await prompt();
  } finally {
    openPrompts -= 1;
  }
}

/** May show the privacy module's consent screen, and settles once that has closed. */
export const checkConsentTrap = (): Promise<void> => trackOpenPrompt(runConsentTrap);

/** Only iOS asks for permission to track, so on Android this resolves at once. */
export const requestTrackingPermission = (): Promise<void> => Promise.resolve();

export const requestTrackingConsent = (): Promise<void> => trackOpenPrompt(requestTrackingPermission);

/** Lets other features avoid opening a screen over a consent prompt. */
export const isConsentPromptOpen = (): boolean => openPrompts > 0;
