import { type ComponentProps, useState } from 'react';
import { type GestureResponderEvent, type LayoutChangeEvent, Pressable } from 'react-native';
import { createStrayPressCheck } from '@packages/platform/stray-press';

const MIN_TARGET_SIZE = 48;

const isStrayPress = createStrayPressCheck();

const missing = (size: number) => Math.max(0, MIN_TARGET_SIZE - size) / 2;

/**
 * Extends the touch target of a control to 48 points, and ignores stray presses. In a browser, public/index.html and
 * `preventStrayClicks` do the same.
 */
export function PlatformPressable({
  onLayout,
  onPress,
  tabIndex,
  ...props
}: ComponentProps<typeof Pressable>) {
  const [horizontal, setHorizontal] = useState(0);
  const [vertical, setVertical] = useState(0);
  const role = props.role ?? props.accessibilityRole;

  function handleLayout(event: LayoutChangeEvent) {
    const { width, height } = event.nativeEvent.layout;
    // Tabs stand side by side and would cover each other.
    if (role && role !== 'tab') setHorizontal(missing(width));
    if (role) setVertical(missing(height));
    onLayout?.(event);
  }

  function handlePress(event: GestureResponderEvent) {
    // A screen reader's press has no position, and is never stray.
    const { pageX: x, pageY: y, timestamp: timeMs } = event.nativeEvent;
    if (!isStrayPress({ x, y, timeMs, control: event.currentTarget })) onPress?.(event);
  }

  const hitSlop =
    horizontal || vertical
      ? { top: vertical, bottom: vertical, left: horizontal, right: horizontal }
      : undefined;
  return (
    <Pressable
      hitSlop={hitSlop}
      {...props}
      // A view out of the tab order is not clickable: a screen reader taps at its centre, on whatever lies there.
      tabIndex={props.accessible === false ? tabIndex : undefined}
      onPress={onPress && handlePress}
      onLayout={handleLayout}
    />
  );
}
