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
import { DEFAULT_MAX_FONT_SCALE, NestedScrollableHost } from '@packages/design-system';
import { useReduceMotion } from '@packages/platform/accessibility';
import { useWindow } from '@packages/platform/window';
import { HourlyScrollTile } from './hourly-scroll-tile';
import {
  contentWidth,
  edgeTapDirection,
  firstVisibleTile,
  type PageDirection,
  pagedOffset,
  type StripViewport,
  TILE_GAP,
  tileHeights,
  tileWidthAt,
} from './scroll-layout';
import { StripScrollView } from './strip-scroll-view';

type HourlyScrollProps = {
  hours: Hour[];
  /** The surrounding card's padding, which the strip cancels to reach the card's edges. */
  cardPadding?: number;
  /** The space before the first and after the last tile. */
  edgePadding?: number;
  /** Called when another tile becomes the first that is at least half visible. */
  onScrollIndexChange?: (index: number) => void;
};

const pageKeys: Record<string, PageDirection> = { ArrowLeft: -1, ArrowRight: 1 };

/** A horizontal strip of hours. It also pages on edge taps, accessibility actions and arrow keys. */
export function HourlyScroll({
  hours,
  cardPadding = 12,
  edgePadding = 12,
  onScrollIndexChange,
}: HourlyScrollProps) {
  const window = useWindow();
  const isMotionReduced = useReduceMotion();
  const scrollView = useRef<ComponentRef<typeof StripScrollView>>(null);
  const viewport = useRef<StripViewport>({ offset: 0, width: 0 });

  const fontScale = Math.min(Math.max(window.fontScale, 1), DEFAULT_MAX_FONT_SCALE);
  const tileWidth = tileWidthAt(fontScale);
  const layout = { tileWidth, count: hours.length, edgePadding };
  const heights = tileHeights(hours);
  // The first render mounts only the tiles that fill the window; a deferred one adds the rest.
  const renderedCount = useDeferredValue(hours.length, Math.ceil(window.width / tileWidth));

  const { isRTL } = I18nManager;
  /** Native scroll offsets count from the left, also in right-to-left layouts. */
  const fromStart = (x: number) => (isRTL ? contentWidth(layout) - viewport.current.width - x : x);

  function scrollByPage(direction: PageDirection) {
    const x = fromStart(pagedOffset(direction, viewport.current, layout));
    scrollView.current?.scrollTo({ x, animated: !isMotionReduced });
  }

  function handleScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const before = firstVisibleTile(viewport.current, layout);
    viewport.current.offset = fromStart(nativeEvent.contentOffset.x);
    const first = firstVisibleTile(viewport.current, layout);
    if (first !== before) onScrollIndexChange?.(first);
  }

  const edgeTap = useTapGesture({
    runOnJS: true,
    maxDistance: 10,
    onDeactivate({ x, canceled }) {
      const direction = edgeTapDirection(x, viewport.current.width, isRTL);
      if (direction && !canceled) scrollByPage(direction === 'later' ? 1 : -1);
    },
  });

  return (
    <GestureDetector gesture={edgeTap}>
      <View
        onLayout={({ nativeEvent }) => {
          viewport.current.width = nativeEvent.layout.width;
        }}
        style={{ marginHorizontal: -cardPadding }}
      >
        <NestedScrollableHost>
          <StripScrollView
            ref={scrollView}
            horizontal
            showsHorizontalScrollIndicator={false}
            onScroll={handleScroll}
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
            {hours.slice(0, renderedCount).map((hour, index) => (
              <HourlyScrollTile
                key={index}
                hour={hour}
                tileWidth={tileWidth}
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
