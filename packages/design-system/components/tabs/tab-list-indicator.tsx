/*
 * Draws one shape beneath the tabs and moves it to the frame of the selected one. The frames come
 * from `tabLayouts`, which the tabs fill as they are laid out, so an effect waits for a usable
 * frame before it animates the position and opacity. With reduced motion nothing is rendered, and
 * the tabs show the selection themselves.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTheme } from '../../theme/theme-runtime';
import { getTabLayerStyle, underlineColor, UNDERLINE_THICKNESS } from './tab-styles';
import { useTabSelectionContext, useTabsVisualContext } from './tabs-context';

const moving = { duration: 240, easing: Easing.bezier(0.2, 0, 0, 1) };
const fading = { duration: 120, easing: Easing.out(Easing.quad) };
const FALLBACK_UNDERLINE = '#7d2eff';

/** Slides to the selected tab: an underline in the primary variant, the tab's background in others. */
export function TabListIndicator() {
  const { selectedId, tabLayouts } = useTabSelectionContext();
  const { variant, reduceMotion } = useTabsVisualContext();
  const theme = useTheme();
  const frame = useSharedValue({ left: 0, top: 0, width: 0, height: 0 });
  const opacity = useSharedValue(0);

  useEffect(() => {
    const selected = selectedId ? tabLayouts.get(selectedId) : undefined;
    // Fades out in place. `frame` keeps its last value, so a later selection slides from there.
    if (reduceMotion || !selected || selected.width <= 0 || selected.height <= 0) {
      opacity.set(withTiming(0, fading));
      return;
    }
    const { x: left, y: top, width, height } = selected;
    frame.set(withTiming({ left, top, width, height }, moving));
    opacity.set(withTiming(1, moving));
  }, [selectedId, tabLayouts, reduceMotion, frame, opacity]);

  const animatedStyle = useAnimatedStyle(
    () => ({ ...frame.get(), opacity: opacity.get() }),
    [frame, opacity],
  );

  // Has to follow the hooks, which must run in every render.
  if (reduceMotion) return null;
  return (
    <Animated.View style={[styles.indicator, animatedStyle]}>
      {variant === 'primary' ? (
        <View style={[styles.underline, { backgroundColor: underlineColor(theme) ?? FALLBACK_UNDERLINE }]} />
      ) : (
        <View style={[styles.surface, getTabLayerStyle(theme, variant, 'on', 'root', 'rest')]} />
      )}
    </Animated.View>
  );
}

/**
 * `flex-end` holds the underline at the bottom of the tab's frame, while `surface` fills the
 * frame. Presses pass through to the tabs.
 */
const styles = StyleSheet.create({
  indicator: {
    position: 'absolute',
    zIndex: 0,
    overflow: 'hidden',
    justifyContent: 'flex-end',
    pointerEvents: 'none',
  },
  underline: { height: UNDERLINE_THICKNESS },
  surface: { flex: 1 },
});
