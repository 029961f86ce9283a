import type { ReactNode } from 'react';
import type { TextStyle } from 'react-native';
import {
  Button,
  type ButtonProps,
  Icon,
  type IconName,
  isLargeTextLayout,
  StyleSheet,
  Text,
  useFontScale,
  VStack,
} from '@design-system';

export function useIsTextLarge(): boolean {
  const { contentSizeCategory, fontScale } = useFontScale();
  return isLargeTextLayout(contentSizeCategory, fontScale);
}

/** The browser's word for lines of equal length. A phone has a property for it. */
const balanced = { textWrap: 'balance' } as TextStyle;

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

/** A label of its own: the kit's keeps to one line, which is too short for large text. That needs the icon's room too. */
export function StepButton({ variant, icon, children, ...props }: StepButtonProps) {
  const isTextLarge = useIsTextLarge();
  return (
    <Button
      variant={variant}
      size="lg"
      height="auto"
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
