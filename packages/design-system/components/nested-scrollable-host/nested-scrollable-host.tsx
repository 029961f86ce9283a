import { type ReactElement, use, useEffect, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import { GestureDetector, GestureStateManager, usePanGesture } from 'react-native-gesture-handler';
import { PagerPanContext } from '@platform/pager-view';

export type NestedScrollableHostProps = {
  style?: StyleProp<ViewStyle>;
  /** A `ScrollView` of the gesture kit that scrolls sideways. */
  children: ReactElement;
};

type Point = { x: number; y: number };

/** From this distance on it is clear where a finger is going, in points. */
const DECIDING_DISTANCE = 8;

/** Whether the row in the host can still follow a finger that goes this way. */
function canFollow(host: HTMLElement, distance: number): boolean {
  const row = [...host.querySelectorAll('*')].find((element) => element.scrollWidth > element.clientWidth);
  if (!row) return false;
  return distance > 0 ? row.scrollLeft > 0 : row.scrollLeft + row.clientWidth < row.scrollWidth - 1;
}

/** Lets a row scroll sideways within a pager: only at the row's end does a drag turn the page. */
export function NestedScrollableHost({ style, children }: NestedScrollableHostProps) {
  const pagerPan = use(PagerPanContext);
  const view = useRef<HostInstance>(null);
  const start = useRef<Point>({ x: 0, y: 0 });
  const wayTo = ({ x, y }: Point) => ({ x: x - start.current.x, y: y - start.current.y });
  // In a browser a view's reference is its element.
  const getHost = () => view.current as unknown as HTMLElement;

  // Takes the drag from the pager as long as the row can follow it.
  const claim = usePanGesture({
    runOnJS: true,
    manualActivation: true,
    block: pagerPan ?? undefined,
    onTouchesDown: ({ allTouches: [touch] }) => {
      if (touch) start.current = { x: touch.absoluteX, y: touch.absoluteY };
    },
    onTouchesMove: ({ handlerTag, allTouches: [touch] }) => {
      if (!touch) return;
      const { x, y } = wayTo({ x: touch.absoluteX, y: touch.absoluteY });
      if (Math.max(Math.abs(x), Math.abs(y)) < DECIDING_DISTANCE) return;
      const isOurs = Math.abs(x) > Math.abs(y) && canFollow(getHost(), x);
      if (isOurs) GestureStateManager.activate(handlerTag);
      else GestureStateManager.fail(handlerTag);
    },
  });

  useEffect(() => {
    const host = getHost();
    // A sheet around the row forbids the browser to scroll what begins on it, unless it doesn't hear of the drag.
    const hideFromSheet = (event: TouchEvent) => {
      const [touch] = event.touches;
      if (!touch) return;
      const { x, y } = wayTo({ x: touch.clientX, y: touch.clientY });
      if (Math.abs(x) <= Math.abs(y)) return;
      if (canFollow(host, x)) event.stopPropagation();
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
