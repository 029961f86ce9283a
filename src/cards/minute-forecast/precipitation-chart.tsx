import { View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { useScrubGesture } from '@/detail-sheets/chart-scrub/use-scrub-gesture';
import type { MinuteInterval } from '@/graphql/documents/forecast';
import { useTranslation } from '@/i18n';
import { AdjustableChart, createStyles, HStack, Text, type TextProps, VStack } from '@packages/design-system';
import { barHeight, CHART_HEIGHT, describeInterval, stepSelection } from './interval';

type PrecipitationChartProps = {
  intervals: MinuteInterval[];
  selectedIndex: number;
  /** The accessibility value while nothing is selected. */
  summary: string | null;
  onSelect: (index: number) => void;
  onScrubEnd: () => void;
};

const bands = ['minuteForecast.heavy', 'minuteForecast.moderate', 'minuteForecast.light'] as const;
const gridLines = bands.map((_, band) => Math.round((band / bands.length) * CHART_HEIGHT));

/** One bar per interval, selectable by scrubbing. */
export function PrecipitationChart({
  intervals,
  selectedIndex,
  summary,
  onSelect,
  onScrubEnd,
}: PrecipitationChartProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const count = intervals.length;
  const selected = intervals[selectedIndex];
  const { gesture, onLayout } = useScrubGesture({
    count,
    onIndexChange: onSelect,
    onEnd: onScrubEnd,
    activateOnTouch: true,
  });

  return (
    <HStack columnGap="2">
      <VStack flex="1">
        <View style={styles.chart}>
          {gridLines.map((top) => (
            <ChartLine key={top} top={top} />
          ))}
          <GestureDetector gesture={gesture}>
            <AdjustableChart
              accessibilityLabel={t('minuteForecast.chartAccessibilityLabel')}
              accessibilityHint={t('minuteForecast.chartAccessibilityHint')}
              valueText={(selected ? describeInterval(selected) : summary) || undefined}
              selectedIndex={selectedIndex}
              count={count}
              onStep={(step) => onSelect(stepSelection(selectedIndex, step, count))}
              onLayout={onLayout}
              style={styles.bars}
            >
              {intervals.map((interval, index) => (
                <MinuteForecastBar key={index} interval={interval} active={index === selectedIndex} />
              ))}
            </AdjustableChart>
          </GestureDetector>
          <ChartLine bottom={0} />
        </View>
        <TimeLabels endTimeLabel={intervals.at(-1)?.localTimeText} />
      </VStack>
      <IntensityLabels />
    </HStack>
  );
}

const ChartLine = (position: { top?: number; bottom?: number }) => {
  const styles = useStyles();
  return <View style={[styles.line, position]} />;
};

function IntensityLabels() {
  const { t } = useTranslation();
  return (
    <VStack height={CHART_HEIGHT} pointerEvents="none" aria-hidden>
      {bands.map((band) => (
        <VStack key={band} flex="1" justifyContent="center">
          <Text variant="caption2" color="secondary" maxFontSizeMultiplier={1.3}>
            {t(band)}
          </Text>
        </VStack>
      ))}
    </VStack>
  );
}

function TimeLabels({ endTimeLabel }: { endTimeLabel?: string | null }) {
  const { t } = useTranslation();
  return (
    <HStack justifyContent="space-between" columnGap="2" spacingTop="2" aria-hidden>
      <AxisText>{t('minuteForecast.now')}</AxisText>
      <AxisText>{endTimeLabel}</AxisText>
    </HStack>
  );
}

/** Caps the font scale, so that both labels fit below a narrow chart. */
const AxisText = (props: TextProps) => (
  <Text variant="label2" color="secondary" numberOfLines={1} maxFontSizeMultiplier={1.5} {...props} />
);

function MinuteForecastBar({ interval, active }: { interval: MinuteInterval; active: boolean }) {
  const styles = useStyles();
  return (
    <View style={styles.column}>
      <View style={[styles.bar, { height: barHeight(interval) }, active && styles.activeBar]} />
      {active && (
        <View style={styles.marker}>
          <View style={styles.markerDot} />
          <View style={styles.markerLine} />
        </View>
      )}
    </View>
  );
}

const useStyles = createStyles((theme) => ({
  chart: { height: CHART_HEIGHT },
  bars: { flexDirection: 'row', height: CHART_HEIGHT, columnGap: theme.spacing['0.5'] },
  line: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: 1,
    backgroundColor: theme.colors.spectrum['carbon-8'],
    opacity: 0.6,
    pointerEvents: 'none',
  },
  column: { flex: 1, height: CHART_HEIGHT, justifyContent: 'flex-end' },
  bar: {
    borderTopLeftRadius: theme.borderRadius.xs,
    borderTopRightRadius: theme.borderRadius.xs,
    backgroundColor: theme.colors.spectrum['blue-7'],
    opacity: 0.85,
  },
  activeBar: { opacity: 1 },
  marker: {
    position: 'absolute',
    top: -8,
    bottom: 0,
    left: 0,
    right: 0,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  markerDot: { width: 4, height: 4, borderRadius: 2, backgroundColor: theme.colors.foreground.accent },
  markerLine: { flex: 1, width: 1, backgroundColor: theme.colors.foreground.accent },
}));
