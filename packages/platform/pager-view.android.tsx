import { createContext, useImperativeHandle, useRef } from 'react';
import type { PanGesture } from 'react-native-gesture-handler';
import NativePagerView from 'react-native-pager-view';
import type { PagerViewProps } from './pager-view';

export type { PagerViewHandle, PagerViewProps } from './pager-view';

/** The native pager handles its own gestures. */
export const PagerPanContext = createContext<PanGesture | null>(null);

export function PagerView({
  ref,
  initialPage = 0,
  onPageSelected,
  onScrollStateChange,
  ...viewProps
}: PagerViewProps) {
  const pager = useRef<NativePagerView>(null);
  const selected = useRef(initialPage);

  useImperativeHandle(ref, () => ({
    setPage: (page) => pager.current?.setPage(page),
    // View commands run before the views of the same commit are mounted, and ViewPager2 ignores a page that it lacks.
    setPageWithoutAnimation: (page) =>
      void requestAnimationFrame(() => pager.current?.setPageWithoutAnimation(page)),
  }));

  return (
    <NativePagerView
      {...viewProps}
      ref={pager}
      initialPage={initialPage}
      overdrag
      onPageSelected={({ nativeEvent: { position } }) => {
        // The native pager also emits this event for its initial page.
        if (selected.current === position) return;
        selected.current = position;
        onPageSelected(position);
      }}
      onPageScrollStateChanged={({ nativeEvent: { pageScrollState } }) =>
        onScrollStateChange?.(pageScrollState === 'idle')
      }
    />
  );
}
