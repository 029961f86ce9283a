import { useBottomSafeArea } from '@packages/design-system';

/** The space below a search bar. An open keyboard covers the bottom inset. */
export function useSearchBarBottomClearance(isKeyboardVisible = false): number {
  return useBottomSafeArea({ suppressAndroidInset: isKeyboardVisible });
}
