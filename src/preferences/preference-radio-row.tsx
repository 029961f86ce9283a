/*
 * Provides a radio group and its rows for preference lists. The group supplies the role, the
 * spoken label and the dividers, while the row lays out leading content, texts and an end slot.
 * Selection belongs to the caller, which sets `selected` on the rows; a press just reports through
 * `onPress`.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { Box, HStack, RadioIndicator, Text, VStack } from '@packages/design-system';
import { DividedRows } from './menu-list';
import { MenuRow } from './menu-row';

/**
 * A minimum, so that the text column keeps its width when a smaller `trailing` element replaces
 * the radio.
 */
const END_SLOT_SIZE = 24;

/** In a browser the arrow keys move between the radios of a group. */
export function PreferenceRadioGroup({ label, children }: PropsWithChildren<{ label: string }>) {
  return (
    <Box accessibilityRole="radiogroup" accessibilityLabel={label}>
      <DividedRows>{children}</DividedRows>
    </Box>
  );
}

type PreferenceRadioRowProps = {
  label: string;
  badge?: ReactNode;
  /**
   * An empty string draws nothing.
   */
  descriptor?: string;
  leading?: ReactNode;
  /** Replaces the radio. */
  trailing?: ReactNode;
  selected: boolean;
  /**
   * Passed on as accessibility state; it does not disable the row.
   */
  busy?: boolean;
  disabled?: boolean;
  onPress: () => void;
  accessibilityLabel: string;
  accessibilityHint?: string;
  testID?: string;
};

/**
 * `rowProps` is spread first, so the role, the state and `disabled` set here win.
 */
export function PreferenceRadioRow({
  label,
  badge,
  descriptor,
  leading,
  trailing,
  selected,
  busy = false,
  disabled = false,
  ...rowProps
}: PreferenceRadioRowProps) {
  return (
    <MenuRow
      {...rowProps}
      disabled={disabled}
      accessibilityRole="radio"
      // Screen readers in a browser announce a radio by `checked` only.
      accessibilityState={{ busy, selected, checked: selected }}
    >
      {leading}
      <VStack flex="1" gap="1">
        <HStack gap="2" alignItems="center" flexWrap="wrap">
          <Text variant="label2/emphasized" flexShrink="1">
            {label}
          </Text>
          {badge}
        </HStack>
        {descriptor ? (
          <Text variant="label3" color="secondary">
            {descriptor}
          </Text>
        ) : null}
      </VStack>
      <Box minWidth={END_SLOT_SIZE} minHeight={END_SLOT_SIZE} alignItems="center" justifyContent="center">
        {trailing ?? <RadioIndicator checked={selected} disabled={disabled} />}
      </Box>
    </MenuRow>
  );
}
