import { type ReactNode, useState } from 'react';
import { GestureDetector } from 'react-native-gesture-handler';
import { AdjustableChart, Box, HStack, useTheme } from '@packages/design-system';
import { isFiniteNumber } from '../numbers';
import { AxisLabels } from './axis-labels';
import {
  type ChartDomain,
  getBarHeightPercent,
  getPeakBarHeightPercent,
  HOURLY_BAR_CHART_HEIGHT,
  toHeightPercent,
} from './bar-geometry';
import { HourlyBar } from './hourly-bar';
import type { HourlyBarPoint } from './hourly-points';
import { SlotSpacer } from './slot-spacer';
import { useChartSelection } from './use-chart-selection';

/** From this width on, in points, there is room for five axis labels instead of three. */
const WIDE_CHART_WIDTH = 320;

type HourlyBarChartProps = {
  points: readonly HourlyBarPoint[];
  /** -1 for no selection. */
  selectedIndex: number;
  domain: ChartDomain;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  /** Between two bars, in points. */
  gap?: number;
  /** Adds a row of cells under the bars. */
  renderIndicator?: (point: HourlyBarPoint, index: number) => ReactNode;
  /** The smallest bar of an hour that has a value, and the smallest peak cap, in points. */
  minimumVisibleBarHeight?: number;
  /** The height that the domain's minimum maps to, in points. */
  baselineBarHeight?: number;
  selectedBarColor?: string;
  unselectedBarOpacity?: number;
  showAxisLabels?: boolean;
  axisLabelCount?: number;
  /** Whether the selected hour shows a stub when it has no value. */
  showMissingSelection?: boolean;
  onSelect: (index: number) => void;
};

/** One bar per hour. Controlled: the parent owns the selection. */
export function HourlyBarChart({
  points,
  selectedIndex,
  domain,
  accessibilityLabel,
  accessibilityHint,
  gap,
  renderIndicator,
  minimumVisibleBarHeight = 4,
  baselineBarHeight = 0,
  selectedBarColor,
  unselectedBarOpacity = 0.2,
  showAxisLabels = true,
  axisLabelCount,
  showMissingSelection = true,
  onSelect,
}: HourlyBarChartProps) {
  const { colors, spacing } = useTheme();
  const [isWide, setWide] = useState(false);
  const pointCount = points.length;
  const { gesture, onLayout, selectIndex } = useChartSelection({ pointCount, selectedIndex, onSelect });
  const rowStyle = { columnGap: gap ?? spacing['0.5'] };
  const minimumPercent = toHeightPercent(minimumVisibleBarHeight);

  function renderBar({ id, value, peakValue }: HourlyBarPoint, index: number) {
    const isSelected = index === selectedIndex;
    const hasStub = isFiniteNumber(value) || (isSelected && showMissingSelection);
    return (
      <HourlyBar
        key={id}
        index={index}
        valuePercent={getBarHeightPercent(value, domain, toHeightPercent(baselineBarHeight))}
        peakPercent={getPeakBarHeightPercent(value, peakValue, domain, minimumPercent)}
        minHeight={hasStub ? minimumVisibleBarHeight : 0}
        color={isSelected ? (selectedBarColor ?? colors.background.brand) : colors.foreground.primary}
        opacity={isSelected ? 1 : unselectedBarOpacity}
        onPress={selectIndex}
      />
    );
  }

  return (
    <GestureDetector gesture={gesture}>
      <AdjustableChart
        accessibilityLabel={accessibilityLabel}
        accessibilityHint={accessibilityHint}
        valueText={points[selectedIndex]?.accessibilityLabel}
        selectedIndex={selectedIndex}
        count={pointCount}
        onStep={(step) => selectIndex(Math.max(selectedIndex + step, 0))}
        onLayout={(event) => {
          onLayout(event);
          setWide(event.nativeEvent.layout.width >= WIDE_CHART_WIDTH);
        }}
      >
        <HStack height={HOURLY_BAR_CHART_HEIGHT} style={rowStyle}>
          {points.map(renderBar)}
          <SlotSpacer pointCount={pointCount} testID="hourly-chart-spacer" />
        </HStack>
        {renderIndicator && (
          <HStack testID="hourly-chart-indicators" spacingTop="1" style={rowStyle}>
            {points.map((point, index) => (
              <Box
                key={point.id}
                testID={`hourly-chart-indicator-${index}`}
                flex="1"
                minHeight={16}
                alignItems="center"
                justifyContent="center"
              >
                {renderIndicator(point, index)}
              </Box>
            ))}
            <SlotSpacer pointCount={pointCount} testID="hourly-chart-indicator-spacer" />
          </HStack>
        )}
        {showAxisLabels && <AxisLabels points={points} count={axisLabelCount ?? (isWide ? 5 : 3)} />}
      </AdjustableChart>
    </GestureDetector>
  );
}
