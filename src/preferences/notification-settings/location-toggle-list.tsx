/*
 * Renders the switches that choose places for one notification type, with the current location
 * first and one row for each saved place. The chosen keys live with the caller: a press is logged,
 * then handed back as a key to toggle. The current location's row also weighs the access the
 * system has granted, which can lock its switch or add a button that leads to granting it.
 */
import { logLocationAccessTap, logLocationNotificationTap } from '@/analytics';
import type { CurrentLocationAccess } from '@/core/location';
import { useSavedLocations } from '@/core/places';
import { useTranslation } from '@/i18n';
import { CURRENT_LOCATION_KEY, type LocationKey } from '@/notifications';
import { Box, Button, Icon } from '@packages/design-system';
import { MenuList } from '../menu-list';
import { SettingsSwitchRow } from './settings-switch-row';

type LocationToggleListProps = {
  moduleName: string;
  selected: readonly LocationKey[];
  onToggle: (key: LocationKey) => void;
  disabled?: boolean;
  currentLocationAccess: CurrentLocationAccess;
  onOpenLocationSettings: () => void;
  onRequestCurrentLocation: () => void;
  currentLocationHint: string;
  locationHint: string;
};

/** The places that one type of notification is sent for: the current location, then the saved places. */
export function LocationToggleList({ selected, onToggle, locationHint, ...props }: LocationToggleListProps) {
  const { savedLocations } = useSavedLocations();

  // The log call must see the selection before it changes, since the word logged is the opposite
  // of the present state: a key found in `selected` logs 'unfollow', an absent one 'follow'.
  function toggle(key: LocationKey, linkText: string) {
    logLocationNotificationTap(props.moduleName, selected.includes(key) ? 'unfollow' : 'follow', linkText);
    onToggle(key);
  }

  return (
    <MenuList>
      <CurrentLocationRow
        {...props}
        isChosen={selected.includes(CURRENT_LOCATION_KEY)}
        onToggle={() => toggle(CURRENT_LOCATION_KEY, 'current')}
      />
      {savedLocations.map(({ woeid, name }) => (
        <SettingsSwitchRow
          key={woeid}
          label={name}
          isOn={selected.includes(woeid)}
          onToggle={() => toggle(woeid, name)}
          disabled={props.disabled}
          accessibilityHint={locationHint}
        />
      ))}
    </MenuList>
  );
}

/**
 * The list keeps the selection and hands this row only its own share of it; the remaining props
 * pass through unchanged.
 */
type CurrentLocationRowProps = Omit<LocationToggleListProps, 'selected' | 'onToggle' | 'locationHint'> & {
  isChosen: boolean;
  onToggle: () => void;
};

/** Also explains missing location access, and offers the way to grant it. */
function CurrentLocationRow({
  moduleName,
  isChosen,
  onToggle,
  disabled = false,
  currentLocationAccess: access,
  onOpenLocationSettings,
  onRequestCurrentLocation,
  currentLocationHint,
}: CurrentLocationRowProps) {
  const { t } = useTranslation();
  // With either access the switch is locked and shown off, even if the key is still among the
  // chosen ones; the selection itself is left alone. 'unknown' does not block.
  const isBlocked = access === 'denied' || access === 'undetermined';

  // The order of the checks matters. A disabled list offers nothing; undetermined access gets the
  // prompt even when the place is not chosen; the settings button needs a chosen place. So
  // 'denied' with isChosen false gives undefined, while 'whenInUse' with isChosen true gives the
  // settings button and leaves the switch usable.
  function findRemedy() {
    if (disabled) return undefined;
    if (access === 'undetermined')
      return {
        note: currentLocationHint,
        label: t('notifications.locationAccess.useLocation'),
        hint: t('notifications.locationAccess.useLocationHint'),
        linkText: 'use-current-location',
        action: onRequestCurrentLocation,
      };
    if (!isChosen || (access !== 'denied' && access !== 'whenInUse')) return undefined;
    return {
      note: t(`notifications.locationAccess.${access === 'denied' ? 'denied' : 'whenInUseAndroid'}`),
      label: t('notifications.locationAccess.openSettings'),
      hint: t('notifications.locationAccess.openSettingsHint'),
      linkText: 'open-location-settings',
      action: onOpenLocationSettings,
    };
  }
  const remedy = findRemedy();

  return (
    <Box>
      <SettingsSwitchRow
        label={t('notifications.currentLocation')}
        labelAccessory={
          <Icon
            name="Location"
            size="xs"
            variant={isBlocked ? 'outline' : 'fill'}
            color={isBlocked ? 'secondary' : 'info'}
            aria-hidden
          />
        }
        note={remedy?.note}
        isOn={isChosen && !isBlocked}
        onToggle={onToggle}
        disabled={disabled}
        locked={isBlocked}
        accessibilityHint={
          access === 'denied' ? t('notifications.locationAccess.offHint') : currentLocationHint
        }
      />
      {remedy && (
        <Button
          variant="secondary"
          size="sm"
          alignSelf="flex-start"
          offsetBottom="4"
          accessibilityLabel={remedy.label}
          accessibilityHint={remedy.hint}
          onPress={() => {
            logLocationAccessTap(moduleName, remedy.linkText);
            remedy.action();
          }}
        >
          {remedy.label}
        </Button>
      )}
    </Box>
  );
}
