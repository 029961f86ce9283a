import {
  BottomSheetScrollView,
  type BottomSheetScrollViewMethods,
  useBottomSheetInternal,
} from '@gorhom/bottom-sheet';
import { type ComponentProps, type RefObject, useEffect, useRef } from 'react';
import { scheduleOnUI } from 'react-native-worklets';
import { describeView } from '@packages/platform/accessibility';
import { GESTURE_SOURCE } from './sheet-internals';

export type SheetScrollViewProps = Pick<
  ComponentProps<typeof BottomSheetScrollView>,
  'children' | 'testID' | 'accessibilityLabel' | 'contentContainerStyle'
> & { accessibilityHint?: string };

/** BottomSheet's native scroll gesture would take every quick horizontal swipe from the pager. */
const withoutScrollGesture = { nativeGesture: undefined };
/** Otherwise the browser handles horizontal swipes itself and cancels the pager's gesture. */
const verticalPanOnly = { touchAction: 'pan-y' } as object;
/** Scrolls a focused element clear of the toolbar. */
const clearOfToolbar = { scrollPaddingBottom: 100 } as object;

export function SheetScrollView({ contentContainerStyle, ...props }: SheetScrollViewProps) {
  const scrollView = useRef<BottomSheetScrollViewMethods>(null);
  useWheelAndKeyboardSnap(scrollView);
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
      contentContainerStyle={[contentContainerStyle, verticalPanOnly]}
    />
  );
}

/**
 * Wheel and keyboard focus raise the sheet before they scroll it, since the content's end is off screen while it is
 * low. At the top of the content the wheel lowers it again. The wheel also works over the photo.
 */
function useWheelAndKeyboardSnap(scrollView: RefObject<BottomSheetScrollViewMethods | null>) {
  const { animatedIndex, animatedDetentsState, animateToPosition } = useBottomSheetInternal();

  useEffect(() => {
    const element = scrollView.current?.getScrollableNode() as HTMLElement;
    const page = element.closest<HTMLElement>('[data-testid^="forecast-layout-"]') ?? element;
    const isLow = () => animatedIndex.get() < 1;
    // BottomSheet's own `snapToIndex` reads the detent a frame before it moves, and the header may grow in between.
    const snapToIndex = (index: number) =>
      scheduleOnUI(() => {
        const detent = animatedDetentsState.get().detents?.[index];
        if (detent !== undefined) animateToPosition(detent, GESTURE_SOURCE);
      });
    const handleWheel = (event: WheelEvent) => {
      const { deltaX, deltaY, ctrlKey } = event;
      if (ctrlKey || Math.abs(deltaX) > Math.abs(deltaY)) return;
      if (deltaY < 0 && element.scrollTop <= 0) snapToIndex(0);
      if (deltaY <= 0 || !isLow()) return;
      event.preventDefault();
      snapToIndex(1);
    };
    const handleFocus = ({ target }: FocusEvent) => {
      if (isLow() && (target as Element).matches(':focus-visible')) snapToIndex(1);
    };
    page.addEventListener('wheel', handleWheel, { passive: false });
    element.addEventListener('focusin', handleFocus);
    return () => {
      page.removeEventListener('wheel', handleWheel);
      element.removeEventListener('focusin', handleFocus);
    };
  }, [scrollView, animatedIndex, animatedDetentsState, animateToPosition]);
}
