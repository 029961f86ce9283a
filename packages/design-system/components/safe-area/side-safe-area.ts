import { use } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

export type SidePadding = { paddingLeft: number; paddingRight: number };

/**
 * A style that keeps a view's content clear of the navigation bar and the display cutout, which lie at the sides in
 * landscape. `gutter` is the view's own horizontal padding. `Sheet` applies this by itself.
 *
 * Absolutely positioned children ignore their parent's padding: they need the style themselves.
 */
export function useSideSafeArea(gutter = 0): SidePadding {
  const { left = 0, right = 0 } = use(SafeAreaInsetsContext) ?? {};
  return { paddingLeft: left + gutter, paddingRight: right + gutter };
}
