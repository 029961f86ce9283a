import { useDeferredValue, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { logTap, ModuleImpression } from '@/analytics';
import { useFeatures } from '@/core/features';
import { useIsServiceOut } from '@/core/outage';
import type { GetDailyForecastQuery } from '@/graphql/generated/graphql';
import { useTranslation } from '@/i18n';
import { Text, VStack } from '@packages/design-system';
import { useWindow } from '@packages/platform/window';
import { WeatherCard } from '../card-frame';
import { FORECAST_FADE_IN_MS } from '../shared/fade-in';
import { findTemperatureRange, listComingDays } from './coming-days';
import { ComingUpCardSkeleton, SKELETON_DAYS } from './coming-up-card-skeleton';
import { DayRow } from './day-row';
import { computeRowLayout } from './row-layout';

const MODULE_NAME = 'forecast_details';
/** Used while the measured width is 0: before the first layout, and while the card is hidden. */
const FALLBACK_ROW_WIDTH = 384;
/** The sheet's padding and the card's border. In a narrow window the fallback shrinks, or the rows would overflow. */
const SIDE_SPACE = 18;
/** With `hideExtendedHourlyForecast`, later days cannot expand. */
const LAST_DAY_WITH_HOURS = 7;

type ComingUpCardProps = {
  data?: GetDailyForecastQuery;
  /** Whether today will have a card of its own, although `data` does not have it yet. */
  isTodayAwaited?: boolean;
};

/** The days after today, each expandable to its hours. */
export function ComingUpCard({ data, isTodayAwaited = false }: ComingUpCardProps) {
  const { t } = useTranslation();
  const isOut = useIsServiceOut();
  const { width, fontScale } = useWindow();
  const { hideExtendedHourlyForecast } = useFeatures();
  const [rowWidth, setRowWidth] = useState(0);
  const [expandedRows, setExpandedRows] = useState<number[]>([]);
  // The first render mounts only as many rows as the skeleton has; a deferred one adds the rest.
  const renderedCount = useDeferredValue(Infinity, SKELETON_DAYS);

  if (isOut || !data) return <ComingUpCardSkeleton />;
  const forecasts = data.zarvoWeatherData?.forecasts;
  const days = forecasts ? listComingDays(forecasts, isTodayAwaited) : [];
  if (days.length === 0) return isTodayAwaited ? <ComingUpCardSkeleton /> : null;

  function handleDayPress(row: number) {
    const others = expandedRows.filter((other) => other !== row);
    const isOpening = others.length === expandedRows.length;
    if (isOpening) logOpening(row);
    setExpandedRows(isOpening ? [...others, row] : others);
  }

  const headline = forecasts?.daily?.headlineText;
  const range = findTemperatureRange(days);
  const temperatures = days
    .flatMap(({ day }) => [day.lowTemperature?.valueText, day.highTemperature?.valueText])
    .map((value) => t('common.temperatureValue', { value: value ?? '' }));
  const layout = computeRowLayout(
    rowWidth || Math.min(FALLBACK_ROW_WIDTH, width - SIDE_SPACE),
    fontScale,
    temperatures,
  );
  return (
    <ModuleImpression name={MODULE_NAME}>
      <Animated.View entering={FadeIn.duration(FORECAST_FADE_IN_MS)} testID="coming-up-card">
        <WeatherCard>
          {headline && (
            <VStack spacing="0.5" gap="0.5">
              <Text
                variant="caption2/emphasized"
                color="secondary"
                textTransform="uppercase"
                accessibilityRole="header"
              >
                {t('comingUp.title')}
              </Text>
              <Text variant="body1">{headline}</Text>
            </VStack>
          )}
          <View
            onLayout={({ nativeEvent }) => setRowWidth(Math.round(nativeEvent.layout.width))}
            style={styles.rows}
          >
            {days.slice(0, renderedCount).map(({ day, hours, dayNumber }, row) => (
              <DayRow
                key={row}
                testID={`coming-up-day-${row}`}
                forecast={day}
                hours={hours}
                isExpanded={expandedRows.includes(row)}
                expandable={!hideExtendedHourlyForecast || dayNumber <= LAST_DAY_WITH_HOURS}
                onPress={() => handleDayPress(row)}
                {...range}
                layout={layout}
              />
            ))}
          </View>
        </WeatherCard>
      </Animated.View>
    </ModuleImpression>
  );
}

const logOpening = (row: number) =>
  logTap({
    eventDescription: 'date_range_tap',
    moduleName: MODULE_NAME,
    linkElement: 'load_more',
    linkText: `day-${row}`,
    customParams: { zLinkPosition: row + 1 },
  });

// The negative margin cancels the card's padding.
const styles = StyleSheet.create({ rows: { marginTop: 8, marginHorizontal: -12 } });
