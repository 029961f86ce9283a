/** Package names and activity types of both mobile platforms. The first group that matches wins. */
const identifiersByGroup = [
  [
    'messages',
    [
      'com.apple.UIKit.activity.Message',
      'com.google.android.apps.messaging',
      'com.samsung.android.messaging',
      'com.android.mms',
    ],
  ],
  ['whatsapp', ['net.whatsapp', 'com.whatsapp']],
  ['messenger', ['com.facebook.Messenger', 'com.facebook.orca', 'com.facebook.mlite']],
  ['instagram', ['com.burbn.instagram', 'com.instagram.android']],
  [
    'mail',
    [
      'com.apple.UIKit.activity.Mail',
      'com.google.Gmail',
      'com.google.android.gm',
      'com.zarvo.Mail',
      'com.zarvo.android.mail',
      'com.microsoft.Office.Outlook',
    ],
  ],
  ['copy', ['com.apple.UIKit.activity.CopyToPasteboard']],
] as const;

export type ShareDestinationGroup = (typeof identifiersByGroup)[number][0] | 'other' | 'unknown';

export function normaliseShareDestination(
  destinationRaw: string | null,
  outcome: string,
): ShareDestinationGroup | null {
  if (outcome === 'copied') return 'copy';
  if (!destinationRaw) return null;
  // The dots make an identifier match itself and its extensions, but not a longer word.
  const destination = `${destinationRaw.toLowerCase()}.`;
  const matches = (identifier: string) => destination.startsWith(`${identifier.toLowerCase()}.`);
  return identifiersByGroup.find(([, identifiers]) => identifiers.some(matches))?.[0] ?? 'other';
}
