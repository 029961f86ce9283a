import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../theme/theme-runtime';
import type { ThemeTokens } from '../../theme/themes';

type BottomSafeAreaOptions = {
  /** Added to the bottom inset, in points. */
  androidExtra?: number;
  /** Omits the inset, for example while the keyboard covers the navigation bar. */
  suppressAndroidInset?: boolean;
};

/** The bottom padding that keeps content clear of the navigation bar. */
export function bottomSafeArea(
  theme: Pick<ThemeTokens, 'spacing'>,
  bottomInset: number,
  { androidExtra = theme.spacing['4'], suppressAndroidInset = false }: BottomSafeAreaOptions = {},
): number {
  return suppressAndroidInset ? androidExtra : bottomInset + androidExtra;
}

export function useBottomSafeArea(options?: BottomSafeAreaOptions): number {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  return bottomSafeArea(theme, bottom, options);
}
