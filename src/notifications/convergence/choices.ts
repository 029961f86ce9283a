import type { UnitSystem } from '@/core/units';
import type { LocationKey, NotificationPreferences } from '../notification-preferences-record';

/** 1 and 2 share a geohash, so their severe topics coincide. */
export const PLACES = [
  { woeid: 1, geohash: 'gcpvj', latitude: 51.5, longitude: -0.1 },
  { woeid: 2, geohash: 'gcpvj', latitude: 51.6, longitude: -0.1 },
  { woeid: 3, geohash: 'u09tv', latitude: 48.9, longitude: 2.4 },
  { woeid: 4, geohash: 'xn76u', latitude: 35.7, longitude: 139.8 },
];
export type Place = (typeof PLACES)[number];

export const UNITS_OF_LANGUAGE = { 'en-US': 'IMPERIAL', 'en-GB': 'UK_HYBRID' } as const;

/** The first two are one zone: their identities differ, their topics do not. */
export const TOPIC_ZONES = { 'Etc/UTC': 'UTC', UTC: 'UTC', 'Europe/Paris': 'Europe_Paris' };

/** The test's model of the user's settings, in the application and on the device. The application never sees it. */
export type Choices = NotificationPreferences & {
  saved: number[];
  unit: UnitSystem | null;
  language: keyof typeof UNITS_OF_LANGUAGE;
  zone: keyof typeof TOPIC_ZONES;
  position: Place;
  permission: PermissionState;
  flags: { severeNotificationSettings: boolean; backgroundCurrentLocationReconcile: boolean };
};

export const effectiveUnit = ({ unit, language }: Choices) => unit ?? UNITS_OF_LANGUAGE[language];

/** Deliberately shares no code with the reconciler. */
export function expectedTopics(choices: Choices): string[] {
  const { daily, severe, language, zone, position, permission, flags } = choices;
  if (permission !== 'granted') return [];
  const placeOf = (key: LocationKey) => PLACES.find(({ woeid }) => woeid === key) ?? position;
  const ending = `${effectiveUnit(choices).toLowerCase()}-${daily.time.replace(':', '')}-${TOPIC_ZONES[zone]}`;
  const colors = { extreme: 'red', severe: 'orange', moderate: 'yellow' };

  const topics = new Set<string>();
  if (daily.enabled)
    for (const key of daily.locations) topics.add(`daily-${placeOf(key).woeid}-${language}-${ending}`);
  if (severe.enabled && flags.severeNotificationSettings)
    for (const key of severe.locations)
      for (const tier of severe.severities)
        topics.add(`severe-${placeOf(key).geohash}-${language}-${colors[tier]}`);
  return [...topics].sort();
}

export const initialChoices = (): Choices => ({
  daily: { enabled: false, time: '08:00', locations: [] },
  severe: { enabled: false, severities: ['extreme', 'severe'], locations: [] },
  saved: [],
  unit: null,
  language: 'en-US',
  zone: 'UTC',
  position: PLACES[0]!,
  permission: 'granted',
  flags: { severeNotificationSettings: true, backgroundCurrentLocationReconcile: true },
});
