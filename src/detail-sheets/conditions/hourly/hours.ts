import type { DetailsHour, DetailsHourlyDay } from '@/graphql/documents/condition-details';
import { type ConditionDay, dayIndexOf } from '../../condition-types';
import type { HourlyBarPoint } from '../../hourly-chart/hourly-points';

export type HourlyDays = readonly (DetailsHourlyDay | null)[];

export type HourlyViewProps = {
  /** Starting with today. */
  days: HourlyDays;
  selectedDay: ConditionDay;
  /** A fixed time, in epoch seconds, in place of the ticking clock. */
  nowSeconds?: number;
};

export const hoursOfDay = (days: HourlyDays, day: ConditionDay): (DetailsHour | null)[] =>
  days[dayIndexOf(day)]?.hours ?? [];

/** The part of a chart point that is the same for every condition. A missing hour keeps its slot. */
export const pointOfHour = (
  hour: Pick<DetailsHour, 'forecastTime' | 'timeText'> | null,
  position: number,
): Pick<HourlyBarPoint, 'id' | 'time' | 'timeLabel'> => ({
  id: `${hour?.forecastTime ?? 'missing'}-${position}`,
  time: hour?.forecastTime ?? null,
  timeLabel: hour?.timeText ?? null,
});
