import { StyleSheet, type TextStyle, View } from 'react-native';
import { Text } from '@packages/design-system';
import { getHourlyAxisLabelPositionPercent, getSlotCount } from './bar-geometry';
import { getHourlyAxisLabelIndices, type HourlyBarPoint } from './hourly-points';

export const AXIS_LABEL_ROW_HEIGHT = 18;
/** Chart labels sit in fixed-size boxes, so their font scale is capped. */
export const CHART_LABEL_MAX_FONT_SCALE = 1.25;
const LABEL_WIDTH = 64;

/** The time labels under the bars. The outermost two align with the chart's edges, unless it is padded. */
export function AxisLabels({ points, count }: { points: readonly HourlyBarPoint[]; count: number }) {
  const slotCount = getSlotCount(points.length);
  const indices = [...getHourlyAxisLabelIndices(points, count)];

  function placementOf(index: number): TextStyle {
    const isPadded = slotCount > points.length;
    if (!isPadded && index === indices[0]) return { left: 0, textAlign: 'left' };
    if (!isPadded && index === indices.at(-1)) return { right: 0, textAlign: 'right' };
    const centre = getHourlyAxisLabelPositionPercent(index, slotCount);
    return { left: `${centre}%`, marginLeft: -LABEL_WIDTH / 2, textAlign: 'center' };
  }

  return (
    <View style={styles.row} aria-hidden>
      {indices
        .filter((index) => points[index]?.timeLabel)
        .map((index) => (
          <Text
            key={index}
            variant="caption1"
            color="secondary"
            numberOfLines={1}
            maxFontSizeMultiplier={CHART_LABEL_MAX_FONT_SCALE}
            style={[styles.label, placementOf(index)]}
          >
            {points[index]?.timeLabel}
          </Text>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: AXIS_LABEL_ROW_HEIGHT },
  label: { position: 'absolute', top: 4, width: LABEL_WIDTH },
});
