/*
 * Shows the UV index as a bar chart of the daylight hours, with a header for the selected hour and
 * a row of sun icons below. The day's hours and sun times first pass through
 * `getUvDaylightWindow`; points, selection, labels and icons are then all derived from that
 * window, so one index means the same hour in each of them. When the window is empty, a card takes
 * the chart's place, and which card depends on whether the sun has set.
 */
import { useColorScheme } from '@/core/appearance';
import { useTranslation } from '@/i18n';
import { Card, HStack, Icon, Text, useIconSize, useTheme, VStack } from '@packages/design-system';
import { dayIndexOf } from '../../condition-types';
import { useCurrentTime } from '../../current-time';
import { HourlyBarChart } from '../../hourly-chart/hourly-bar-chart';
import { getDefaultHourlySelection } from '../../hourly-chart/hourly-points';
import { SlotSpacer } from '../../hourly-chart/slot-spacer';
import { ConditionHeaderRow } from '../hourly/condition-header-row';
import { type HourlyViewProps, hoursOfDay } from '../hourly/hours';
import { useChoicePerDay } from '../hourly/use-hour-selection';
import { EmptyCard } from '../states/empty-card';
import {
  getUvDaylightWindow,
  isAfterSunset,
  isSunKnown,
  type SunTimes,
  type UvDaylightWindow,
} from './daylight-window';
import { describeUvChart, getUvChartColor, uvPoints, uvTexts } from './uv-chart';

/**
 * Shared by the two cards that replace the chart and by the content wrapper, so that these states
 * keep a common minimum height.
 */
export const UV_CARD_MIN_HEIGHT = 226;

/**
 * Fixed rather than fitted to the data, so that bar heights can be compared between days.
 */
const UV_CHART_DOMAIN = [0, 11] as const;
/** An index of 0 still has a bar to show its colour on, in points. */
const UV_MIN_BAR_HEIGHT = 10;

type UvDetailsViewProps = HourlyViewProps & { sunDays: readonly (SunTimes | null)[] };

/** The UV index of the daylight hours that are left. */
export function UvDetailsView({ days, sunDays, selectedDay, nowSeconds }: UvDetailsViewProps) {
  const { t } = useTranslation();
  const theme = useTheme();
  const themeName = useColorScheme();
  // One clock reading serves the window, the sunset check and the default selection, so they
  // cannot disagree within a render.
  const now = useCurrentTime(nowSeconds);
  // By id, not by position: today's window loses an hour at its start every hour.
  const [chosenId, choose] = useChoicePerDay<string>(selectedDay);
  const dayIndex = dayIndexOf(selectedDay);
  // Sun times are matched to the hourly days by position, so both lists must begin with the same
  // day.
  const sunTimes = sunDays[dayIndex];
  const daylight = getUvDaylightWindow({
    // Far north, a day's sunset can fall into the next day's hours.
    hours: isSunKnown(sunTimes) ? days.flatMap((day) => day?.hours ?? []) : hoursOfDay(days, selectedDay),
    sunTimes,
    isToday: selectedDay === 'today',
    nowSeconds: now,
  });

  // A sunset at 20:10 takes the 20:00 slot, which ends at 21:00; from then on today's window is
  // empty and the sunset card shows. A day that has no timed hours, or whose sunset is unknown or
  // still to come, gets the unavailable card instead.
  if (daylight.hours.length === 0)
    return isAfterSunset(days[dayIndex], sunTimes, now) ? (
      <AfterSunsetCard nextSunrise={sunDays[dayIndex + 1]?.sunriseTimeText} />
    ) : (
      <EmptyCard minHeight={UV_CARD_MIN_HEIGHT} text={t('conditions.details.uvIndex.unavailable')} />
    );

  const points = uvPoints(t, daylight);
  // Once the chosen hour has ended, its id is no longer among the points. The search then gives -1
  // and the default selection takes over, as it does before anything is chosen.
  const chosenIndex = points.findIndex(({ id }) => id === chosenId);
  const selectedIndex = chosenIndex >= 0 ? chosenIndex : getDefaultHourlySelection(points, now);
  // Points are mapped one to one from these hours, so the index fits both lists.
  const hour = daylight.hours[selectedIndex];
  return (
    <Card spacing="3" rowGap="4">
      <ConditionHeaderRow
        time={hour?.timeText}
        description={t('conditions.details.uvIndex.summary', uvTexts(t, hour))}
      />
      <VStack gap="1">
        <HourlyBarChart
          points={points}
          selectedIndex={selectedIndex}
          domain={UV_CHART_DOMAIN}
          minimumVisibleBarHeight={UV_MIN_BAR_HEIGHT}
          baselineBarHeight={UV_MIN_BAR_HEIGHT}
          selectedBarColor={getUvChartColor(theme, themeName, hour?.uvIndex?.index)}
          axisLabelCount={3}
          accessibilityLabel={describeUvChart(t, daylight, sunTimes)}
          accessibilityHint={t('conditions.details.uvIndex.chartAccessibilityHint')}
          onSelect={(index) => choose(points[index]?.id)}
        />
        <SunRow {...daylight} />
      </VStack>
    </Card>
  );
}

/** Laid out like the bars, so that each icon sits under its hour. */
function SunRow({ hours, showsSunrise, showsSunset }: UvDaylightWindow) {
  // The row has its height even when neither icon shows, so the card does not shrink on such a
  // day.
  const height = useIconSize('md');
  return (
    <HStack height={height} gap="0.5">
      {hours.map(({ forecastTime }, index) => (
        <HStack key={forecastTime} flex="1" alignItems="center" justifyContent="center">
          {showsSunrise && index === 0 && <SunIcon name="Sunrise" />}
          {showsSunset && index === hours.length - 1 && <SunIcon name="Sunset" />}
        </HStack>
      ))}
      <SlotSpacer pointCount={hours.length} testID="uv-sun-row-spacer" />
    </HStack>
  );
}

/** Wider than its bar: at a larger scale it would cross the card's edge. */
const SunIcon = ({ name }: { name: 'Sunrise' | 'Sunset' }) => (
  <Icon name={name} variant="multicolor" maxFontSizeMultiplier={1.5} aria-hidden />
);

/**
 * Replaces the chart once today's daylight is over. Without a time for the next sunrise, as when
 * the following day is absent, the subtitle leaves the time out.
 */
function AfterSunsetCard({ nextSunrise }: { nextSunrise: string | null | undefined }) {
  const { t } = useTranslation();
  return (
    <Card spacing="3" rowGap="1.5" minHeight={UV_CARD_MIN_HEIGHT} alignItems="center" justifyContent="center">
      <Icon name="Sunset" variant="multicolor" size="lg" aria-hidden />
      <Text variant="label2/emphasized" textAlign="center">
        {t('conditions.details.uvIndex.sunsetTitle')}
      </Text>
      <Text variant="label2" color="secondary" textAlign="center">
        {nextSunrise
          ? t('conditions.details.uvIndex.sunsetSubtitle', { time: nextSunrise })
          : t('conditions.details.uvIndex.sunsetSubtitleNoTime')}
      </Text>
    </Card>
  );
}
