import { Text, type TextProps } from '../../primitives/text';

export const PopoverTitle = (props: TextProps) => (
  <Text variant="label1/emphasized" color="primary" {...props} />
);

export const PopoverDescription = (props: TextProps) => (
  <Text variant="label2" color="secondary" {...props} />
);
