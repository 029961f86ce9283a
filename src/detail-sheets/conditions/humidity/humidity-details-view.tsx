/*
 * Shows the humidity card of one day, with bars for either relative humidity or dew point and a
 * table of the selected hour. Every hour becomes a chart point at the same position, so one
 * selected index addresses both lists. The metric picked in the menu changes the bars, their
 * domain and their spoken labels, while the table shows both metrics whichever is picked.
 */
import { useState } from 'react';
import type { DetailsHour } from '@/graphql/documents/condition-details';
import { useTranslation } from '@/i18n';
import { Card } from '@packages/design-system';
import { HourlyBarChart } from '../../hourly-chart/hourly-bar-chart';
import { ConditionValueTable } from '../condition-value-table';
import { ChartOptionMenu } from '../hourly/chart-option-menu';
import { ConditionHeaderRow } from '../hourly/condition-header-row';
import { type HourlyViewProps, hoursOfDay, pointOfHour } from '../hourly/hours';
import { useHourSelection } from '../hourly/use-hour-selection';
import { measurementText } from '../measurement-text';
import { EmptyCard } from '../states/empty-card';
import { DEW_POINT_CHART_DOMAIN, getDewPointChartValue } from './dew-point';

/**
 * Used for the empty card below and, through HumidityContent, for the loading and error states, so
 * that they share one minimum height.
 */
export const HUMIDITY_CARD_MIN_HEIGHT = 289;

/**
 * The order here is the order of the menu items and of the table rows.
 */
const HUMIDITY_METRICS = ['relativeHumidity', 'dewPoint'] as const;
type HumidityMetric = (typeof HUMIDITY_METRICS)[number];

type Hour = DetailsHour | null | undefined;

/**
 * Text and bar height are read separately because they can differ: a dew point of 20 °C keeps 20
 * in its text but is plotted at 75 of 100.
 */
const metrics = {
  relativeHumidity: {
    domain: [0, 100],
    measurementOf: (hour: Hour) => hour?.humidity?.level,
    // A level of 0 stays 0; only a missing one becomes null.
    chartValueOf: (hour: Hour) => hour?.humidity?.level?.value ?? null,
  },
  dewPoint: {
    domain: DEW_POINT_CHART_DOMAIN,
    measurementOf: (hour: Hour) => hour?.dewPoint,
    chartValueOf: (hour: Hour) => getDewPointChartValue(hour?.dewPoint?.value, hour?.dewPoint?.unit),
  },
} as const;

/**
 * Joins value and unit without a space. Where there is no reading, the table falls back to a dash
 * and the spoken label to the text for unavailable.
 */
const readingOf = (hour: Hour, metric: HumidityMetric) =>
  measurementText(metrics[metric].measurementOf(hour), (value, unit) => value + unit);

export function HumidityDetailsView({ days, selectedDay }: Omit<HourlyViewProps, 'nowSeconds'>) {
  const { t } = useTranslation();
  // Not tied to the day, so the metric stays when the user changes tabs while the card is mounted.
  const [metric, setMetric] = useState<HumidityMetric>('relativeHumidity');
  const nameOf = (one: HumidityMetric) => t(`conditions.details.humidity.metrics.${one}`);
  const hours = hoursOfDay(days, selectedDay);
  // A missing hour still yields a point, which keeps the positions aligned with hours. If its time
  // is missing too, filter drops that part, so the label starts with the metric name and not with
  // a comma.
  const points = hours.map((hour, position) => ({
    ...pointOfHour(hour, position),
    value: metrics[metric].chartValueOf(hour),
    accessibilityLabel: [
      hour?.timeText,
      nameOf(metric),
      readingOf(hour, metric) ?? t('conditions.details.unavailable'),
    ]
      .filter(Boolean)
      .join(', '),
  }));
  // Has to run before the early return below, since hooks must be called in the same order on
  // every render, including one without hours.
  const [selectedIndex, select] = useHourSelection(points, selectedDay);
  // May be null for a missing hour, or undefined when there are no hours, hence the optional
  // access further down.
  const hour = hours[selectedIndex];

  if (hours.length === 0)
    return (
      <EmptyCard minHeight={HUMIDITY_CARD_MIN_HEIGHT} text={t('conditions.details.humidity.unavailable')} />
    );
  return (
    <Card spacing="3" rowGap="4">
      <ConditionHeaderRow
        time={hour?.timeText}
        description={hour?.humidity?.comfortText}
        descriptionTestID="humidity-comfort-description"
      >
        <ChartOptionMenu
          condition="humidity"
          items={HUMIDITY_METRICS.map((value) => ({ value, label: nameOf(value) }))}
          selected={metric}
          onSelect={setMetric}
          title={t(`conditions.details.humidity.metricButtonLabels.${metric}`)}
          accessibilityLabel={t('conditions.details.humidity.metricMenuLabel', { metric: nameOf(metric) })}
          accessibilityHint={t('conditions.details.humidity.metricMenuHint')}
          listAccessibilityLabel={t('conditions.details.humidity.metricMenuListLabel')}
          listAccessibilityHint={t('conditions.details.humidity.metricMenuListHint')}
          closeAccessibilityLabel={t('conditions.details.humidity.metricMenuCloseLabel')}
          itemAccessibilityHint={({ label }) =>
            t('conditions.details.humidity.metricMenuItemHint', { metric: label })
          }
        />
      </ConditionHeaderRow>
      <HourlyBarChart
        points={points}
        selectedIndex={selectedIndex}
        domain={metrics[metric].domain}
        accessibilityLabel={t('conditions.details.humidity.chartAccessibilityLabel', {
          metric: nameOf(metric),
        })}
        accessibilityHint={t('conditions.details.humidity.chartAccessibilityHint')}
        onSelect={select}
      />
      <ConditionValueTable
        wraps="label"
        rows={HUMIDITY_METRICS.map((one) => ({ label: nameOf(one), value: readingOf(hour, one) }))}
      />
    </Card>
  );
}
