/*
 * Draws a labelled settings switch whose state belongs to the caller: `isOn` goes in, and a change
 * goes out through `onToggle`. The note sits under the label in the normal layout and below the
 * whole row in the large-text layout, so one element is built and placed in one of two spots.
 */
import type { ReactNode } from 'react';
import { Box, HStack, Switch, Text, useIsLargeTextLayout, VStack } from '@packages/design-system';
import { labelColor, rowLayout } from '../menu-row';

type SettingsSwitchRowProps = {
  label: string;
  labelAccessory?: ReactNode;
  /** Small text under the label. */
  note?: string;
  isOn: boolean;
  onToggle: (isOn: boolean) => void;
  /**
   * Also dims the label, unlike `locked`; either one is enough to disable the switch.
   */
  disabled?: boolean;
  /** Disables the switch without dimming the label. */
  locked?: boolean;
  accessibilityHint: string;
};

export function SettingsSwitchRow({
  label,
  labelAccessory,
  note,
  isOn,
  onToggle,
  disabled = false,
  locked = false,
  accessibilityHint,
}: SettingsSwitchRowProps) {
  // Beside the switch, large text would leave the note one word per line.
  const isNoteBelow = useIsLargeTextLayout();
  // An empty note counts as none, so no blank line or spacing is left behind.
  const noteText = note ? (
    <Text variant="label3" color="secondary" spacingBottom={isNoteBelow ? '3' : undefined}>
      {note}
    </Text>
  ) : null;
  return (
    <>
      <Box {...rowLayout}>
        <VStack flex="1" gap="1" spacingVertical="1">
          <HStack gap="1.5" alignItems="center">
            <Text color={labelColor(disabled)} flexShrink="1">
              {label}
            </Text>
            {labelAccessory}
          </HStack>
          {!isNoteBelow && noteText}
        </VStack>
        <Switch
          testID={`switch-${label}`}
          isOn={isOn}
          onChange={onToggle}
          disabled={disabled || locked}
          alignSelf="center"
          accessibilityLabel={label}
          accessibilityHint={accessibilityHint}
        />
      </Box>
      {isNoteBelow && noteText}
    </>
  );
}
