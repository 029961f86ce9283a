/*
 * Lays out a notification settings screen: a back header, a permission banner when needed, the
 * title with its master switch, the type's own section and the list of places. The system
 * permission and the stored choice are combined into one on state, which governs the switch, the
 * validation message, the section and the list. Changes leave through the callbacks, so nothing
 * about the preferences is kept here. Location access is handled by a hook that gets the same
 * locations and toggle callback as the list.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useCloseScreen } from '@/core/use-close-screen';
import { useTranslation } from '@/i18n';
import { type LocationKey, useNotificationPermission } from '@/notifications';
import { Box, Sheet, Switch, Text, useIsLargeTextLayout, VStack } from '@packages/design-system';
import { SheetSectionLabel } from '../menu-list';
import { labelColor } from '../menu-row';
import { LocationToggleList } from './location-toggle-list';
import { NotificationPermissionBanner } from './notification-permission-banner';
import { useLocationAccessActions } from './use-location-access-actions';

/**
 * The `children` function is called during the layout's own render, so a section that needs hooks
 * should be a component it returns.
 */
type NotificationDetailLayoutProps = {
  moduleName: string;
  title: string;
  description: string;
  masterLabel: string;
  masterHint: string;
  /**
   * The stored choice, which may be true while the switch shows off for want of permission.
   */
  enabled: boolean;
  onEnabledChange: (enabled: boolean) => void;
  locations: readonly LocationKey[];
  onToggleLocation: (key: LocationKey) => void;
  /**
   * Shown only while the type is on, so a caller can pass it whatever the state of the switch.
   */
  validationMessage?: string;
  currentLocationHint: string;
  locationHint: string;
  /** The type's own section, between the heading and the locations. */
  children: (state: { contentDisabled: boolean }) => ReactNode;
};

/** The body that the settings screens of both notification types share. */
export function NotificationDetailLayout({
  moduleName,
  title,
  description,
  masterLabel,
  masterHint,
  enabled,
  onEnabledChange,
  locations,
  onToggleLocation,
  validationMessage,
  currentLocationHint,
  locationHint,
  children,
}: NotificationDetailLayoutProps) {
  const { t } = useTranslation();
  const close = useCloseScreen();
  const { status, request, openSettings } = useNotificationPermission();
  // The hook needs the selection and the toggle because granting access can also choose the
  // current location.
  const { currentLocationAccess, handleOpenLocationSettings, handleRequestCurrentLocation } =
    useLocationAccessActions(locations, onToggleLocation);
  // Beside the switch, large text would break the title in mid-word.
  const isStacked = useIsLargeTextLayout();
  const isGranted = status === 'granted';
  // With enabled true and status 'denied' this is false: the switch is off and disabled, the
  // content is disabled and no validation message shows, but the banner's button still works. The
  // stored value is untouched and takes effect again once permission is granted.
  const isOn = isGranted && enabled;

  return (
    <Sheet edges={['top']} style={styles.screen}>
      <Sheet.Header
        left={{
          kind: 'back',
          onPress: close,
          accessibilityLabel: t('notifications.back'),
          accessibilityHint: t('notifications.backHint'),
        }}
      />
      <Sheet.Content showsVerticalScrollIndicator>
        <Box spacingHorizontal="4">
          {!isGranted && (
            <Box spacingBottom="5">
              <NotificationPermissionBanner
                variant={status}
                moduleName={moduleName}
                onAllow={() => void request()}
                onOpenSettings={openSettings}
              />
            </Box>
          )}
          <Box flexDirection={isStacked ? 'column' : 'row'} columnGap="4" rowGap="3">
            <VStack flex={isStacked ? undefined : '1'} gap="1">
              <Text
                variant="title2/emphasized"
                color={labelColor(!isGranted)}
                // Any larger, a long word is wider than a small phone.
                maxFontSizeMultiplier={1.5}
                accessibilityRole="header"
                aria-level={1}
              >
                {title}
              </Text>
              <Text color="secondary">{description}</Text>
            </VStack>
            <Switch
              isOn={isOn}
              onChange={onEnabledChange}
              disabled={!isGranted}
              alignSelf={isStacked ? 'flex-start' : 'center'}
              accessibilityLabel={masterLabel}
              accessibilityHint={masterHint}
            />
          </Box>
          {isOn && validationMessage ? (
            <Text color="alert" spacingTop="2" accessibilityRole="alert" accessibilityLiveRegion="polite">
              {validationMessage}
            </Text>
          ) : null}
          {children({ contentDisabled: !isOn })}
          <SheetSectionLabel>{t('notifications.locationsSectionLabel')}</SheetSectionLabel>
          <LocationToggleList
            moduleName={moduleName}
            selected={locations}
            onToggle={onToggleLocation}
            disabled={!isOn}
            currentLocationAccess={currentLocationAccess}
            onOpenLocationSettings={() => void handleOpenLocationSettings()}
            onRequestCurrentLocation={() => void handleRequestCurrentLocation()}
            currentLocationHint={currentLocationHint}
            locationHint={locationHint}
          />
        </Box>
      </Sheet.Content>
    </Sheet>
  );
}

/**
 * Lets the sheet fill the height of its parent.
 */
const styles = StyleSheet.create({ screen: { flex: 1 } });
