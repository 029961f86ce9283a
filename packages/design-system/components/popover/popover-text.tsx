/*
 * Thin presets over the text primitive: each supplies a default variant and colour, which the
 * caller's own props replace.
 */
import { Text, type TextProps } from '../../primitives/text';

export const PopoverTitle = ({ variant = 'label1/emphasized', color = 'primary', ...props }: TextProps) => (
  <Text variant={variant} color={color} {...props} />
);

export const PopoverDescription = ({ variant = 'label2', color = 'secondary', ...props }: TextProps) => (
  <Text variant={variant} color={color} {...props} />
);
