/*
 * Shows a day's wind as hourly bars with gust peaks and direction arrows, a menu for the speed
 * unit, and a table for the selected hour. The chosen unit, or else the default, decides the
 * points, the range and the speeds in the table, so they change together. Hours, points and arrows
 * are parallel lists, and the one selected index from `useHourSelection` reads the header and the
 * table from the hours.
 */
import { useState } from 'react';
import { useTranslation } from '@/i18n';
import { Box, Card, Icon, useIconSize } from '@packages/design-system';
import { HourlyBarChart } from '../../hourly-chart/hourly-bar-chart';
import { ConditionValueTable } from '../condition-value-table';
import { ChartOptionMenu } from '../hourly/chart-option-menu';
import { ConditionHeaderRow } from '../hourly/condition-header-row';
import { type HourlyViewProps, hoursOfDay } from '../hourly/hours';
import { useHourSelection } from '../hourly/use-hour-selection';
import { EmptyCard } from '../states/empty-card';
import {
  arrowOf,
  describeWind,
  directionArrows,
  getWindChartDomain,
  speedText,
  WIND_SPEED_UNITS,
  windPoints,
  type WindSpeedUnit,
} from './wind-chart';

/**
 * Shared by the empty card and the content wrapper, so that both states keep the same minimum
 * height.
 */
export const WIND_CARD_MIN_HEIGHT = 341;

/** Above the chart's default, so that the lighter gust caps stay visible. */
const UNSELECTED_BAR_OPACITY = 0.3;

type WindDetailsViewProps = HourlyViewProps & { timeZone?: string; defaultUnit: WindSpeedUnit };

export function WindDetailsView({
  days,
  selectedDay,
  timeZone,
  defaultUnit,
  nowSeconds,
}: WindDetailsViewProps) {
  const { t } = useTranslation();
  const arrowWidth = useIconSize('xs');
  // Stays undefined until the user picks a unit, so the view follows a changed preference until
  // then. A pick lasts as long as this component stays mounted, also when another day is selected.
  const [chosenUnit, setUnit] = useState<WindSpeedUnit>();
  const unit = chosenUnit ?? defaultUnit;
  const nameOf = (one: WindSpeedUnit) => t(`conditions.details.wind.units.${one}`);
  const hours = hoursOfDay(days, selectedDay);
  const points = windPoints(t, hours, unit);
  // Holds an undefined entry for an hour without an arrow instead of leaving it out, because the
  // indicator under a bar looks up its arrow by the bar's index.
  const arrows = directionArrows(hours, timeZone);
  const [selectedIndex, select] = useHourSelection(points, selectedDay, nowSeconds);

  // Returns only after all hooks have run, since React needs the same hooks on every render, also
  // when a day has no hours.
  if (hours.length === 0)
    return <EmptyCard minHeight={WIND_CARD_MIN_HEIGHT} text={t('conditions.details.wind.unavailable')} />;

  // The index can lack an hour, so the reads below use optional chaining and the rows then get
  // empty values.
  const hour = hours[selectedIndex];
  const direction = hour?.mph?.directionText;
  // Taken from the hour itself and not from `arrows`, which leaves out odd hours: at 15:00 the
  // table can show an arrow although the bar has none. Without a direction text there is no arrow
  // either.
  const arrow = direction && arrowOf(hour);
  // Both speeds are read from the entry for the current unit, so picking another unit in the menu
  // changes the table along with the chart.
  const rows = [
    { label: t('conditions.details.wind.windSpeed'), value: speedText(t, hour?.[unit]?.speed) },
    { label: t('conditions.details.wind.gusts'), value: speedText(t, hour?.[unit]?.gustSpeed) },
    {
      label: t('conditions.details.wind.direction'),
      value: direction,
      trailing: !!arrow && (
        <Box testID="wind-selected-direction-icon">
          <Icon name={arrow} size="xs" color="secondary" aria-hidden />
        </Box>
      ),
    },
  ];
  return (
    <Card spacing="3" rowGap="4">
      <ConditionHeaderRow time={hour?.timeText} description={describeWind(t, hour)}>
        <ChartOptionMenu
          condition="wind"
          items={WIND_SPEED_UNITS.map((value) => ({ value, label: nameOf(value) }))}
          selected={unit}
          onSelect={setUnit}
          title={nameOf(unit)}
          accessibilityLabel={t('conditions.details.wind.unitMenuLabel', { unit: nameOf(unit) })}
          accessibilityHint={t('conditions.details.wind.unitMenuHint')}
          listAccessibilityLabel={t('conditions.details.wind.unitMenuListLabel')}
          listAccessibilityHint={t('conditions.details.wind.unitMenuListHint')}
          closeAccessibilityLabel={t('conditions.details.wind.unitMenuCloseLabel')}
          itemAccessibilityHint={({ label }) =>
            t('conditions.details.wind.unitMenuItemHint', { unit: label })
          }
        />
      </ConditionHeaderRow>
      <HourlyBarChart
        points={points}
        selectedIndex={selectedIndex}
        domain={getWindChartDomain(points, unit)}
        unselectedBarOpacity={UNSELECTED_BAR_OPACITY}
        accessibilityLabel={t('conditions.details.wind.chartAccessibilityLabel', { unit: nameOf(unit) })}
        accessibilityHint={t('conditions.details.wind.chartAccessibilityHint')}
        renderIndicator={(_, index) =>
          arrows[index] && (
            <Box width={arrowWidth} alignItems="center" testID={`wind-direction-indicator-${index}`}>
              <Icon name={arrows[index]} size="xs" aria-hidden />
            </Box>
          )
        }
        onSelect={select}
      />
      <ConditionValueTable wraps="label" rows={rows} />
    </Card>
  );
}
