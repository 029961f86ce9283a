import type { ExpoConfig } from 'expo/config';

type IntentFilters = NonNullable<ExpoConfig['android']>['intentFilters'];

/** Sends the host's links to the application. Expo derives the filter for its own scheme from `scheme`. */
export const toIntentFilters = (linkHost: string): IntentFilters =>
  linkHost
    ? [
        {
          action: 'VIEW',
          autoVerify: true,
          category: ['BROWSABLE', 'DEFAULT'],
          // Android compares hosts case-sensitively, and looks links up in lower case.
          data: [{ scheme: 'https', host: linkHost.toLowerCase() }],
        },
      ]
    : [];
