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
import { scheduleOnRN } from 'react-native-worklets';
import { POLLEN_KINDS, type PollenKind } from '@/weather/pollen-kinds';
import { createStyles } from '@packages/design-system';
import { KindTab, type KindTabsProps } from './kind-tab';

const TAB_COUNT = POLLEN_KINDS.length;
const SNAP_TIMING = { duration: 200, easing: Easing.out(Easing.quad) };

/** A segmented control whose selection pill can be dragged. */
export function KindToggle({ onDrag, ...props }: KindTabsProps & { onDrag: (kind: PollenKind) => void }) {
  const styles = useStyles();
  const selectedIndex = POLLEN_KINDS.indexOf(props.selectedKind);
  const tabWidth = useSharedValue(0);
  /** In tabs rather than points, so that a change of width needs no correction. */
  const pillOffset = useSharedValue(selectedIndex);
  const dragStart = useSharedValue(selectedIndex);

  useEffect(() => pillOffset.set(withTiming(selectedIndex, SNAP_TIMING)), [pillOffset, selectedIndex]);

  const selectIndex = (index: number) => onDrag(POLLEN_KINDS[index]!);
  const { isRTL } = I18nManager;
  const gesture = usePanGesture({
    testID: 'pollen-toggle',
    activeOffsetX: [-8, 8],
    // A vertical drag scrolls the sheet.
    failOffsetY: [-5, 5],
    // @ts-expect-error Untyped. By default a browser cannot scroll with a touch that begins here.
    touchAction: 'pan-y',
    onActivate: () => dragStart.set(pillOffset.get()),
    onUpdate({ translationX }) {
      const tabsMoved = translationX / Math.max(tabWidth.get(), 1);
      pillOffset.set(clamp(dragStart.get() + (isRTL ? -tabsMoved : tabsMoved), 0, TAB_COUNT - 1));
    },
    onDeactivate() {
      const index = Math.round(pillOffset.get());
      pillOffset.set(withTiming(index, SNAP_TIMING));
      if (index !== selectedIndex) scheduleOnRN(selectIndex, index);
    },
  });

  const measure = ({ nativeEvent }: LayoutChangeEvent) => tabWidth.set(nativeEvent.layout.width / TAB_COUNT);
  const pillMotion = useAnimatedStyle(() => {
    const offset = pillOffset.get() * tabWidth.get();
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

const useStyles = createStyles((theme) => ({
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
    width: `${100 / TAB_COUNT}%`,
    borderRadius: theme.borderRadius.full,
    backgroundColor: theme.colors.spectrum['carbon-12'],
  },
}));
