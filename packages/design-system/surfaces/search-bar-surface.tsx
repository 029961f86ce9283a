import type { PropsWithChildren } from 'react';
import { Box } from '../primitives/box';
import type { ThemeTokens } from '../theme/themes';

/** The pill-shaped background of a search bar. */
export function SearchBarSurface({ children }: PropsWithChildren) {
  return (
    <Box elevation={5} borderRadius="full">
      {children}
    </Box>
  );
}

/** The colour of a search bar's icons and text. */
export const searchBarInk = (theme: ThemeTokens): string => theme.colors.foreground.primary;
