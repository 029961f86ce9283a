/*
 * Overlays the hourly bars with one or two dashed lines and their values. Each value is turned
 * into a height on the same scale as the bars, from 0 at the bottom to `maximum` at the top, so
 * `maximum` must be above 0. The overlay lies absolutely over the chart and ignores pointer
 * events, which leaves scrubbing to the bars below. Screen readers get the values as one label,
 * and the drawing itself is hidden from them.
 */
import { Fragment } from 'react';
import { StyleSheet } from 'react-native';
import Svg, { Line, Text } from 'react-native-svg';
import { SpokenView, useFontScale, useTheme } from '@packages/design-system';
import { CHART_LABEL_MAX_FONT_SCALE } from '../../hourly-chart/axis-labels';
import { HOURLY_BAR_CHART_HEIGHT } from '../../hourly-chart/bar-geometry';

/** Dashed guide lines over the bars, at the top of the domain and at a category boundary below it. */
export function AirQualityChartGrid({ maximum, anchor }: { maximum: number; anchor: number | null }) {
  const { colors, spacing, typography } = useTheme();
  const { fontScale } = useFontScale();
  // An anchor equal to the maximum would draw the same line twice and repeat a React key, so it is
  // left out.
  const values = anchor !== null && anchor < maximum ? [maximum, anchor] : [maximum];
  const { fontFamily, fontWeight, letterSpacing } = typography.caption2;
  // SVG text takes a plain size, so the user's font scale is applied by hand and capped to keep
  // the labels small enough for the chart.
  const fontSize = typography.caption2.fontSize * Math.min(fontScale, CHART_LABEL_MAX_FONT_SCALE);

  return (
    <SpokenView accessibilityLabel={values.join(', ')} pointerEvents="none" style={styles.grid}>
      <Svg width="100%" height={HOURLY_BAR_CHART_HEIGHT} aria-hidden>
        {values.map((value) => {
          // The half point puts a line of width 1 on whole pixels.
          const y = (1 - value / maximum) * HOURLY_BAR_CHART_HEIGHT + 0.5;
          const font = { fontFamily, fontWeight, fontSize, letterSpacing };
          // The text ends at the right edge and its baseline lies below the line by the font size
          // and a small gap. With a maximum of 150 and an anchor of 50, the lines are at 0 and two
          // thirds of the height, and the top label still falls inside the drawing.
          const label = {
            ...font,
            x: '100%',
            dx: -1,
            y: y + spacing['1'] + fontSize,
            textAnchor: 'end',
          } as const;
          // SVG paints in document order, so the outlined copy of the label must come before the
          // filled one.
          return (
            <Fragment key={value}>
              <Line
                x1={0}
                x2="100%"
                y1={y}
                y2={y}
                stroke={colors.spectrum['carbon-8']}
                strokeOpacity={0.45}
                strokeWidth={1}
                strokeDasharray="4 2"
              />
              {/* A halo in the card's colour keeps the label legible over a bar. */}
              <Text
                {...label}
                fill="none"
                stroke={colors.background['elevation-1']}
                strokeWidth={2}
                strokeLinejoin="round"
              >
                {value}
              </Text>
              <Text {...label} fill={colors.foreground.tertiary}>
                {value}
              </Text>
            </Fragment>
          );
        })}
      </Svg>
    </SpokenView>
  );
}

const styles = StyleSheet.create({
  grid: { position: 'absolute', top: 0, left: 0, right: 0, height: HOURLY_BAR_CHART_HEIGHT },
});
