/*
 * Puts the label and an optional asterisk into one text, so the asterisk follows the last word
 * when the label wraps.
 */
import { memo, type ReactNode } from 'react';
import { Text, type TextProps } from '../../primitives/text';

type FormLabelProps = TextProps & {
  label?: ReactNode | (() => ReactNode);
  hasError?: boolean;
  required?: boolean;
  showRequiredAsterisk?: boolean;
};

/** The text beside a form control. */
export const FormLabel = memo(function FormLabel({
  label,
  children,
  color = 'muted',
  variant = 'label3',
  hasError = false,
  required = false,
  showRequiredAsterisk = false,
  ...textProps
}: FormLabelProps) {
  // `??` falls back to `children` for null or undefined alone: an empty string label renders
  // nothing, even with children.
  const text = (typeof label === 'function' ? label() : label) ?? children;
  if (!text) return null;
  return (
    <Text color={color} variant={variant} {...textProps}>
      {text}
      {required && showRequiredAsterisk && (
        <Text color={hasError ? 'alert' : 'inherit'} variant="inherit" spacingStart="0.5" aria-hidden>
          *
        </Text>
      )}
    </Text>
  );
});
