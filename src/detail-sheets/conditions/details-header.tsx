/*
 * Draws the top bar of the condition details, with a menu button that carries the name of the
 * current condition and a button to close. The menu entries are built from the condition registry.
 * Choosing and closing are only reported to the caller, so the title changes once a new condition
 * is passed in. Opening the menu is logged with the condition shown at that moment.
 */
import { logConditionMenuOpenTap } from '@/analytics';
import { useTranslation } from '@/i18n';
import { Button, HStack, IconButton } from '@packages/design-system';
import type { ConditionDetailType } from '../condition-types';
import { ConditionMenu } from './condition-menu';
import { CONDITION_DETAIL_ICONS, CONDITION_DETAIL_TYPES } from './conditions';

/** The header and tabs do not scroll: any larger, the title is truncated and landscape has little room left. */
export const NAVIGATION_MAX_FONT_SCALE = 1.5;

type DetailsHeaderProps = {
  condition: ConditionDetailType;
  defaultMenuOpen?: boolean;
  /**
   * Also called when the current condition is picked again, because the menu does not filter that
   * case and neither does this component.
   */
  onSelect: (condition: ConditionDetailType) => void;
  onClose: () => void;
};

/** The condition menu and the close button. */
export function DetailsHeader({ condition, defaultMenuOpen, onSelect, onClose }: DetailsHeaderProps) {
  const { t } = useTranslation();
  // Names both the menu rows and the button, so the button reads the same as the row it stands
  // for.
  const labelOf = (type: ConditionDetailType) => t(`conditions.details.types.${type}`);
  const items = CONDITION_DETAIL_TYPES.map((value) => ({
    value,
    label: labelOf(value),
    icon: CONDITION_DETAIL_ICONS[value],
  }));
  // With box-none the bar itself takes no touches but its buttons do, so a touch between them can
  // reach what lies beneath. A long title gives way because its button may shrink, while the close
  // button keeps its size.
  return (
    <HStack
      pointerEvents="box-none"
      alignItems="center"
      justifyContent="space-between"
      gap="3"
      // With the button's own padding, its label lines up with the first tab's.
      spacingStart="2"
      spacingEnd="4"
      spacingTop="4"
      spacingBottom="2"
    >
      <ConditionMenu
        items={items}
        selected={condition}
        align="start"
        defaultOpen={defaultMenuOpen}
        onOpen={() => logConditionMenuOpenTap(condition)}
        onSelect={onSelect}
        listAccessibilityLabel={t('conditions.details.menuListLabel')}
        listAccessibilityHint={t('conditions.details.menuListAccessibilityHint')}
        closeAccessibilityLabel={t('conditions.details.menuCloseAccessibilityLabel')}
        itemAccessibilityHint={({ label }) =>
          t('conditions.details.menuItemAccessibilityHint', { condition: label })
        }
        trigger={
          <Button
            size="lg"
            variant="tertiary"
            endIcon="ChevronDown"
            flexShrink="1"
            maxFontSizeMultiplier={NAVIGATION_MAX_FONT_SCALE}
            accessibilityLabel={t('conditions.details.menuAccessibilityLabel', {
              condition: labelOf(condition),
            })}
            accessibilityHint={t('conditions.details.menuAccessibilityHint')}
          >
            {labelOf(condition)}
          </Button>
        }
      />
      <IconButton
        name="Cross"
        size="lg"
        variant="info"
        iconVariant="outline"
        flexShrink="0"
        maxFontSizeMultiplier={NAVIGATION_MAX_FONT_SCALE}
        accessibilityLabel={t('conditions.details.closeAccessibilityLabel')}
        accessibilityHint={t('conditions.details.closeAccessibilityHint')}
        onPress={onClose}
      />
    </HStack>
  );
}
