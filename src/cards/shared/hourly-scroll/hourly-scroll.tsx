import { type ComponentRef, useDeferredValue, useRef } from 'react';
import {
  I18nManager,
  type KeyDownEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  View,
} from 'react-native';
import { GestureDetector, useTapGesture } from 'react-native-gesture-handler';
import type { Hour } from '@/graphql/documents/forecast';
import { DEFAULT_MAX_FONT_SCALE, NestedScrollableHost } from '@design-system';
import { useReduceMotion } from '@platform/accessibility';
import { useWindow } from '@platform/window';
import { HourlyScrollTile } from './hourly-scroll-tile';
import {
  contentWidth,
  edgeTapDirection,
  firstVisibleTile,
  type PageDirection,
  pagedOffset,
  type StripView,
  TILE_GAP,
  tileHeights,
  tileWidthAt,
} from './scroll-layout';
import { StripScrollView } from './strip-scroll-view';

type HourlyScrollProps = {
  hours: Hour[];
  /** The inner spacing of the card around it, which the strip runs through. */
  cardPadding?: number;
  /** The space before the first and after the last tile. */
  edgePadding?: number;
  /** Told the first tile of which at least half shows, whenever that is another one. */
  onScrollIndexChange?: (index: number) => void;
};

const pageKeys: Record<string, PageDirection> = { ArrowLeft: -1, ArrowRight: 1 };

/** The hours side by side. They are scrolled, or paged by a tap near an end, by a screen reader and by arrow keys. */
export function HourlyScroll({
  hours,
  cardPadding = 12,
  edgePadding = 12,
  onScrollIndexChange,
}: HourlyScrollProps) {
  const window = useWindow();
  const isMotionReduced = useReduceMotion();
  const scrollView = useRef<ComponentRef<typeof StripScrollView>>(null);
  const shown = useRef<StripView>({ offset: 0, width: 0 });

  const fontScale = Math.min(Math.max(window.fontScale, 1), DEFAULT_MAX_FONT_SCALE);
  const tileWidth = tileWidthAt(fontScale);
  const layout = { tileWidth, count: hours.length, edgePadding };
  const heights = tileHeights(hours);
  // The tiles that fill the window come first, the others when those are on screen.
  const drawnCount = useDeferredValue(hours.length, Math.ceil(window.width / tileWidth));

  const { isRTL } = I18nManager;
  /** The platform counts from the left in either direction of writing. */
  const fromStart = (x: number) => (isRTL ? contentWidth(layout) - shown.current.width - x : x);

  function scrollByPage(direction: PageDirection) {
    const x = fromStart(pagedOffset(direction, shown.current, layout));
    scrollView.current?.scrollTo({ x, animated: !isMotionReduced });
  }

  function followScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const before = firstVisibleTile(shown.current, layout);
    shown.current.offset = fromStart(nativeEvent.contentOffset.x);
    const first = firstVisibleTile(shown.current, layout);
    if (first !== before) onScrollIndexChange?.(first);
  }

  const edgeTap = useTapGesture({
    runOnJS: true,
    maxDistance: 10,
    onDeactivate({ x, canceled }) {
      const direction = edgeTapDirection(x, shown.current.width, isRTL);
      if (direction && !canceled) scrollByPage(direction === 'later' ? 1 : -1);
    },
  });

  return (
    <GestureDetector gesture={edgeTap}>
      <View
        onLayout={({ nativeEvent }) => {
          shown.current.width = nativeEvent.layout.width;
        }}
        style={{ marginHorizontal: -cardPadding }}
      >
        <NestedScrollableHost>
          <StripScrollView
            ref={scrollView}
            horizontal
            showsHorizontalScrollIndicator={false}
            onScroll={followScroll}
            scrollEventThrottle={16}
            tabIndex={0}
            onKeyDown={(event: KeyDownEvent) => {
              const direction = pageKeys[event.nativeEvent.key];
              if (!direction) return;
              event.preventDefault();
              scrollByPage(direction);
            }}
            contentContainerStyle={{
              ...contentStyle,
              minWidth: contentWidth(layout),
              paddingHorizontal: edgePadding,
            }}
          >
            {hours.slice(0, drawnCount).map((hour, index) => (
              <HourlyScrollTile
                key={index}
                hour={hour}
                width={tileWidth}
                minHeight={heights[index]!}
                fontScale={fontScale}
                isFirst={index === 0}
                isLast={index === hours.length - 1}
                scrollByPage={scrollByPage}
              />
            ))}
          </StripScrollView>
        </NestedScrollableHost>
      </View>
    </GestureDetector>
  );
}

const contentStyle = { minHeight: 136, paddingTop: 8, alignItems: 'flex-end', columnGap: TILE_GAP } as const;
