import { type ReactElement, use, useEffect, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import { GestureDetector, GestureStateManager, usePanGesture } from 'react-native-gesture-handler';
import { PagerPanContext } from '@packages/platform/pager-view';

export type NestedScrollableHostProps = {
  style?: StyleProp<ViewStyle>;
  /** A horizontal `ScrollView` from react-native-gesture-handler. */
  children: ReactElement;
};

type Point = { x: number; y: number };

/** The drag distance at which its direction is decided, in points. */
const DIRECTION_THRESHOLD = 8;

/** Whether the scroller inside `host` can still scroll for a horizontal drag of this sign. */
function canScroll(host: HTMLElement, distance: number): boolean {
  const row = [...host.querySelectorAll('*')].find((element) => element.scrollWidth > element.clientWidth);
  if (!row) return false;
  return distance > 0 ? row.scrollLeft > 0 : row.scrollLeft + row.clientWidth < row.scrollWidth - 1;
}

/** Lets a horizontal scroller work inside the pager: a drag turns the page only at the scroller's end. */
export function NestedScrollableHost({ style, children }: NestedScrollableHostProps) {
  const pagerPan = use(PagerPanContext);
  const view = useRef<HostInstance>(null);
  const start = useRef<Point>({ x: 0, y: 0 });
  const offsetFromStart = ({ x, y }: Point) => ({ x: x - start.current.x, y: y - start.current.y });
  // In react-native-web a view's ref is its DOM element.
  const getHost = () => view.current as unknown as HTMLElement;

  // Blocks the pager's pan while the scroller can scroll.
  const claim = usePanGesture({
    runOnJS: true,
    manualActivation: true,
    block: pagerPan ?? undefined,
    onTouchesDown: ({ allTouches: [touch] }) => {
      if (touch) start.current = { x: touch.absoluteX, y: touch.absoluteY };
    },
    onTouchesMove: ({ handlerTag, allTouches: [touch] }) => {
      if (!touch) return;
      const { x, y } = offsetFromStart({ x: touch.absoluteX, y: touch.absoluteY });
      if (Math.max(Math.abs(x), Math.abs(y)) < DIRECTION_THRESHOLD) return;
      const shouldScroll = Math.abs(x) > Math.abs(y) && canScroll(getHost(), x);
      if (shouldScroll) GestureStateManager.activate(handlerTag);
      else GestureStateManager.fail(handlerTag);
    },
  });

  useEffect(() => {
    const host = getHost();
    // An enclosing sheet calls `preventDefault` on touchmove, which stops native scrolling: keep the event from it.
    const hideFromSheet = (event: TouchEvent) => {
      const [touch] = event.touches;
      if (!touch) return;
      const { x, y } = offsetFromStart({ x: touch.clientX, y: touch.clientY });
      if (Math.abs(x) <= Math.abs(y)) return;
      if (canScroll(host, x)) event.stopPropagation();
      else if (event.cancelable) event.preventDefault();
    };
    host.addEventListener('touchmove', hideFromSheet, { passive: false });
    return () => host.removeEventListener('touchmove', hideFromSheet);
  }, []);

  return (
    <GestureDetector gesture={claim}>
      <View ref={view} style={style}>
        {children}
      </View>
    </GestureDetector>
  );
}
