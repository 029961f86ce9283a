import type { UnitSystem } from '@/core/units';
import { geohash as validateGeohash } from '@packages/notifications';
import {
  type DailyTime,
  isValidDailyTime,
  type LocationKey,
  type NotificationPreferences,
} from '../notification-preferences-record';
import type { NotificationPermissionStatus } from '../permission-status';
import type { ResolvedLocations } from './notification-locations';

/** The identity leaves the key out, so two keys for the same place share one subscription. */
export type DesiredSubscription = { key: LocationKey; identity: string };

export type DesiredDailySubscription = DesiredSubscription & {
  woeid: number;
  lang: string;
  unit: UnitSystem;
  localHour: number;
  localMinute: number;
  timezone: string;
};

const TOPIC_SEVERITIES = { extreme: 'red', severe: 'orange', moderate: 'yellow' } as const;

export type DesiredSevereSubscription = DesiredSubscription & {
  geohash: string;
  lang: string;
  severity: (typeof TOPIC_SEVERITIES)[keyof typeof TOPIC_SEVERITIES];
};

export const unique = <Item>(items: Item[]): Item[] => [...new Set(items)];

export function isValidGeohash(value: unknown): value is string {
  try {
    validateGeohash(value);
    return true;
  } catch {
    return false;
  }
}

export const geohashOfSevereIdentity = (identity: string) => identity.split('|')[0];

const parseDailyTime = (time: DailyTime) =>
  isValidDailyTime(time) ? { localHour: Number(time.slice(0, 2)), localMinute: Number(time.slice(3)) } : null;

export function computeDesiredDailySubscriptions(
  daily: NotificationPreferences['daily'],
  resolved: ResolvedLocations,
  permissionStatus: NotificationPermissionStatus,
  lang: string,
  unit: UnitSystem,
  timezone: string,
): DesiredDailySubscription[] {
  const localTime = parseDailyTime(daily.time);
  if (!daily.enabled || permissionStatus !== 'granted' || !localTime) return [];

  return unique(daily.locations).flatMap((key) => {
    const woeid = resolved.get(key)?.woeid;
    if (woeid === undefined) return [];
    const identity = [woeid, lang, unit, daily.time.replace(':', ''), timezone].join('|');
    return { key, identity, woeid, lang, unit, ...localTime, timezone };
  });
}

export function computeDesiredSevereSubscriptions(
  severe: NotificationPreferences['severe'],
  resolved: ResolvedLocations,
  permissionStatus: NotificationPermissionStatus,
  lang: string,
): DesiredSevereSubscription[] {
  if (!severe.enabled || permissionStatus !== 'granted') return [];
  const severities = unique(severe.severities).map((tier) => TOPIC_SEVERITIES[tier]);

  return unique(severe.locations).flatMap((key) => {
    const geohash = resolved.get(key)?.geohash;
    if (!isValidGeohash(geohash)) return [];
    return severities.map((severity) => {
      const identity = [geohash, lang, severity].join('|');
      return { key, identity, geohash, lang, severity };
    });
  });
}
