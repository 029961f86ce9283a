import { use } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { type AnchoredPosition, type Anchoring, anchoredPosition } from './anchored-position';

/** The popover layer extends under the system bars, so `insets` defaults to the safe area. */
export function useAnchoredPosition(anchoring: Anchoring): AnchoredPosition {
  const safeArea = use(SafeAreaInsetsContext) ?? undefined;
  return anchoredPosition({ ...anchoring, insets: anchoring.insets ?? safeArea });
}
