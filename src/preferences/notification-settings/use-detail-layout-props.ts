/*
 * Gathers what the detail layout needs for one notification type: translated texts, the stored
 * state and the handlers that change it. The type picks the translation keys, the preferences and
 * the module name, so a caller passes nothing else.
 */
import { logNotificationEnabledTap } from '@/analytics';
import { hasGoodCurrentLocationAccess, useLocation } from '@/core/location';
import { useTranslation } from '@/i18n';
import {
  CURRENT_LOCATION_KEY,
  type LocationKey,
  type NotificationType,
  useNotificationPreferences,
} from '@/notifications';
import { moduleNames } from './module-names';

/** The props of `NotificationDetailLayout` that both types derive in the same way. */
export function useDetailLayoutProps(type: NotificationType) {
  const { t } = useTranslation();
  const { preferences, setTypeEnabled, toggleLocation } = useNotificationPreferences();
  const { currentLocationAccess } = useLocation();
  const { enabled, locations } = preferences[type];
  const moduleName = moduleNames[type];

  // Switching on with no locations also adds the current one, provided its access is good. The
  // check for an empty list matters: `toggleLocation` would remove a key that is already there.
  function handleEnabledChange(isOn: boolean) {
    logNotificationEnabledTap(moduleName, isOn);
    setTypeEnabled(type, isOn);
    if (isOn && locations.length === 0 && hasGoodCurrentLocationAccess(currentLocationAccess))
      toggleLocation(type, CURRENT_LOCATION_KEY);
  }

  return {
    moduleName,
    title: t(`notifications.${type}.title`),
    description: t(`notifications.${type}.description`),
    masterLabel: t(`notifications.${type}.masterLabel`),
    masterHint: t(`notifications.${type}.masterHint`),
    currentLocationHint: t(`notifications.${type}.currentLocationHint`),
    locationHint: t(`notifications.${type}.locationHint`),
    enabled,
    onEnabledChange: handleEnabledChange,
    locations,
    onToggleLocation: (key: LocationKey) => toggleLocation(type, key),
  };
}
