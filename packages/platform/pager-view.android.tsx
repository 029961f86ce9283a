import { createContext, useImperativeHandle, useRef } from 'react';
import type { PanGesture } from 'react-native-gesture-handler';
import NativePagerView from 'react-native-pager-view';
import type { PagerViewProps } from './pager-view';

export type { PagerViewHandle, PagerViewProps } from './pager-view';

/** The native pager recognises its drags by itself. */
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
    // Commands run before the views of the same drawing are there, and a page that is not there yet is ignored.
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
        // The native pager also reports the page that it starts with.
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
