import { useState } from 'react';
import Animated, { FadeIn } from 'react-native-reanimated';
import { ModuleImpression } from '@/analytics';
import { useIsServiceOut } from '@/core/outage';
import type { DayPart, Today } from '@/graphql/documents/forecast';
import type { GetDailyForecastQuery } from '@/graphql/generated/graphql';
import { useTranslation } from '@/i18n';
import { buildLowHighAccessibilityLabel } from '@/weather/card-texts';
import { HStack, Icon, SpokenView, Text, VStack } from '@packages/design-system';
import { WeatherCard } from '../card-frame';
import { FORECAST_FADE_IN_MS } from '../shared/fade-in';
import { HourlyScroll } from '../shared/hourly-scroll';
import { chooseDayPart } from './day-part';
import { TodayForecastSkeleton } from './today-forecast-skeleton';

/** Today's summary and hours. The summary follows the strip to tonight and tomorrow. */
export function TodayForecast({ data, isAwaited }: { data?: GetDailyForecastQuery; isAwaited?: boolean }) {
  const isOut = useIsServiceOut();
  if (isOut || !data) return <TodayForecastSkeleton />;
  const { today, daily } = data.zarvoWeatherData?.forecasts ?? {};
  if (!today) return isAwaited ? <TodayForecastSkeleton /> : null;
  return <TodayCard today={today} midnight={daily?.days?.[1]?.forecastTime} />;
}

/** Owns the scroll position and unmounts with the strip, which starts at its first hour when it comes back. */
function TodayCard({ today, midnight }: { today: Today; midnight?: number | null }) {
  const [firstVisibleHour, setFirstVisibleHour] = useState(0);
  const hours = today.hours?.filter((hour) => hour !== null) ?? [];
  const dayPart = chooseDayPart(today, hours, firstVisibleHour, midnight);
  if (!dayPart) return null;

  return (
    <ModuleImpression name="today_forecast">
      <Animated.View entering={FadeIn.duration(FORECAST_FADE_IN_MS)}>
        <WeatherCard>
          <VStack gap="0.5">
            <DayPartSummary dayPart={dayPart} />
            {hours.length > 0 && <HourlyScroll hours={hours} onScrollIndexChange={setFirstVisibleHour} />}
          </VStack>
        </WeatherCard>
      </Animated.View>
    </ModuleImpression>
  );
}

function DayPartSummary({ dayPart }: { dayPart: DayPart }) {
  const { t } = useTranslation();
  const { dayText, headlineText, sunriseTimeText, sunsetTimeText } = dayPart;
  const low = dayPart.lowTemperature?.valueText ?? '';
  const high = dayPart.highTemperature?.valueText ?? '';
  return (
    <VStack spacing="0.5">
      <Text
        variant="caption2/emphasized"
        color="secondary"
        textTransform="uppercase"
        accessibilityRole="header"
      >
        {dayText}
      </Text>
      <Text variant="body1">{headlineText}</Text>
      <HStack flexWrap="wrap" alignItems="center" justifyContent="space-between" rowGap="0.5">
        <SpokenView accessibilityLabel={buildLowHighAccessibilityLabel(dayPart, t)}>
          <HStack gap="1" flexShrink="0">
            <Text variant="label2" color="secondary" numberOfLines={1}>
              {low && t('common.temperatureValue', { value: low })}
            </Text>
            <Text variant="label2/emphasized" numberOfLines={1}>
              {high && t('common.temperatureValue', { value: high })}
            </Text>
          </HStack>
        </SpokenView>
        {(sunriseTimeText || sunsetTimeText) && (
          <HStack
            flexWrap="wrap"
            justifyContent="flex-end"
            columnGap="3"
            rowGap="0.5"
            flexGrow="1"
            flexShrink="0"
            maxWidth="100%"
          >
            {sunriseTimeText && <SunTime event="Sunrise" time={sunriseTimeText} />}
            {sunsetTimeText && <SunTime event="Sunset" time={sunsetTimeText} />}
          </HStack>
        )}
      </HStack>
    </VStack>
  );
}

const sunTimeLabels = {
  Sunrise: 'todayForecast.sunriseAccessibilityLabel',
  Sunset: 'todayForecast.sunsetAccessibilityLabel',
} as const;

function SunTime({ event, time }: { event: keyof typeof sunTimeLabels; time: string }) {
  const { t } = useTranslation();
  return (
    <SpokenView accessibilityLabel={t(sunTimeLabels[event], { time })}>
      <HStack gap="0.5" alignItems="center">
        <Icon name={event} variant="multicolor" size="md" aria-hidden />
        <Text variant="label2" color="secondary" numberOfLines={1}>
          {time}
        </Text>
      </HStack>
    </SpokenView>
  );
}
