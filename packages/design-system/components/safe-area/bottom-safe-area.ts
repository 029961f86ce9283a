import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useUnistyles } from 'react-native-unistyles';
import type { ThemeTokens } from '../../theme/themes';

type BottomSafeAreaOptions = {
  /** The room above the system's bar, in points. */
  androidExtra?: number;
  /** Leaves the bar out, as while the keyboard covers it. */
  suppressAndroidInset?: boolean;
};

/** The room to keep free at the bottom of a screen. */
export function bottomSafeArea(
  theme: Pick<ThemeTokens, 'spacing'>,
  bottomInset: number,
  { androidExtra = theme.spacing['4'], suppressAndroidInset = false }: BottomSafeAreaOptions = {},
): number {
  return suppressAndroidInset ? androidExtra : bottomInset + androidExtra;
}

export function useBottomSafeArea(options?: BottomSafeAreaOptions): number {
  const { theme } = useUnistyles();
  const { bottom } = useSafeAreaInsets();
  return bottomSafeArea(theme, bottom, options);
}
