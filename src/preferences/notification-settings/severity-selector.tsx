/*
 * Lists the severity tiers as checkbox rows in the order of `SEVERITY_TIERS`. It holds no
 * selection of its own: a press is logged and handed to `onToggle`, and the checks change once the
 * caller passes a new `selected`. Several tiers, or none, can be checked.
 */
import { logTap } from '@/analytics';
import { useTranslation } from '@/i18n';
import { SEVERITY_TIERS, type SeverityTier } from '@/notifications/notification-preferences-record';
import { Box, CheckboxIndicator, Text, VStack } from '@packages/design-system';
import { MenuList } from '../menu-list';
import { labelColor, MenuRow } from '../menu-row';
import { moduleNames } from './module-names';
import { SeverityDot } from './severity-dot';

type SeveritySelectorProps = {
  selected: readonly SeverityTier[];
  onToggle: (tier: SeverityTier) => void;
  disabled?: boolean;
};

export function SeveritySelector({ selected, onToggle, disabled = false }: SeveritySelectorProps) {
  const { t } = useTranslation();

  // Serves as the `map` callback, which supplies the index; position 1 is logged for the first
  // row.
  function renderRow(tier: SeverityTier, index: number) {
    const checked = selected.includes(tier);
    const label = t(`notifications.severity.${tier}.label`);
    // `checked` is still the state before the press, so the logged text names the state that
    // follows: pressing a checked tier logs `off`, an unchecked one `on`.
    const toggle = () => {
      logTap({
        eventDescription: 'severity_tap',
        moduleName: moduleNames.severe,
        linkElement: 'setting',
        linkText: `${tier}-${checked ? 'off' : 'on'}`,
        customParams: { zLinkPosition: index + 1 },
      });
      onToggle(tier);
    };
    return (
      <MenuRow
        key={tier}
        accessibilityRole="checkbox"
        accessibilityLabel={label}
        accessibilityHint={t('notifications.severe.severityHint')}
        accessibilityState={{ checked }}
        disabled={disabled}
        onPress={toggle}
      >
        <Box width={16} alignItems="center">
          <SeverityDot severity={tier} />
        </Box>
        <VStack flex="1" gap="0.5">
          <Text color={labelColor(disabled)}>{label}</Text>
          <Text variant="label3" color="secondary">
            {t(`notifications.severity.${tier}.description`)}
          </Text>
        </VStack>
        <CheckboxIndicator checked={checked} disabled={disabled} />
      </MenuRow>
    );
  }

  return <MenuList>{SEVERITY_TIERS.map(renderRow)}</MenuList>;
}
