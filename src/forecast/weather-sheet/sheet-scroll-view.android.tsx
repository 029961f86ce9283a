import { BottomSheetScrollView, useScrollEventsHandlersDefault } from '@gorhom/bottom-sheet';
import { type AnimatedRef, setNativeProps, useSharedValue } from 'react-native-reanimated';
import type { SheetScrollViewProps } from './sheet-scroll-view';

/**
 * Enables over-scroll only while the content is scrolled: at its top, a pull moves the sheet instead. BottomSheet
 * disables it everywhere by default.
 */
const useSheetScrollEvents: typeof useScrollEventsHandlersDefault = (scrollView, contentOffsetY) => {
  const defaults = useScrollEventsHandlersDefault(scrollView, contentOffsetY);
  const bounces = useSharedValue(false);
  return {
    ...defaults,
    handleOnScroll(event, context) {
      'worklet';
      const isScrolled = event.contentOffset.y > 0;
      if (isScrolled !== bounces.get()) {
        bounces.set(isScrolled);
        setNativeProps(scrollView as unknown as AnimatedRef<never>, {
          overScrollMode: isScrolled ? 'auto' : 'never',
        });
      }
      defaults.handleOnScroll?.(event, context);
    },
  };
};

export const SheetScrollView = (props: SheetScrollViewProps) => (
  <BottomSheetScrollView {...props} scrollEventsHandlersHook={useSheetScrollEvents} />
);
