/*
 * Draws the notification rows of the preferences screen. The stored preferences, the saved
 * locations and the formatted daily time go through the summarize helpers, and `renderRow` turns
 * the result into a row whose press pushes the detail route for its type. The component keeps no
 * state, so a row changes when the preferences do. The severe row depends on `hasSevereSettings`,
 * the daily row does not.
 */
import { useRouter } from 'expo-router';
import { useSevereNotificationSettings } from '@/core/features';
import { useSavedLocations } from '@/core/places';
import { useTranslation } from '@/i18n';
import { type NotificationType, useNotificationPreferences } from '@/notifications';
import { HStack } from '@packages/design-system';
import { MenuListSection } from '../menu-list';
import { NotificationSettingRow } from './notification-setting-row';
import { type NotificationSummary, summarizeDaily, summarizeSevere } from './notification-summary';
import { SeverityDot } from './severity-dot';
import { useDailyTimeLabel } from './use-daily-time-label';

const icons = { severe: 'Warning', daily: 'Calendar' } as const;
/**
 * Smaller than the 8 that `SeverityDot` uses by default.
 */
const SUMMARY_DOT_SIZE = 6;

/** One row per notification type, which summarizes its settings and opens its screen. */
export function NotificationsSection({ disabled = false }: { disabled?: boolean }) {
  const { t } = useTranslation();
  const router = useRouter();
  const { preferences } = useNotificationPreferences();
  const { savedLocations } = useSavedLocations();
  const hasSevereSettings = useSevereNotificationSettings();
  const timeLabel = useDailyTimeLabel(preferences.daily.time);
  const context = { t, savedLocations };

  // Takes `tiers` out of the summary, because the row wants dots and not the tier list; the rest
  // is spread first, so the props named after it win. A summary without `tiers` gets no accessory.
  const renderRow = (type: NotificationType, { tiers, ...summary }: NotificationSummary) => (
    <NotificationSettingRow
      {...summary}
      iconName={icons[type]}
      iconVariant="fill"
      active={preferences[type].enabled}
      title={t(`notifications.${type}.title`)}
      accessibilityHint={t(`notifications.${type}.masterHint`)}
      subtitleAccessory={
        tiers && (
          <HStack gap="0.5">
            {tiers.map((tier) => (
              <SeverityDot key={tier} severity={tier} size={SUMMARY_DOT_SIZE} />
            ))}
          </HStack>
        )
      }
      disabled={disabled}
      onPress={() => router.push({ pathname: '/preferences/notification-settings/[type]', params: { type } })}
    />
  );

  return (
    <MenuListSection label={t('notifications.sectionLabel')}>
      {hasSevereSettings && renderRow('severe', summarizeSevere(preferences.severe, context))}
      {renderRow('daily', summarizeDaily(preferences.daily, timeLabel, context))}
    </MenuListSection>
  );
}
