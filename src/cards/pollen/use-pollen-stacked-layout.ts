import { useIsLargeTextLayout } from '@packages/design-system';

/** In large text the tabs are stacked and the rings left out. */
export function usePollenStackedLayout(): boolean {
  return useIsLargeTextLayout();
}
