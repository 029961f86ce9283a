import { Box, type BoxProps, createStyles } from '@packages/design-system';
import { browserStyle } from '@packages/platform/browser-style';

/** The raised surface of the controls that float over the forecast. */
export function ToolbarPill({ style, ...props }: BoxProps) {
  const styles = useStyles();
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

const useStyles = createStyles((theme) => ({
  // `elevation` has no effect in a browser.
  raised: { elevation: theme.shadow['elevation-5'], ...browserStyle({ boxShadow: theme.boxShadow.drop.lg }) },
}));
