/*
 * Describes the UV index condition: its icon, query, summary and view. The view takes hourly days
 * from `HourlyContent` and reads the sun times from the daily forecast of the same weather data.
 */
import type { ConditionDescriptor } from '../condition-descriptor';
import { type ForecastProps, forecastQuery } from '../forecast-query';
import { HourlyContent } from '../hourly/hourly-content';
import { UV_CARD_MIN_HEIGHT, UvDetailsView } from './uv-details-view';

function UvContent(props: ForecastProps) {
  // Without daily days the list is empty, and the view does without sun times.
  const uvSunDays = props.weather?.forecasts?.daily?.days ?? [];
  return (
    <HourlyContent {...props} condition="uvIndex" minHeight={UV_CARD_MIN_HEIGHT}>
      {(hourlyDays) => (
        <UvDetailsView days={hourlyDays} sunDays={uvSunDays} selectedDay={props.selectedDay} />
      )}
    </HourlyContent>
  );
}

export const uvIndex: ConditionDescriptor = {
  icon: 'Sun',
  // Tomorrow's daylight can last past midnight, into a third day.
  query: { ...forecastQuery, variables: { hourlyToDay: 2 } },
  view: UvContent,
  summary: 'UV_INDEX',
  rows: { scale: 'uvScale' },
};
