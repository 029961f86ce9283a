/*
 * Shows a day's visibility as hourly bars, with the selected hour's level above them and its
 * distance below. Hours become points in the same order, so the selected index reads from both
 * lists. An hour without a distance keeps its place with a null value, and its missing texts are
 * spoken as unavailable.
 */
import { PixelRatio } from 'react-native';
import { useTranslation } from '@/i18n';
import { Card, useTheme } from '@packages/design-system';
import { HourlyBarChart } from '../../hourly-chart/hourly-bar-chart';
import { ConditionValueTable } from '../condition-value-table';
import { ConditionHeaderRow } from '../hourly/condition-header-row';
import { type HourlyViewProps, hoursOfDay, pointOfHour } from '../hourly/hours';
import { useHourSelection } from '../hourly/use-hour-selection';
import { EmptyCard } from '../states/empty-card';

export const VISIBILITY_CARD_MIN_HEIGHT = 286;

/**
 * 10 miles are about 16 kilometres, so a distance fills nearly the same share of the chart in
 * either unit.
 */
const VISIBILITY_KILOMETER_DOMAIN = [0, 16] as const;
/**
 * Serves every unit other than `KILOMETERS`, and also a day on which no hour has a unit.
 */
const VISIBILITY_DEFAULT_DOMAIN = [0, 10] as const;

/** On a clear day all bars are full, and a gap that is one pixel off would show as a stripe. */
const snap = (points: number) => PixelRatio.roundToNearestPixel(points);

export function VisibilityDetailsView({ days, selectedDay, nowSeconds }: HourlyViewProps) {
  const { t } = useTranslation();
  const { spacing, borderWidth } = useTheme();
  const unavailable = t('conditions.details.unavailable');
  const hours = hoursOfDay(days, selectedDay);
  const points = hours.map((hour, position) => ({
    ...pointOfHour(hour, position),
    value: hour?.visibility?.distance?.value ?? null,
    accessibilityLabel: t('conditions.details.visibility.hourAccessibilityLabel', {
      time: hour?.timeText || unavailable,
      level: hour?.visibility?.levelText || unavailable,
      distance: hour?.visibility?.displayText || unavailable,
    }),
  }));
  const [selectedIndex, select] = useHourSelection(points, selectedDay, nowSeconds);
  const hour = hours[selectedIndex];
  // The first hour that has a unit decides for the whole day, so a gap in the early hours does not
  // change the scale.
  const unit = hours.map((one) => one?.visibility?.distance?.unit).find(Boolean);
  // The card's padding and border take up part of the chart's width, so they are rounded to whole
  // pixels like the gap between the bars.
  const cardStyle = { paddingHorizontal: snap(spacing['3']), borderWidth: snap(borderWidth.thin) };

  // Comes after the selection hook, because hooks must run in the same order on every render, even
  // for an empty day.
  if (hours.length === 0)
    return (
      <EmptyCard
        minHeight={VISIBILITY_CARD_MIN_HEIGHT}
        text={t('conditions.details.visibility.unavailable')}
        style={cardStyle}
      />
    );
  return (
    <Card spacing="3" rowGap="4" style={cardStyle}>
      <ConditionHeaderRow time={hour?.timeText} description={hour?.visibility?.levelText} />
      <HourlyBarChart
        points={points}
        selectedIndex={selectedIndex}
        domain={unit === 'KILOMETERS' ? VISIBILITY_KILOMETER_DOMAIN : VISIBILITY_DEFAULT_DOMAIN}
        gap={snap(spacing['0.5'])}
        accessibilityLabel={t('conditions.details.visibility.chartAccessibilityLabel')}
        accessibilityHint={t('conditions.details.visibility.chartAccessibilityHint')}
        onSelect={select}
      />
      <ConditionValueTable
        wraps="label"
        rows={[{ label: t('conditions.details.visibility.distance'), value: hour?.visibility?.displayText }]}
      />
    </Card>
  );
}
