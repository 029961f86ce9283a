import {
  BottomSheetScrollView,
  type BottomSheetScrollViewMethods,
  useBottomSheet,
} from '@gorhom/bottom-sheet';
import { type ComponentProps, type RefObject, useEffect, useRef } from 'react';
import { describeView } from '@platform/accessibility';

export type SheetScrollViewProps = Pick<
  ComponentProps<typeof BottomSheetScrollView>,
  'children' | 'testID' | 'accessibilityLabel' | 'contentContainerStyle'
> & { accessibilityHint?: string };

/** With it, the kit's scroll gesture would take every quick sideways swipe from the pager. */
const withoutScrollGesture = { nativeGesture: undefined };
/** A browser would take sideways swipes for its own as well, and cancel ours. */
const sidewaysIsOurs = { touchAction: 'pan-y' } as object;
/** What the keyboard reaches is scrolled clear of the toolbar. */
const clearOfToolbar = { scrollPaddingBottom: 100 } as object;

/** The scrolling content of the sheet. */
export function SheetScrollView({ contentContainerStyle, ...props }: SheetScrollViewProps) {
  const scrollView = useRef<BottomSheetScrollViewMethods>(null);
  useSheetReach(scrollView);
  const { accessibilityHint } = props;
  useEffect(
    () => describeView(scrollView.current?.getScrollableNode(), accessibilityHint),
    [accessibilityHint],
  );
  return (
    <BottomSheetScrollView
      {...props}
      {...withoutScrollGesture}
      ref={scrollView}
      role="region"
      style={clearOfToolbar}
      contentContainerStyle={[contentContainerStyle, sidewaysIsOurs]}
    />
  );
}

/**
 * Wheel and keyboard raise the sheet before they move its content: the last part of that can't be seen while the
 * sheet is low. At the top of the content the wheel lowers it again. Above the photo it does the same.
 */
function useSheetReach(scrollView: RefObject<BottomSheetScrollViewMethods | null>) {
  const { animatedIndex, snapToIndex } = useBottomSheet();

  useEffect(() => {
    const element = scrollView.current?.getScrollableNode() as HTMLElement;
    const page = element.closest<HTMLElement>('[data-testid^="forecast-layout-"]') ?? element;
    const isLow = () => animatedIndex.get() < 1;
    const followWheel = (event: WheelEvent) => {
      const { deltaX, deltaY, ctrlKey } = event;
      if (ctrlKey || Math.abs(deltaX) > Math.abs(deltaY)) return;
      if (deltaY < 0 && element.scrollTop <= 0) snapToIndex(0);
      if (deltaY <= 0 || !isLow()) return;
      event.preventDefault();
      snapToIndex(1);
    };
    const followFocus = ({ target }: FocusEvent) => {
      if (isLow() && (target as Element).matches(':focus-visible')) snapToIndex(1);
    };
    page.addEventListener('wheel', followWheel, { passive: false });
    element.addEventListener('focusin', followFocus);
    return () => {
      page.removeEventListener('wheel', followWheel);
      element.removeEventListener('focusin', followFocus);
    };
  }, [scrollView, animatedIndex, snapToIndex]);
}
