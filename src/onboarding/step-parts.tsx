import type { ReactNode } from 'react';
import { StyleSheet, type TextStyle } from 'react-native';
import {
  Button,
  type ButtonProps,
  Icon,
  type IconName,
  Text,
  useIsLargeTextLayout,
  VStack,
} from '@packages/design-system';

/** The CSS counterpart of Android's `textBreakStrategy="balanced"`. */
const balanced = { textWrap: 'balance' } as TextStyle;

/** Any larger, a long word such as "Benachrichtigungen" breaks inside a control on a small phone. */
export const STEP_CONTROL_MAX_FONT_SCALE = 1.5;

type StepTitleProps = { children: string; maxWidth?: number };

export const StepTitle = ({ children, maxWidth }: StepTitleProps) => (
  <Text
    variant="display3/emphasized"
    textAlign="center"
    textBreakStrategy="balanced"
    accessibilityRole="header"
    aria-level={1}
    maxWidth={maxWidth}
    style={balanced}
  >
    {children}
  </Text>
);

export const StepButtons = ({ children }: { children: ReactNode }) => (
  <VStack gap="2.5" style={styles.buttons}>
    {children}
  </VStack>
);

type StepButtonProps = Pick<ButtonProps, 'disabled' | 'loading' | 'accessibilityHint' | 'onPress'> & {
  variant: 'brand' | 'info';
  icon?: IconName;
  children: string;
};

const labelColors = { brand: 'on-color', info: 'primary' } as const;

/** `Button` truncates a string label to one line. This one wraps, and with large text drops the icon to make room. */
export function StepButton({ variant, icon, children, ...props }: StepButtonProps) {
  const isTextLarge = useIsLargeTextLayout();
  return (
    <Button
      variant={variant}
      size="lg"
      height="auto"
      maxFontSizeMultiplier={STEP_CONTROL_MAX_FONT_SCALE}
      startIcon={
        icon && !isTextLarge && <Icon name={icon} variant="fill" size="md" inheritFontScaling aria-hidden />
      }
      accessibilityLabel={children}
      {...props}
    >
      <Text variant="ui1" color={labelColors[variant]} textAlign="center" flexShrink="1">
        {children}
      </Text>
    </Button>
  );
}

const styles = StyleSheet.create({
  buttons: { alignSelf: 'center', width: '100%', maxWidth: 356 },
});
