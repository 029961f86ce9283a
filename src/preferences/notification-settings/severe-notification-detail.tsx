/*
 * Shows the settings of severe notifications: the shared detail layout with a severity picker as
 * its content. Choices are read from the preferences and handed straight back to them, so the
 * validation message follows once they change.
 */
import { useTranslation } from '@/i18n';
import { useNotificationPreferences } from '@/notifications';
import type { NotificationPreferences, SeverityTier } from '@/notifications/notification-preferences-record';
import { SheetSectionLabel } from '../menu-list';
import { NotificationDetailLayout } from './notification-detail-layout';
import { SeveritySelector } from './severity-selector';
import { useDetailLayoutProps } from './use-detail-layout-props';

/**
 * Checks both lists and picks the message for what is missing: one location and no severity gives
 * `selectSeverity`, two empty lists give `addLocationAndSeverity`. Undefined means complete, and
 * then no message is translated.
 */
function getValidationKey({ locations, severities }: NotificationPreferences['severe']) {
  if (locations.length > 0) return severities.length > 0 ? undefined : 'notifications.selectSeverity';
  return severities.length > 0 ? 'notifications.addLocation' : 'notifications.addLocationAndSeverity';
}

export function SevereNotificationDetail() {
  const { t } = useTranslation();
  const layoutProps = useDetailLayoutProps('severe');
  const { preferences, setSeverities } = useNotificationPreferences();
  const { severities } = preferences.severe;
  const validationKey = getValidationKey(preferences.severe);

  // Passes on a new array and leaves the current one untouched; an added tier goes last, so the
  // order is that of picking, not that of `SEVERITY_TIERS`.
  const toggleSeverity = (tier: SeverityTier) =>
    setSeverities(
      severities.includes(tier) ? severities.filter((other) => other !== tier) : [...severities, tier],
    );

  return (
    <NotificationDetailLayout {...layoutProps} validationMessage={validationKey && t(validationKey)}>
      {({ contentDisabled }) => (
        <>
          <SheetSectionLabel>{t('notifications.severe.severitySectionLabel')}</SheetSectionLabel>
          <SeveritySelector selected={severities} onToggle={toggleSeverity} disabled={contentDisabled} />
        </>
      )}
    </NotificationDetailLayout>
  );
}
