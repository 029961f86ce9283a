import { useEffect } from 'react';
import { I18nManager, type LayoutChangeEvent, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, {
  clamp,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { StyleSheet } from 'react-native-unistyles';
import { scheduleOnRN } from 'react-native-worklets';
import { POLLEN_KINDS, type PollenKind } from '@/weather/pollen-kinds';
import { KindTab, type KindTabsProps } from './kind-tab';

const LAST = POLLEN_KINDS.length - 1;
const SNAP_TIMING = { duration: 200, easing: Easing.out(Easing.quad) };

/** The kinds side by side. The pill behind the chosen one can be dragged to another. */
export function KindToggle({ onDrag, ...props }: KindTabsProps & { onDrag: (kind: PollenKind) => void }) {
  const selectedIndex = POLLEN_KINDS.indexOf(props.selectedKind);
  const tabWidth = useSharedValue(0);
  /** Counted in tabs, so it holds for every width. */
  const position = useSharedValue(selectedIndex);
  const dragStart = useSharedValue(selectedIndex);

  useEffect(() => position.set(withTiming(selectedIndex, SNAP_TIMING)), [position, selectedIndex]);

  const choose = (index: number) => onDrag(POLLEN_KINDS[index]!);
  const { isRTL } = I18nManager;
  const gesture = usePanGesture({
    testID: 'pollen-toggle',
    activeOffsetX: [-8, 8],
    // Up or down is a scroll of the sheet.
    failOffsetY: [-5, 5],
    onActivate: () => dragStart.set(position.get()),
    onUpdate({ translationX }) {
      const way = translationX / Math.max(tabWidth.get(), 1);
      position.set(clamp(dragStart.get() + (isRTL ? -way : way), 0, LAST));
    },
    onDeactivate() {
      const index = Math.round(position.get());
      position.set(withTiming(index, SNAP_TIMING));
      if (index !== selectedIndex) scheduleOnRN(choose, index);
    },
  });

  const measure = ({ nativeEvent }: LayoutChangeEvent) =>
    tabWidth.set(nativeEvent.layout.width / POLLEN_KINDS.length);
  const pillMotion = useAnimatedStyle(() => {
    const offset = position.get() * tabWidth.get();
    return { transform: [{ translateX: isRTL ? -offset : offset }] };
  });
  return (
    <GestureDetector gesture={gesture}>
      <View style={styles.toggle}>
        <View accessibilityRole="tablist" style={styles.tabs} onLayout={measure}>
          <Animated.View style={[styles.pill, pillMotion]} />
          {POLLEN_KINDS.map((kind) => (
            <KindTab key={kind} {...props} kind={kind} borderRadius="full" style={styles.tab} />
          ))}
        </View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create((theme) => ({
  toggle: {
    padding: theme.spacing['0.5'],
    borderWidth: theme.borderWidth.thin,
    borderColor: theme.colors.line['elevation-0'],
    borderRadius: theme.borderRadius.full,
    backgroundColor: theme.colors.background['elevation-0'],
  },
  tabs: { flexDirection: 'row' },
  tab: { flex: 1, minWidth: 0 },
  pill: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    width: `${100 / POLLEN_KINDS.length}%`,
    borderRadius: theme.borderRadius.full,
    backgroundColor: theme.colors.spectrum['carbon-12'],
  },
}));
