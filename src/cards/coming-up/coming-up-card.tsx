import { useState } from 'react';
import { View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { StyleSheet } from 'react-native-unistyles';
import { logTap, ModuleImpression } from '@/analytics';
import { useFeatures } from '@/core/features';
import { useIsServiceOut } from '@/core/outage';
import type { GetDailyForecastQuery } from '@/graphql/generated/graphql';
import { useTranslation } from '@/i18n';
import { Text, VStack } from '@design-system';
import { useWindow } from '@platform/window';
import { WeatherCard } from '../card-frame';
import { FORECAST_FADE_IN_MS } from '../shared/fade-in';
import { findTemperatureRange, listComingDays } from './coming-days';
import { ComingUpCardSkeleton } from './coming-up-card-skeleton';
import { DayRow } from './day-row';
import { computeRowLayout } from './row-layout';

type ComingUpCardProps = {
  data?: GetDailyForecastQuery;
  error?: Error;
};

const MODULE_NAME = 'forecast_details';
/** Until the first layout: a card on a phone. */
const USUAL_ROW_WIDTH = 384;
/** Further ahead the forecast has no hours. */
const LAST_DAY_WITH_HOURS = 7;

/** The days after today. Each opens to its hours. */
export function ComingUpCard({ data, error }: ComingUpCardProps) {
  const { t } = useTranslation();
  const isOut = useIsServiceOut();
  const { fontScale } = useWindow();
  const { hideExtendedHourlyForecast } = useFeatures();
  const [rowWidth, setRowWidth] = useState(USUAL_ROW_WIDTH);
  const [expandedRows, setExpandedRows] = useState<number[]>([]);

  if (isOut || !data) return <ComingUpCardSkeleton />;
  const forecasts = data.zarvoWeatherData?.forecasts;
  const days = forecasts ? listComingDays(forecasts) : [];
  if (error || days.length === 0) return null;

  function handleDayPress(row: number) {
    const others = expandedRows.filter((other) => other !== row);
    const isOpening = others.length === expandedRows.length;
    if (isOpening) logOpening(row);
    setExpandedRows(isOpening ? [...others, row] : others);
  }

  const headline = forecasts?.daily?.headlineText;
  const range = findTemperatureRange(days);
  const layout = computeRowLayout(rowWidth, fontScale);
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
            {days.map(({ day, hours, dayNumber }, row) => {
              const hasHours = !hideExtendedHourlyForecast || dayNumber <= LAST_DAY_WITH_HOURS;
              return (
                <DayRow
                  key={row}
                  testID={`coming-up-day-${row}`}
                  day={day}
                  hours={hours}
                  isExpanded={hasHours && expandedRows.includes(row)}
                  onPress={hasHours ? () => handleDayPress(row) : undefined}
                  range={range}
                  layout={layout}
                />
              );
            })}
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

// The rows run through to the edges of the card.
const styles = StyleSheet.create({ rows: { marginTop: 8, marginHorizontal: -12 } });
