/*
 * Fills the shared settings layout for daily notifications and gives it one section of its own, a
 * row that shows the delivery time and opens the time picker. The layout decides whether that
 * section is usable and passes the answer down through its render function. The row reads the
 * stored time from the preferences itself, so nothing about the time travels through the layout
 * props.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from '@/i18n';
import { useNotificationPreferences } from '@/notifications';
import { Box, Text } from '@packages/design-system';
import { MenuListSection } from '../menu-list';
import { labelColor, MenuRow } from '../menu-row';
import { NotificationDetailLayout } from './notification-detail-layout';
import { useDailyTimeLabel } from './use-daily-time-label';
import { useDetailLayoutProps } from './use-detail-layout-props';

export function DailyNotificationDetail() {
  const { t } = useTranslation();
  const layoutProps = useDetailLayoutProps('daily');
  // The message stands after the spread, so it wins over one in the layout props. It is passed
  // whenever no location is chosen, even with the type off, because the layout holds it back until
  // the type is on.
  return (
    <NotificationDetailLayout
      {...layoutProps}
      validationMessage={layoutProps.locations.length === 0 ? t('notifications.addLocation') : undefined}
    >
      {({ contentDisabled }) => <DeliveryTimeSection disabled={contentDisabled} />}
    </NotificationDetailLayout>
  );
}

function DeliveryTimeSection({ disabled }: { disabled: boolean }) {
  const { t } = useTranslation();
  const router = useRouter();
  const { preferences } = useNotificationPreferences();
  const timeLabel = useDailyTimeLabel(preferences.daily.time);
  const label = t('notifications.daily.timeRowLabel');
  return (
    <MenuListSection label={t('notifications.daily.timeSectionLabel')}>
      <MenuRow
        accessibilityLabel={label}
        accessibilityValue={{ text: timeLabel }}
        accessibilityHint={t('notifications.daily.timeRowHint')}
        disabled={disabled}
        flexWrap="wrap"
        alignContent="center"
        rowGap="1"
        onPress={() => router.push('/preferences/notification-settings/time-picker')}
      >
        <Box flexGrow="1" maxWidth="100%">
          <Text color={labelColor(disabled)}>{label}</Text>
        </Box>
        <Box
          backgroundColor={disabled ? 'primary' : 'brand'}
          borderColor={disabled ? 'muted' : 'always/transparent'}
          borderWidth="thin"
          borderRadius="full"
          spacingHorizontal="3"
          spacingVertical="2"
        >
          <Text variant="label2/emphasized" color={disabled ? 'secondary' : 'always/white'}>
            {timeLabel}
          </Text>
        </Box>
      </MenuRow>
    </MenuListSection>
  );
}
