/*
 * Wraps Box in the look of a card; callers can override it, since their props and style are
 * applied after the defaults and the corner radius of 16.
 */
import { StyleSheet } from 'react-native';
import { Box, type BoxProps } from '../primitives/box';

export function Card({ style, ...props }: BoxProps) {
  return (
    <Box
      backgroundColor="elevation-1"
      borderColor="elevation-1"
      borderWidth="thin"
      overflow="hidden"
      {...props}
      style={[styles.card, style]}
    />
  );
}

/** The hairline between two rows of a card. */
export function CardDivider() {
  return <Box borderTopWidth="thin" borderTopColor="muted" />;
}

const styles = StyleSheet.create({ card: { borderRadius: 16 } });
