import {
  Children,
  createContext,
  type ReactElement,
  type Ref,
  useEffect,
  useImperativeHandle,
  useRef,
} from 'react';
import { type HostInstance, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GestureDetector, type PanGesture, usePanGesture } from 'react-native-gesture-handler';
import Animated, {
  cancelAnimation,
  clamp,
  Easing,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { undoStrayScrolling } from './browser-stray-events';
import { releaseVelocity } from './release-velocity';

export type PagerViewHandle = {
  setPage: (index: number) => void;
  setPageWithoutAnimation: (index: number) => void;
};

export type PagerViewProps = {
  ref?: Ref<PagerViewHandle>;
  /** Counted from 0. */
  initialPage?: number;
  /** The gap between two pages, in points. */
  pageMargin?: number;
  /** Called when the page has changed, by a swipe or by a command. */
  onPageSelected: (index: number) => void;
  onScrollStateChange?: (isIdle: boolean) => void;
  nativeID?: string;
  style?: StyleProp<ViewStyle>;
  /** One keyed View per page. */
  children: ReactElement[];
};

const SETTLE_MS = 300;
/** At this velocity, in points per second, a swipe turns the page however short it was. */
const FLICK_VELOCITY = 400;
/** The fraction of a drag beyond the first or last page that the pager follows. */
const OVERDRAG_SHARE = 0.3;

/** The pager's pan gesture, for content that scrolls horizontally itself. */
export const PagerPanContext = createContext<PanGesture | null>(null);

/**
 * Not a scroll-snap container: the sheet's `touch-action` would stop the browser from scrolling a swipe that begins on
 * it.
 */
export function PagerView({
  ref,
  initialPage = 0,
  pageMargin = 0,
  onPageSelected,
  onScrollStateChange,
  nativeID,
  style,
  children,
}: PagerViewProps) {
  // In pages, so that it survives a resize.
  const offset = useSharedValue(initialPage);
  // The page last passed to `onPageSelected`. Null during `setPage`, so that its outcome is always reported.
  const selected = useRef<number | null>(initialPage);
  const drag = useRef({ start: 0, movedAtMs: 0 });
  const root = useRef<HostInstance>(null);
  const lastPage = children.length - 1;

  function arrive(page: number) {
    if (selected.current !== page) {
      selected.current = page;
      onPageSelected(page);
    }
    onScrollStateChange?.(true);
  }

  function turnTo(page: number) {
    onScrollStateChange?.(false);
    const timing = { duration: SETTLE_MS, easing: Easing.out(Easing.cubic) };
    offset.set(withTiming(page, timing, (hasArrived) => hasArrived && arrive(page)));
  }

  useImperativeHandle(ref, () => ({
    setPage(page) {
      // A drag can interrupt the turn and end on the old page, which must then be reported.
      selected.current = null;
      turnTo(page);
    },
    setPageWithoutAnimation(page) {
      cancelAnimation(offset);
      offset.set(page);
      arrive(page);
    },
  }));

  // In react-native-web a view's ref is its DOM element.
  const getElement = () => root.current as unknown as HTMLElement;
  useEffect(() => undoStrayScrolling(getElement()), []);

  const pan = usePanGesture({
    runOnJS: true,
    activeOffsetX: [-10, 10],
    failOffsetY: [-10, 10],
    onActivate() {
      cancelAnimation(offset);
      drag.current.start = offset.get();
      onScrollStateChange?.(false);
    },
    onUpdate({ translationX }) {
      const target = drag.current.start - translationX / (getElement().offsetWidth + pageMargin);
      const clamped = clamp(target, 0, lastPage);
      offset.set(clamped + (target - clamped) * OVERDRAG_SHARE);
      drag.current.movedAtMs = performance.now();
    },
    onDeactivate({ velocityX, canceled }) {
      const from = Math.round(drag.current.start);
      const velocity = releaseVelocity(velocityX, drag.current.movedAtMs);
      const isFlick = Math.abs(velocity) > FLICK_VELOCITY;
      const target = isFlick ? from - Math.sign(velocity) : Math.round(offset.get());
      turnTo(canceled ? from : clamp(clamp(target, from - 1, from + 1), 0, lastPage));
    },
  });

  return (
    <GestureDetector gesture={pan}>
      <View ref={root} nativeID={nativeID} style={[styles.pager, style]}>
        <PagerPanContext value={pan}>
          {Children.map(children, (page, index) => (
            <Page index={index} offset={offset} margin={pageMargin}>
              {page}
            </Page>
          ))}
        </PagerPanContext>
      </View>
    </GestureDetector>
  );
}

type PageProps = { index: number; offset: SharedValue<number>; margin: number; children: ReactElement };

function Page({ index, offset, margin, children }: PageProps) {
  const page = useRef<HostInstance>(null);
  useAnimatedReaction(
    () => Math.abs(index - offset.get()) >= 1,
    (isAway) => {
      // `inert` keeps the keyboard and screen readers off the other pages. `visibility: hidden` is not enough:
      // Reanimated's entering animations leave `visibility: visible` on the cards.
      const element = page.current as unknown as HTMLElement | null;
      // The reaction runs a frame later, when a removed page has already unmounted.
      if (element) element.inert = isAway;
    },
  );
  const position = useAnimatedStyle(() => {
    // Distant pages are parked next to the visible one, so a swipe restyles two pages only.
    const steps = clamp(index - offset.get(), -1, 1);
    return {
      transform: [{ translateX: `${steps * 100}%` }, { translateX: steps * margin }],
      visibility: Math.abs(steps) === 1 ? 'hidden' : 'visible',
    } as ViewStyle;
  });
  return (
    <Animated.View ref={page} style={[StyleSheet.absoluteFill, position]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ pager: { flex: 1, overflow: 'hidden' } });
