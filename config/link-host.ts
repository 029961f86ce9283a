import type { ExpoConfig } from 'expo/config';

type IntentFilters = NonNullable<ExpoConfig['android']>['intentFilters'];

const HOST_NAME = /^(?=.{1,253}$)(?:[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?\.)+[a-z](?:[a-z\d-]{0,61}[a-z\d])?$/i;

/** The host whose links open the application; empty for none. Lower case: Android matches hosts case-sensitively. */
export function readLinkHost(value = 'weather.zarvo.example'): string {
  if (value !== '' && !HOST_NAME.test(value)) {
    throw new Error(
      `ZARVO_LINK_HOST must be a host name without scheme, port or path, or empty; it is "${value}"`,
    );
  }
  return value.toLowerCase();
}

/** Expo derives the filter for the application's own scheme from `scheme`. */
export const toIntentFilters = (host: string): IntentFilters =>
  host
    ? [
        {
          action: 'VIEW',
          autoVerify: true,
          category: ['BROWSABLE', 'DEFAULT'],
          data: [{ scheme: 'https', host }],
        },
      ]
    : [];
