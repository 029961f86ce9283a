import { type ComponentProps, useState } from 'react';
import { type LayoutChangeEvent, Pressable } from 'react-native';

const MIN_TARGET_SIZE = 48;

const missing = (size: number) => Math.max(0, MIN_TARGET_SIZE - size) / 2;

/** Extends the touch target of a control to 48 points. In a browser public/index.html does the same. */
export function PlatformPressable({ onLayout, tabIndex, ...props }: ComponentProps<typeof Pressable>) {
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
      onLayout={handleLayout}
    />
  );
}
