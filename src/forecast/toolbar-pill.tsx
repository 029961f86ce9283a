import { StyleSheet } from 'react-native-unistyles';
import { Box, type BoxProps } from '@design-system';

/** The raised surface of the controls that float over the forecast. */
export function ToolbarPill({ style, ...props }: BoxProps) {
  return (
    <Box
      backgroundColor="elevation-5"
      borderColor="elevation-5"
      borderWidth="elevation-5"
      borderRadius="full"
      {...props}
      style={[styles.raised, style]}
    />
  );
}

const styles = StyleSheet.create((theme) => ({
  // `elevation` has no effect in a browser.
  raised: { elevation: theme.shadow['elevation-5'], _web: { boxShadow: theme.boxShadow.drop.lg } },
}));
