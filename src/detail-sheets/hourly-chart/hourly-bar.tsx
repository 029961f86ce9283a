import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable, themes } from '@packages/design-system';

const PEAK_OPACITY_FACTOR = 0.6;

type HourlyBarProps = {
  index: number;
  valuePercent: number;
  peakPercent: number;
  /** In points. */
  minHeight: number;
  color: string;
  opacity: number;
  onPress: (index: number) => void;
};

/** Takes primitive props only, so a change of selection re-renders two bars, not all of them. */
export const HourlyBar = memo(function HourlyBar({
  index,
  valuePercent,
  peakPercent,
  minHeight,
  color: backgroundColor,
  opacity,
  onPress,
}: HourlyBarProps) {
  const hasPeak = peakPercent > 0;
  return (
    <Pressable
      testID={`hourly-bar-${index}`}
      accessible={false}
      tabIndex={-1}
      onPress={() => onPress(index)}
      flex="1"
      justifyContent="flex-end"
    >
      {hasPeak && (
        <View
          testID={`hourly-bar-peak-${index}`}
          style={[
            styles.roundTop,
            { height: `${peakPercent}%`, backgroundColor, opacity: opacity * PEAK_OPACITY_FACTOR },
          ]}
        />
      )}
      <View
        testID={`hourly-bar-value-${index}`}
        style={[
          styles.roundBottom,
          !hasPeak && styles.roundTop,
          { height: `${valuePercent}%`, minHeight, backgroundColor, opacity },
        ]}
      />
    </Pressable>
  );
});

const radius = themes.dark.borderRadius.xs;

const styles = StyleSheet.create({
  roundTop: { borderTopLeftRadius: radius, borderTopRightRadius: radius },
  roundBottom: { borderBottomLeftRadius: radius, borderBottomRightRadius: radius },
});
