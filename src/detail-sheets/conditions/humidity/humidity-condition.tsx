/*
 * Describes humidity as a condition: it shares the forecast query with other conditions and puts
 * the humidity card inside HourlyContent, which shows the skeleton or error card while there are
 * no hourly days.
 */
import type { ConditionDescriptor } from '../condition-descriptor';
import { type ForecastProps, forecastQuery } from '../forecast-query';
import { HourlyContent } from '../hourly/hourly-content';
import { HUMIDITY_CARD_MIN_HEIGHT, HumidityDetailsView } from './humidity-details-view';

const HumidityContent = (props: ForecastProps) => (
  <HourlyContent {...props} condition="humidity" minHeight={HUMIDITY_CARD_MIN_HEIGHT}>
    {(hourlyDays) => <HumidityDetailsView days={hourlyDays} selectedDay={props.selectedDay} />}
  </HourlyContent>
);

export const humidity: ConditionDescriptor = {
  icon: 'LiquidDrop',
  query: forecastQuery,
  view: HumidityContent,
  summary: 'HUMIDITY',
};
