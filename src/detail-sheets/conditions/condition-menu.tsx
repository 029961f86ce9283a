/*
 * Renders a single-choice list in a popover below an element that the caller supplies. Each item
 * becomes a row inside a PopoverDismiss, and pressing it reports the item's value through
 * onSelect. No selection is stored here: the highlight moves only when the caller passes a new
 * selected value. Props that the component does not read itself, such as onOpen, align and
 * closeAccessibilityLabel, go straight on to the popover.
 */
import type { ReactElement } from 'react';
import {
  Box,
  createStyles,
  HStack,
  Icon,
  type IconName,
  Popover,
  PopoverContent,
  PopoverDismiss,
  PopoverTrigger,
  Pressable,
  Text,
  useTheme,
  VStack,
} from '@packages/design-system';
import { useReduceMotion } from '@packages/platform/accessibility';

/**
 * The value is also the React key of the row, so it must be unique within a list.
 */
export type ConditionMenuItem<Value extends string> = { value: Value; label: string; icon?: IconName };

export type ConditionMenuProps<Value extends string> = {
  items: readonly ConditionMenuItem<Value>[];
  /**
   * Compared with === to the value of each item. If none matches, no row is highlighted and the
   * list still works.
   */
  selected: Value;
  /** Also called for the row that is already selected. */
  onSelect: (value: Value) => void;
  onOpen?: () => void;
  /** The pressable element that anchors and opens the list. */
  trigger: ReactElement;
  align?: 'start' | 'end';
  defaultOpen?: boolean;
  listAccessibilityLabel?: string;
  listAccessibilityHint?: string;
  closeAccessibilityLabel: string;
  /**
   * Runs for each item whenever the menu renders, not just when the list opens, so it should be
   * cheap and have no side effects.
   */
  itemAccessibilityHint: (item: ConditionMenuItem<Value>) => string;
};

/** A drop-down list under its trigger. The caller owns the selection. */
export function ConditionMenu<Value extends string>({
  items,
  selected,
  onSelect,
  trigger,
  listAccessibilityLabel,
  listAccessibilityHint,
  itemAccessibilityHint,
  ...popoverProps
}: ConditionMenuProps<Value>) {
  const styles = useStyles();
  const { spacing } = useTheme();
  const reduceMotion = useReduceMotion();
  return (
    <Popover
      {...popoverProps}
      placement="bottom"
      offset={spacing['1']}
      hideArrow
      hideDismissButton
      useFullWindowOverlay={false}
      reduceMotion={reduceMotion}
    >
      <PopoverTrigger render={trigger} />
      <PopoverContent
        accessibilityRole="menu"
        accessibilityLabel={listAccessibilityLabel}
        accessibilityHint={listAccessibilityHint}
        style={styles.panel}
      >
        <VStack style={styles.list}>
          {items.map((item) => (
            <PopoverDismiss
              key={item.value}
              render={
                <MenuRow
                  item={item}
                  isSelected={item.value === selected}
                  hint={itemAccessibilityHint(item)}
                  onPress={() => onSelect(item.value)}
                />
              }
            />
          ))}
        </VStack>
      </PopoverContent>
    </Popover>
  );
}

/** Any larger, a one-word label breaks between the two icons. */
const LABEL_MAX_FONT_SCALE = 1.6;

/**
 * Plain strings are enough here: the onPress closure already holds the value in its narrow type,
 * so the row needs no type parameter.
 */
type MenuRowProps = {
  item: ConditionMenuItem<string>;
  isSelected: boolean;
  hint: string;
  onPress: () => void;
};

/**
 * Reads just these four props, so a wrapper can act on the press only through onPress. A handler
 * added under another name would not reach the Pressable.
 */
function MenuRow({ item: { label, icon }, isSelected, hint, onPress }: MenuRowProps) {
  const styles = useStyles();
  // Selection shows in the colour, the font weight, the filled icon, the tint and the check mark.
  // Both icons are hidden from assistive technology, which gets the same fact from
  // accessibilityState.
  const color = isSelected ? 'brand' : 'secondary';
  return (
    <Pressable
      onPress={onPress}
      accessibilityRole="menuitem"
      accessibilityLabel={label}
      accessibilityHint={hint}
      accessibilityState={{ selected: isSelected }}
      backgroundColor={isSelected ? 'brand-secondary' : undefined}
      minHeight={44}
      justifyContent="center"
      spacingHorizontal="4"
      spacingVertical="3.5"
    >
      <HStack alignItems="center" gap="2">
        {icon && (
          <Icon name={icon} size="sm" variant={isSelected ? 'fill' : 'outline'} color={color} aria-hidden />
        )}
        <Box flexGrow="1" flexShrink="1">
          <Text
            variant={isSelected ? 'body1/emphasized' : 'body1'}
            color={color}
            maxFontSizeMultiplier={LABEL_MAX_FONT_SCALE}
          >
            {label}
          </Text>
        </Box>
        <Icon
          name="Check"
          size="sm"
          color="brand"
          offsetTop="0.5"
          style={!isSelected && styles.hidden}
          aria-hidden
        />
      </HStack>
    </Pressable>
  );
}

const useStyles = createStyles((theme) => ({
  panel: { boxShadow: theme.boxShadow.drop['elevation-5'] },
  // The negative margin cancels the popover's padding: a selected row is tinted from edge to edge.
  list: { minWidth: theme.spacing['60'], maxWidth: 512, margin: -theme.spacing['4'] },
  // Still laid out, so that a change of selection never moves a label.
  hidden: { opacity: 0 },
}));
