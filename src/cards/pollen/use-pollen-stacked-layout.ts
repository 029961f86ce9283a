import { isLargeTextLayout, useFontScale } from '@design-system';

/** In large text the kinds stand below each other, and the rings make room for them. */
export function usePollenStackedLayout(): boolean {
  const { contentSizeCategory, fontScale } = useFontScale();
  return isLargeTextLayout(contentSizeCategory, fontScale);
}
