import { findNativeModule } from './native-module';

export type Consent = {
  /** The consent fields, with values such as "optedIn". */
  record?: Record<string, unknown> | null;
  isGDPR: boolean;
  guid?: string | null;
};

/** The user's and the browser's identifier. */
export type Identity = { sid: string | null; bid: string | null };

export type PrivacyModule = {
  showPrivacyLinks: () => Promise<void>;
  showPrivacyDebug: () => Promise<void>;
  checkConsentTrap: () => Promise<void>;
  isAnalyticsAllowed: () => Promise<boolean>;
  getConsent: () => Promise<Consent | null>;
  getIdentity: () => Promise<Identity>;
  addListener: (event: 'onConsentChange', listener: () => void) => { remove: () => void };
};

/** The privacy package's read-only module, which the analytics library uses by default. */
export type ConsentModule = Pick<PrivacyModule, 'getConsent' | 'getIdentity' | 'addListener'>;

const privacy = findNativeModule('Privacy');

/** Rejects in a build without the module: the user asked for a screen, and none appears. */
export async function showPrivacyLinks(): Promise<void> {
  if (!privacy?.showPrivacyLinks) throw new Error('The native module "Privacy" is not available');
  await privacy.showPrivacyLinks();
}

export const showPrivacyDebug = async (): Promise<void> => privacy?.showPrivacyDebug?.();

/** May put a consent screen in front of the user, and settles when that has closed. */
export const checkConsentTrap = async (): Promise<void> => privacy?.checkConsentTrap?.();

export const isAnalyticsAllowed = async (): Promise<boolean> =>
  (await privacy?.isAnalyticsAllowed?.()) ?? false;

/** Null when no consent is known. */
export const getConsent = async (): Promise<Consent | null> => (await privacy?.getConsent?.()) ?? null;

export const getIdentity = async (): Promise<Identity> =>
  (await privacy?.getIdentity?.()) ?? { sid: null, bid: null };

export function addConsentChangeListener(listener: () => void): () => void {
  const subscription = privacy?.addListener?.('onConsentChange', () => listener());
  return () => subscription?.remove();
}
