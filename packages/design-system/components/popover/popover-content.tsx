/*
 * Mounts the popover's panel in its overlay, measures it and animates it in and out. The overlay
 * reports the viewport size and the surface reports the panel's natural size; both are kept in
 * state and feed the position calculation. Only when the trigger, panel and layer are ready does
 * the progress value run to 1. Closing runs it back to 0, and the panel is unmounted afterwards.
 */
import { useEffect, useState } from 'react';
import { Easing, useAnimatedStyle, useDerivedValue, withTiming } from 'react-native-reanimated';
import { sideOf, type Size } from './anchored-position';
import { usePopoverContext } from './popover-context';
import { PopoverPortalLayer } from './popover-portal-layer';
import { PopoverSurface, type PanelProps } from './popover-surface';
import { useAnchoredPosition } from './use-anchored-position';

const arrowSize = { arrowHeight: 12, arrowWidth: 22 };
const ANIMATION_MS = 200;
const MAX_SLIDE = 12;
const easing = Easing.out(Easing.ease);

const noSize: Size = { width: 0, height: 0 };
/**
 * An undefined `a` makes the first comparison false, so `a.height` is not reached. The layout
 * callbacks use this to return the known object, which lets React skip a needless state update.
 */
const isSameSize = (a: Size | undefined, b: Size) => a?.width === b.width && a.height === b.height;

/** The popover's panel. It mounts invisibly, is measured, then fades in at its position. */
export function PopoverContent(panelProps: PanelProps) {
  const popover = usePopoverContext();
  const { open, hideArrow, offset, reduceMotion, useFullWindowOverlay } = popover;
  const [naturalSize, setNaturalSize] = useState(noSize);
  const [viewportSize, setViewportSize] = useState<Size>();
  // Clearing the size on unmount makes the next opening wait for a new measurement before it fades
  // in.
  const isMounted = useMountedUntilClosed(open, reduceMotion, () => setNaturalSize(noSize));

  // The arrow needs its own space between trigger and panel: an offset of 9 becomes 21. The height
  // is capped by the caller's `maxHeight` so that the choice of side uses the height that can
  // really appear.
  const position = useAnchoredPosition({
    ...popover,
    ...arrowSize,
    offset: hideArrow ? offset : offset + arrowSize.arrowHeight,
    contentSize: { ...naturalSize, height: Math.min(naturalSize.height, panelProps.maxHeight ?? Infinity) },
    viewportSize,
  });
  // With `useFullWindowOverlay` the panel may appear before the layer has been measured; otherwise
  // a viewport with a real size is required.
  const hasLayer =
    useFullWindowOverlay || (viewportSize && viewportSize.width > 0 && viewportSize.height > 0);
  const isShown = Boolean(open && position.anchorReady && naturalSize.height > 0 && hasLayer);

  const duration = reduceMotion ? 0 : ANIMATION_MS;
  const progress = useDerivedValue(
    () => withTiming(isShown ? 1 : 0, { duration, easing }),
    [isShown, duration],
  );
  const side = sideOf(position.resolvedPlacement);
  // The panel starts a little nearer to its trigger.
  const slide = Math.min(offset, MAX_SLIDE) * (side === 'top' || side === 'start' ? 1 : -1);
  const isVertical = side === 'top' || side === 'bottom';
  // For a panel below its trigger and an offset of 9, the shift runs from -9 to 0 while the scale
  // grows from 0.97 to 1.
  const animatedStyle = useAnimatedStyle(() => {
    const shown = progress.get();
    const shift = slide * (1 - shown);
    return {
      opacity: shown,
      transform: [{ scale: 0.97 + 0.03 * shown }, isVertical ? { translateY: shift } : { translateX: shift }],
    };
  }, [progress, slide, isVertical]);

  if (!isMounted) return null;

  return (
    <PopoverPortalLayer
      accessibilityLabel={panelProps.accessibilityLabel}
      onLayout={(size) => setViewportSize((known) => (isSameSize(known, size) ? known : size))}
    >
      <PopoverSurface
        {...panelProps}
        {...arrowSize}
        position={position}
        animatedStyle={animatedStyle}
        onMeasure={(size) => setNaturalSize((known) => (isSameSize(known, size) ? known : size))}
      />
    </PopoverPortalLayer>
  );
}

/** Keeps the panel mounted during its exit animation. */
function useMountedUntilClosed(open: boolean, reduceMotion: boolean, onUnmount: () => void): boolean {
  const [isMounted, setMounted] = useState(open);
  // Setting state during rendering makes React render again at once, so the panel is mounted in
  // the same commit in which `open` becomes true.
  if (open && !isMounted) setMounted(true);

  useEffect(() => {
    if (open || !isMounted) return;
    const unmount = () => {
      setMounted(false);
      onUnmount();
    };
    if (reduceMotion) return unmount();
    const timer = setTimeout(unmount, ANIMATION_MS);
    // Reopening during the exit animation cancels the timer, and the panel stays mounted.
    return () => clearTimeout(timer);
  }, [open, isMounted, reduceMotion, onUnmount]);

  return isMounted;
}
