/*
 * Boxes preset to a column or a row. One `gap` fills both gap props, and the caller's props,
 * spread last, can override either gap or the direction.
 */
import { memo } from 'react';
import type { SpacingKey } from '../theme/measures';
import { Box, type BoxProps } from './box';

export type StackProps = BoxProps & {
  gap?: SpacingKey;
};

export const VStack = memo(function VStack({ gap, ...props }: StackProps) {
  return <Box flexDirection="column" columnGap={gap} rowGap={gap} {...props} />;
});

export const HStack = memo(function HStack({ gap, ...props }: StackProps) {
  return <Box flexDirection="row" columnGap={gap} rowGap={gap} {...props} />;
});
