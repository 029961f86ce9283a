/*
 * Turns the state of the forecast query into a skeleton, an error card or a chart drawn by the
 * children function. Days that have arrived take precedence, so a refresh or a later failure
 * leaves the chart in place.
 */
import type { ReactNode } from 'react';
import { useTranslation } from '@/i18n';
import type { ConditionDetailType } from '../../condition-types';
import type { ForecastProps } from '../forecast-query';
import { ConditionChartErrorCard } from '../states/condition-chart-error-card';
import { ConditionChartSkeleton } from '../states/condition-chart-skeleton';
import { GuardedChart } from '../states/guarded-chart';
import type { HourlyDays } from './hours';

type HourlyContentProps = ForecastProps & {
  /** All but pollen have a text for loading. */
  condition: Exclude<ConditionDetailType, 'pollen'>;
  /**
   * Shared by the skeleton, the error card and the guarded chart.
   */
  minHeight: number;
  children: (hourlyDays: HourlyDays) => ReactNode;
};

/** The chart of a condition, or its skeleton or error card. */
export function HourlyContent({
  weather,
  loading: hourlyLoading,
  error: hourlyError,
  selectedDay,
  children,
  condition,
  minHeight,
  onRetry,
}: HourlyContentProps) {
  const { t } = useTranslation();
  const hourlyDays = weather?.forecasts?.hourly?.days ?? [];
  if (hourlyDays.length === 0 && hourlyLoading)
    return (
      <ConditionChartSkeleton minHeight={minHeight} label={t(`conditions.details.${condition}.loading`)} />
    );
  const cardProps = { condition, minHeight, onRetry };
  // Reached only when loading is over or days exist. An empty list without an error still goes to
  // the children, which have to handle it.
  if (hourlyDays.length === 0 && hourlyError) return <ConditionChartErrorCard {...cardProps} />;
  return (
    <GuardedChart {...cardProps} resetKeys={[selectedDay, hourlyDays]}>
      {children(hourlyDays)}
    </GuardedChart>
  );
}
