import { BottomSheetScrollView, useScrollEventsHandlersDefault } from '@gorhom/bottom-sheet';
import { type AnimatedRef, setNativeProps, useSharedValue } from 'react-native-reanimated';
import type { SheetScrollViewProps } from './sheet-scroll-view';

/**
 * The content stretches at its end, but not at its top: there a pull moves the sheet. The kit's own setting is to
 * stretch nowhere.
 */
const useScrollEvents: typeof useScrollEventsHandlersDefault = (scrollView, contentOffsetY) => {
  const kit = useScrollEventsHandlersDefault(scrollView, contentOffsetY);
  const stretches = useSharedValue(false);
  return {
    ...kit,
    handleOnScroll(event, context) {
      'worklet';
      const isScrolled = event.contentOffset.y > 0;
      if (isScrolled !== stretches.get()) {
        stretches.set(isScrolled);
        setNativeProps(scrollView as unknown as AnimatedRef<never>, {
          overScrollMode: isScrolled ? 'auto' : 'never',
        });
      }
      kit.handleOnScroll?.(event, context);
    },
  };
};

/** The scrolling content of the sheet. */
export const SheetScrollView = (props: SheetScrollViewProps) => (
  <BottomSheetScrollView {...props} scrollEventsHandlersHook={useScrollEvents} />
);
