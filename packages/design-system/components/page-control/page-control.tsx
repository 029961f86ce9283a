/*
 * Draws a row of tappable dots and turns a horizontal drag over them into page changes. The page
 * count and the available width determine the dot width and the number of dots, and from these
 * follow the visible range, the reported size and the pages selected by a drag. The current page
 * belongs to the caller: taps and drags only call `onPageChange`, and the highlight moves when a
 * new `currentPage` comes in.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import { Pressable } from '../../primitives/pressable';
import { createStyles } from '../../theme/create-styles';
import { fitDots, scrubbedPage, visibleDots } from './visible-dots';

export type PageControlProps = {
  numberOfPages: number;
  /** Counted from 0. */
  currentPage: number;
  pageIndicatorTintColor: string;
  currentPageIndicatorTintColor: string;
  hidesForSinglePage?: boolean;
  /** "prominent" adds a pill background, for dots over other content. */
  backgroundStyle?: 'automatic' | 'prominent';
  /**
   * Sets the rendered width, while `maxWidth` only limits it. The dots are fitted to the smaller
   * of the two.
   */
  width?: number;
  maxWidth?: number;
  style?: StyleProp<ViewStyle>;
  /** A non-empty entry replaces the dot of that page with `renderIndicatorImage`. */
  pageIndicatorImages?: readonly (string | null | undefined)[];
  /**
   * Without this function the image entries have no effect and plain dots are drawn.
   */
  renderIndicatorImage?: (entry: string, isCurrent: boolean) => ReactNode;
  /** `index` counts from 1. */
  getAccessibilityLabel?: (index: number, total: number) => string;
  accessibilityHint?: string;
  /** Called for a tap on a dot and for each page passed while scrubbing. */
  onPageChange?: (event: { page: number }) => void;
  onScrubStateChange?: (event: { scrubbing: boolean }) => void;
  /** Reports the control's preferred size. */
  onContentSizeChange?: (event: { width: number; height: number }) => void;
};

const DOT_SIZE = 8;

/**
 * The padding counts on both sides, so a prominent control has 24 points less room for dots.
 */
const backgroundMetrics = {
  automatic: { height: 44, padding: 0 },
  prominent: { height: 32, padding: 12 },
};

/** A dot for each page. Where they don't all fit, those around the current page are shown. */
export function PageControlView({
  numberOfPages,
  currentPage,
  pageIndicatorTintColor,
  currentPageIndicatorTintColor,
  hidesForSinglePage = false,
  backgroundStyle = 'automatic',
  width,
  maxWidth = Infinity,
  style,
  pageIndicatorImages = [],
  renderIndicatorImage,
  getAccessibilityLabel,
  accessibilityHint,
  onPageChange,
  onScrubStateChange,
  onContentSizeChange,
}: PageControlProps) {
  const styles = useStyles();
  const { height, padding } = backgroundMetrics[backgroundStyle];
  // Five prominent dots with a `maxWidth` of 100 have 76 points of room. That is 15 each, raised
  // to the minimum of 17, so four fit and the content width becomes 4 * 17 + 24 = 92.
  const { dotWidth, capacity } = fitDots(numberOfPages, Math.min(width ?? Infinity, maxWidth) - 2 * padding);
  const { first, end } = visibleDots(numberOfPages, currentPage, capacity);
  // Independent of `width`: a caller passes this size back as `width`, and the control could never grow again.
  const preferred = fitDots(numberOfPages, maxWidth - 2 * padding);
  const contentWidth = preferred.capacity * preferred.dotWidth + 2 * padding;

  const isHidden = numberOfPages < 1 || (hidesForSinglePage && numberOfPages === 1);
  // Nothing is reported while the control is hidden. A callback with a new identity also reruns
  // this effect, so it receives the size again even if that is unchanged.
  useEffect(() => {
    if (!isHidden) onContentSizeChange?.({ width: contentWidth, height });
  }, [isHidden, contentWidth, height, onContentSizeChange]);

  // `startPage` is the dot under the finger when the drag began; `page` is the last one reported.
  // A ref suffices, since neither value is rendered.
  const scrub = useRef({ startPage: 0, page: 0 });
  // Activation takes 6 points of horizontal movement, which leaves shorter touches to the dots'
  // own press handling.
  const pan = usePanGesture({
    runOnJS: true,
    activeOffsetX: [-6, 6],
    onBegin: ({ x }) => {
      // With `first` 9, no padding and dots 17 wide, a touch at 40 lies on page 9 + 2 = 11. A
      // touch in the padding can give a page outside the range, which `scrubbedPage` clamps later.
      const touched = first + Math.floor((x - padding) / dotWidth);
      // The start stays fixed for the whole drag, because the visible range can shift as
      // `currentPage` changes. Recording `currentPage` as reported means that a drag starting on
      // another dot reports that dot at its first update.
      scrub.current = { startPage: touched, page: currentPage };
    },
    onActivate: () => onScrubStateChange?.({ scrubbing: true }),
    onUpdate: ({ translationX }) => {
      const page = scrubbedPage(numberOfPages, scrub.current.startPage, translationX, dotWidth);
      // Updates arrive far more often than the page changes; without this check the caller would
      // get the same page repeatedly.
      if (page === scrub.current.page) return;
      scrub.current.page = page;
      onPageChange?.({ page });
    },
    onDeactivate: () => onScrubStateChange?.({ scrubbing: false }),
  });

  // This return has to follow the hooks above, which must run in the same order on every render.
  if (isHidden) return null;

  // `page` is the absolute page and not the position in the row, so as a key it lets a dot keep
  // its identity when the visible range shifts.
  const renderDot = (page: number) => {
    const isCurrent = page === currentPage;
    const image = pageIndicatorImages[page];
    const backgroundColor = isCurrent ? currentPageIndicatorTintColor : pageIndicatorTintColor;
    return (
      <Pressable
        key={page}
        onPress={() => onPageChange?.({ page })}
        width={dotWidth}
        height={height}
        alignItems="center"
        justifyContent="center"
        accessibilityRole="tab"
        accessibilityLabel={getAccessibilityLabel?.(page + 1, numberOfPages)}
        accessibilityHint={accessibilityHint}
        aria-selected={isCurrent}
      >
        {image && renderIndicatorImage ? (
          renderIndicatorImage(image, isCurrent)
        ) : (
          <View style={[styles.dot, { backgroundColor }]} />
        )}
      </Pressable>
    );
  };

  return (
    <GestureDetector gesture={pan}>
      <View
        accessibilityRole="tablist"
        style={[
          styles.dots,
          backgroundStyle === 'prominent' && styles.prominent,
          { width: width ?? contentWidth, height },
          style,
        ]}
      >
        {Array.from({ length: end - first }, (_, index) => renderDot(first + index))}
      </View>
    </GestureDetector>
  );
}

const useStyles = createStyles((theme) => ({
  dots: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  dot: { width: DOT_SIZE, height: DOT_SIZE, borderRadius: DOT_SIZE / 2 },
  prominent: {
    backgroundColor: theme.colors.background['elevation-5'],
    boxShadow: theme.boxShadow.drop['elevation-2'],
    borderRadius: theme.borderRadius.full,
  },
}));
