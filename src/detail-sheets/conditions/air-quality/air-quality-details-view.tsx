/*
 * Shows one day of hourly air quality: a header, a bar chart with guide lines, and the scores and
 * pollutants of the selected hour. The outer component reads the clock and sets the key that
 * resets the selection. The inner one finds the day's hours, decides between the chart and a
 * loading, error or empty card, and derives everything else from the selected index. Choosing a
 * bar stores its time, and the next render turns that time back into an index.
 */
import type { AirQualityDetails } from '@/graphql/documents/air-quality';
import { useTranslation } from '@/i18n';
import { Box, Card, Text, useTheme, VStack } from '@packages/design-system';
import type { ConditionDay } from '../../condition-types';
import { useCurrentTime } from '../../current-time';
import { HourlyBarChart } from '../../hourly-chart/hourly-bar-chart';
import { getDefaultHourlySelection } from '../../hourly-chart/hourly-points';
import { useLevelColor } from '../../level-color';
import { isFiniteNumber } from '../../numbers';
import { ConditionHeaderRow } from '../hourly/condition-header-row';
import { useChoicePerDay } from '../hourly/use-hour-selection';
import { ConditionChartErrorCard } from '../states/condition-chart-error-card';
import { ConditionChartSkeleton } from '../states/condition-chart-skeleton';
import { EmptyCard } from '../states/empty-card';
import { GuardedChart } from '../states/guarded-chart';
import { RetryButton } from '../states/retry-button';
import { airQualityPoints, categoryColorOf } from './air-quality-chart';
import { AirQualityChartGrid } from './air-quality-chart-grid';
import { getAirQualityAxisDomain, getAirQualityDay } from './air-quality-days';
import { AirQualityPollutants, AirQualityReadings } from './air-quality-readings';

/**
 * The guard and the cards without a chart share this height, so the sheet doesn't jump when one
 * replaces another.
 */
const AIR_QUALITY_CARD_MIN_HEIGHT = 460;

type AirQualityDetailsViewProps = {
  airQuality: AirQualityDetails | null | undefined;
  selectedDay: ConditionDay;
  /** Identifies the place. */
  locationKey?: string;
  loading?: boolean;
  error?: boolean;
  onRetry?: () => void;
  /** A fixed time, in epoch seconds, in place of the ticking clock. */
  nowSeconds?: number;
};

export function AirQualityDetailsView({
  locationKey = '',
  nowSeconds,
  ...props
}: AirQualityDetailsViewProps) {
  // Read once here and passed down, so the key and the day view work with the same time.
  const now = useCurrentTime(nowSeconds);
  // Always today, even with tomorrow selected, so that switching tabs doesn't change the key and
  // lose the selected hours.
  const today = getAirQualityDay(props.airQuality?.forecasts?.hourly?.days ?? [], 'today', now);
  return (
    <GuardedChart
      // Remounts for another place or a new day, which resets the selected hours.
      key={`${locationKey}:${today?.dayStartTime ?? 'unavailable'}`}
      condition="airQuality"
      minHeight={AIR_QUALITY_CARD_MIN_HEIGHT}
      resetKeys={[props.selectedDay, props.airQuality]}
      onRetry={props.onRetry}
    >
      <AirQualityDayView {...props} nowSeconds={now} />
    </GuardedChart>
  );
}

function AirQualityDayView({
  airQuality,
  selectedDay,
  loading = false,
  error = false,
  onRetry,
  nowSeconds,
}: AirQualityDetailsViewProps & { nowSeconds: number }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const levelColor = useLevelColor();
  // Holds the hour's time, not its index, so the selection stays on the same hour if a refresh
  // shifts the list.
  const [chosenTime, choose] = useChoicePerDay<number | null>(selectedDay);
  const hours =
    getAirQualityDay(airQuality?.forecasts?.hourly?.days ?? [], selectedDay, nowSeconds)?.hours ?? [];
  const points = airQualityPoints(t, hours, airQuality?.index?.scaleMaximum);

  // One finite value is enough for the chart, and 0 counts as one. Data at hand goes before
  // loading and error, so a refresh or its failure doesn't take the chart away.
  if (!airQuality || !points.some(({ value }) => isFiniteNumber(value))) {
    const minHeight = AIR_QUALITY_CARD_MIN_HEIGHT;
    // Loading is tested before the error, so a retry that reports both shows the skeleton.
    if (loading)
      return (
        <ConditionChartSkeleton minHeight={minHeight} label={t('conditions.details.airQuality.loading')} />
      );
    if (error)
      return <ConditionChartErrorCard condition="airQuality" minHeight={minHeight} onRetry={onRetry} />;
    return <EmptyCard minHeight={minHeight} text={t('conditions.details.airQuality.unavailable')} />;
  }

  // -1 when the chosen time isn't among the day's points, for instance after a refresh. The
  // default then applies again.
  const chosenIndex = points.findLastIndex(({ time }) => time === chosenTime);
  // The current hour means something only for today, so tomorrow starts at its first hour.
  const defaultIndex =
    selectedDay === 'today' ? getDefaultHourlySelection(points, nowSeconds, 'current-hour') : 0;
  const selectedIndex = chosenIndex >= 0 ? chosenIndex : defaultIndex;
  // The hour can be null or undefined, since the response may have gaps. The parts below must
  // accept that.
  const hour = hours[selectedIndex];
  const categoryColor = categoryColorOf(hour);
  // Uses all hours of the day, not the selected one, so the axis stays still during a scrub. The
  // bars and the grid must get the same maximum, or the lines would no longer match the bars.
  const { maximum, anchor } = getAirQualityAxisDomain(airQuality.index ?? {}, hours);
  return (
    <Card spacing="3" rowGap="4">
      <ConditionHeaderRow time={hour?.timeText} description={hour?.reading?.category?.levelText} />
      <Box>
        <HourlyBarChart
          points={points}
          selectedIndex={selectedIndex}
          domain={[0, maximum]}
          selectedBarColor={categoryColor ? levelColor(categoryColor) : colors.foreground.primary}
          showMissingSelection={false}
          accessibilityLabel={t('conditions.details.airQuality.chartAccessibilityLabel')}
          accessibilityHint={t('conditions.details.airQuality.chartAccessibilityHint')}
          onSelect={(index) => choose(points[index]?.time)}
        />
        <AirQualityChartGrid maximum={maximum} anchor={anchor} />
      </Box>
      <AirQualityReadings index={airQuality.index} localIndex={airQuality.localIndex} hour={hour} />
      <AirQualityPollutants hour={hour} />
      {error && <AirQualityPartialError onRetry={onRetry} />}
    </Card>
  );
}

/**
 * Appears below the readings when an error is reported but there is still data to draw. Without
 * data, the error card takes the place of the whole chart.
 */
function AirQualityPartialError({ onRetry }: { onRetry?: () => void }) {
  const { t } = useTranslation();
  return (
    <VStack gap="2">
      <Text variant="caption1" color="secondary">
        {t('conditions.details.airQuality.partialError')}
      </Text>
      <RetryButton condition="airQuality" alignSelf="flex-start" onRetry={onRetry} />
    </VStack>
  );
}
