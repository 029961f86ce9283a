/*
 * Lays the days out in rows of five, each cell with a phase icon above a short day label. The
 * labels are made for the whole list at once and looked up by index, so labels and days must keep
 * the same order. A cell is spoken with its full date and phase.
 */
import { StyleSheet } from 'react-native';
import type { DetailsDay } from '@/graphql/documents/condition-details';
import { dayOfMonthLabels, useTranslation } from '@/i18n';
import { Box, Card, HStack, SpokenView, Text, VStack } from '@packages/design-system';
import { MoonPhaseIcon } from '../../moon-artwork';

const MOON_GRID_COLUMNS = 5;

/**
 * The indexes from zero: a length of 3 gives 0, 1, 2.
 */
const range = (length: number) => Array.from({ length }, (_, index) => index);

type NextDaysCardProps = {
  /**
   * Days without a phase must be filtered out beforehand, as each cell speaks its phase text.
   */
  days: (DetailsDay & { moonPhaseText: string })[];
  timeZone: string | undefined;
  southernHemisphere: boolean;
};

/** The coming days as a grid of phase icons. */
export function NextDaysCard({ days, timeZone, southernHemisphere }: NextDaysCardProps) {
  const { t } = useTranslation();
  // A missing time becomes NaN because 0 would be a real moment in 1970. An empty month and day
  // text falls back to the day of the month.
  const labels = dayOfMonthLabels(
    days.map(({ forecastTime, dayOfMonthText, monthDayText }) => ({
      forecastTime: forecastTime ?? NaN,
      dayOfMonthText: dayOfMonthText ?? '',
      monthDayText: monthDayText || dayOfMonthText || '',
    })),
    timeZone,
  );

  // Indexes past the end give empty boxes, which keep the last row's columns in line. Seven days
  // make two rows: cells 5 and 6 hold days, 7 to 9 are fillers.
  function renderCell(index: number) {
    const day = days[index];
    if (!day) return <Box key={index} flex="1" />;
    const date = day.dateText || t('conditions.details.unavailable');
    return (
      <SpokenView
        key={index}
        accessibilityLabel={t('conditions.details.moon.dayAccessibilityLabel', {
          date,
          phase: day.moonPhaseText,
        })}
        style={styles.cell}
      >
        <VStack alignItems="center" gap="0.5">
          <MoonPhaseIcon name={day.moonPhaseIconName} size={24} southernHemisphere={southernHemisphere} />
          <Text variant="label2" textAlign="center">
            {labels[index]}
          </Text>
        </VStack>
      </SpokenView>
    );
  }

  // The heading counts the days passed in, so a day dropped for its missing phase is not counted.
  return (
    <Card width="100%" spacing="3" rowGap="2.5">
      <Text variant="label2/emphasized" accessibilityRole="header">
        {t('conditions.details.moon.nextDays', { count: days.length })}
      </Text>
      <VStack gap="4" spacingBottom="2">
        {range(Math.ceil(days.length / MOON_GRID_COLUMNS)).map((row) => (
          <HStack key={row} gap="2">
            {range(MOON_GRID_COLUMNS).map((column) => renderCell(row * MOON_GRID_COLUMNS + column))}
          </HStack>
        ))}
      </VStack>
    </Card>
  );
}

/**
 * Must grow like the filler boxes, or the columns of a partly filled row would shift.
 */
const styles = StyleSheet.create({ cell: { flex: 1 } });
