import { isLargeTextLayout, useFontScale } from '@design-system';

/** In large text the tabs are stacked and the rings left out. */
export function usePollenStackedLayout(): boolean {
  const { contentSizeCategory, fontScale } = useFontScale();
  return isLargeTextLayout(contentSizeCategory, fontScale);
}
