/*
 * Draws the card tabs with a pill behind them that slides and resizes with the carousel. Tabs
 * report their layout as they are measured, and the pill appears once every tab has one.
 * `position` drives the pill and the label colours on the animation side, while `selectedIndex`
 * only sets the accessibility state. A press just reports its index; the highlight moves when the
 * parent moves `position`.
 */
import { useState } from 'react';
import { type LayoutRectangle, StyleSheet, View } from 'react-native';
import Animated, {
  type DerivedValue,
  Extrapolation,
  interpolate,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { Box, HStack, Pressable, Text } from '@packages/design-system';

/** The carousel's offset counted in cards; fractional while it moves. */
type Position = DerivedValue<number>;
/**
 * Measured per tab because the labels differ in length, and so do the widths that the pill must
 * take.
 */
type TabLayout = Pick<LayoutRectangle, 'x' | 'width'>;

type ShareCardToggleProps = {
  labels: string[];
  /**
   * Changes when a card settles, so it can lag behind `position` during a move.
   */
  selectedIndex: number;
  position: Position;
  onSelect: (index: number) => void;
  accessibilityLabel: string;
  accessibilityHint: string;
};

/** A segmented control whose pill follows the carousel frame by frame. */
export function ShareCardToggle({
  labels,
  selectedIndex,
  position,
  onSelect,
  ...a11y
}: ShareCardToggleProps) {
  // Keyed by tab index, since layout events may arrive in any order. The updater form keeps the
  // entries of tabs that report in the same batch.
  const [layouts, setLayouts] = useState<Record<number, TabLayout>>({});
  // Unmeasured tabs drop out of the list, so its length equals that of `labels` only when all are
  // measured. The pill also needs at least two tabs, because an interpolation takes two points or
  // more.
  const measured = labels.flatMap((_, index) => layouts[index] ?? []);

  return (
    <HStack
      {...a11y}
      accessibilityRole="tablist"
      gap="0.5"
      spacing="px"
      maxWidth="100%"
      backgroundColor="elevation-0"
      borderColor="elevation-0"
      borderWidth="thin"
      borderRadius="full"
    >
      {measured.length === labels.length && measured.length > 1 && (
        <Pill tabs={measured} position={position} />
      )}
      {labels.map((label, index) => (
        <Pressable
          key={label}
          testID={`share-card-tab-${index}`}
          accessibilityRole="tab"
          accessibilityState={{ selected: index === selectedIndex }}
          onPress={() => onSelect(index)}
          onLayout={({ nativeEvent: { layout } }) =>
            setLayouts((previous) => ({ ...previous, [index]: { x: layout.x, width: layout.width } }))
          }
          minWidth={80}
          flexShrink="1"
          spacing="1.5"
          alignItems="center"
          justifyContent="center"
          borderRadius="full"
        >
          <TabLabel label={label} index={index} position={position} />
        </Pressable>
      ))}
    </HStack>
  );
}

/**
 * Interpolates between neighbouring tabs. With tabs at x 1 and 81, of widths 80 and 100, position
 * 0.5 gives x 41 and width 90. Clamping holds the pill on the outer tabs if the position goes past
 * either end.
 */
function Pill({ tabs, position }: { tabs: TabLayout[]; position: Position }) {
  const indices = tabs.map((_, index) => index);
  const widths = tabs.map(({ width }) => width);
  const offsets = tabs.map(({ x }) => x);
  const frame = useAnimatedStyle(() => ({
    width: interpolate(position.get(), indices, widths, Extrapolation.CLAMP),
    transform: [{ translateX: interpolate(position.get(), indices, offsets, Extrapolation.CLAMP) }],
  }));
  return (
    <Animated.View style={[styles.pill, frame]}>
      <Box flex="1" backgroundColor="brand" borderRadius="full" />
    </Animated.View>
  );
}

/** Capped like a header's title, which has the same room. */
const labelProps = {
  variant: 'label2/emphasized',
  numberOfLines: 1,
  adjustsFontSizeToFit: true,
  maxFontSizeMultiplier: 1.5,
} as const;

/**
 * Stacks a white copy of the label over the tertiary one and fades it in as the pill arrives. The
 * copy is hidden from screen readers, so the label is read once.
 */
function TabLabel({ label, index, position }: { label: string; index: number; position: Position }) {
  // At position 0.25 the white copy has opacity 0.75 on tab 0 and 0.25 on tab 1. Tabs a full step
  // or more away stay at 0.
  const highlight = useAnimatedStyle(() => ({ opacity: Math.max(0, 1 - Math.abs(position.get() - index)) }));
  return (
    <View style={styles.label}>
      <Text {...labelProps} color="tertiary">
        {label}
      </Text>
      <Animated.View aria-hidden style={[StyleSheet.absoluteFill, styles.overlay, highlight]}>
        <Text {...labelProps} color="always/white">
          {label}
        </Text>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  // A tab's x is measured from outside the row's border, an absolute position from inside it.
  pill: { position: 'absolute', top: 1, bottom: 1, left: -1, pointerEvents: 'none' },
  label: { maxWidth: '100%' },
  overlay: { pointerEvents: 'none' },
});
