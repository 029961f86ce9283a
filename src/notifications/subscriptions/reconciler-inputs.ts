import type { ApolloClient } from '@apollo/client';
import type { Coordinates } from '@/core/location';
import type { UnitSystem } from '@/core/units';
import type { NotificationPreferences } from '../notification-preferences-record';
import type { NotificationPermissionStatus } from '../permission-status';

/** What decides whether a notification type is on. */
export type NotificationChoices = NotificationPreferences & {
  severeFeatureEnabled: boolean;
  permissionStatus: NotificationPermissionStatus;
};

/** The snapshot that one pass works from. */
export type ReconcilerInputs = NotificationChoices & {
  client: ApolloClient;
  /** Until the remote configuration has settled, `severeFeatureEnabled` may be only the build default. */
  severeFlagResolved: boolean;
  prefsHydrated: boolean;
  locationsHydrated: boolean;
  unitsHydrated: boolean;
  currentCoords: Coordinates | null;
  lang: string;
  unit: UnitSystem;
  deviceTimeZone: string;
};

export const isDailyActive = ({ permissionStatus, daily }: NotificationChoices): boolean =>
  permissionStatus === 'granted' && daily.enabled;

export const isSevereActive = ({
  permissionStatus,
  severeFeatureEnabled,
  severe,
}: NotificationChoices): boolean =>
  permissionStatus === 'granted' && severeFeatureEnabled && severe.enabled && severe.severities.length > 0;
