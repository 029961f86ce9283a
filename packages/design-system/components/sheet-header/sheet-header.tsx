import { type ReactNode, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { StyleSheet } from 'react-native';
import { Box, type BoxProps } from '../../primitives/box';
import { HStack, type StackProps } from '../../primitives/stacks';
import { Text } from '../../primitives/text';
import type { SpacingKey } from '../../theme/measures';
import { IconButton, type IconButtonProps } from '../icon-button/icon-button';
import { ProgressiveBlur, type ScrimColor } from '../progressive-blur/progressive-blur';
import type { SidePadding } from '../safe-area/side-safe-area';

/** The assumed height until the header has been measured. */
export const SHEET_HEADER_HEIGHT = 72;

const actionButtons = {
  close: { name: 'Cross', variant: 'info' },
  back: { name: 'ChevronLeft', variant: 'info' },
  confirm: { name: 'Check', variant: 'brand' },
  share: { name: 'Upload', variant: 'info' },
} satisfies Record<string, Pick<IconButtonProps, 'name' | 'variant'>>;

export type SheetHeaderAction = {
  kind: keyof typeof actionButtons;
  onPress: (event: GestureResponderEvent) => void;
  accessibilityLabel: string;
  accessibilityHint?: string;
  disabled?: boolean;
};

export type SheetHeaderProps = {
  left?: SheetHeaderAction;
  title?: string;
  /** Replaces `title`. */
  titleSlot?: ReactNode;
  right?: SheetHeaderAction | SheetHeaderAction[];
  /** Replaces `right`. */
  rightSlot?: ReactNode;
  /** The background of a floating header. Without it, a progressive blur is rendered. */
  backgroundColor?: BoxProps['backgroundColor'];
  /** The colour that the blur fades the content into: the sheet's own background. */
  scrimColor?: ScrimColor;
  spacingTop?: SpacingKey;
  spacingBottom?: SpacingKey;
  /** Overlays the content instead of taking space in the layout. */
  floating?: boolean;
  topInset?: number;
  /** For a floating header, which the padding of its parent does not reach. */
  sidePadding?: SidePadding;
  onHeightChange?: (height: number) => void;
};

function ActionButton({ action: { kind, ...button } }: { action: SheetHeaderAction }) {
  return <IconButton {...actionButtons[kind]} size="lg" {...button} />;
}

/** Both sides are equally wide, which centres the title, but a long title never takes room from the actions. */
function Side({ justifyContent, children }: Pick<StackProps, 'justifyContent' | 'children'>) {
  const [actionsWidth, setActionsWidth] = useState(0);
  return (
    <HStack flex="1" minWidth={actionsWidth} justifyContent={justifyContent}>
      <HStack
        gap="3"
        alignItems="center"
        flexShrink="0"
        onLayout={({ nativeEvent }) => setActionsWidth(nativeEvent.layout.width)}
      >
        {children}
      </HStack>
    </HStack>
  );
}

export function SheetHeader({
  left,
  title,
  titleSlot,
  right = [],
  rightSlot,
  backgroundColor,
  scrimColor,
  spacingTop = '4',
  spacingBottom = '2',
  floating = false,
  topInset = 0,
  sidePadding,
  onHeightChange,
}: SheetHeaderProps) {
  const hasRightSlot = rightSlot !== undefined && rightSlot !== null && typeof rightSlot !== 'boolean';
  const row = (
    <HStack alignItems="center" spacingHorizontal="4" spacingTop={spacingTop} spacingBottom={spacingBottom}>
      <Side justifyContent="flex-start">{left && <ActionButton action={left} />}</Side>
      {(title || titleSlot) && (
        <Box flexShrink="1" alignItems="center" justifyContent="center" spacingHorizontal="2">
          {titleSlot ?? (
            <Text
              variant="headline1/emphasized"
              numberOfLines={1}
              adjustsFontSizeToFit
              maxWidth="100%"
              // The buttons beside it scale too, so a larger title would only be truncated.
              maxFontSizeMultiplier={1.5}
              accessibilityRole="header"
              aria-level={1}
            >
              {title}
            </Text>
          )}
        </Box>
      )}
      <Side justifyContent="flex-end">
        {hasRightSlot
          ? rightSlot
          : [right].flat().map((action) => <ActionButton key={action.kind} action={action} />)}
      </Side>
    </HStack>
  );
  if (!floating) return row;

  return (
    <Box
      backgroundColor={backgroundColor}
      style={[styles.floating, { paddingTop: topInset }, sidePadding]}
      onLayout={({ nativeEvent }) => onHeightChange?.(nativeEvent.layout.height)}
    >
      {!backgroundColor && <ProgressiveBlur scrimColor={scrimColor} style={StyleSheet.absoluteFill} />}
      {row}
    </Box>
  );
}

const styles = StyleSheet.create({
  floating: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1, overflow: 'hidden' },
});
