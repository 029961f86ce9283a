/*
 * Describes the visibility condition: its icon, query, summary and view. The view leaves the
 * hourly days to `HourlyContent` and draws the details from those it passes on, for the day
 * selected in the sheet.
 */
import type { ConditionDescriptor } from '../condition-descriptor';
import { type ForecastProps, forecastQuery } from '../forecast-query';
import { HourlyContent } from '../hourly/hourly-content';
import { VISIBILITY_CARD_MIN_HEIGHT, VisibilityDetailsView } from './visibility-details-view';

const VisibilityContent = (props: ForecastProps) => (
  <HourlyContent {...props} condition="visibility" minHeight={VISIBILITY_CARD_MIN_HEIGHT}>
    {(hourlyDays) => <VisibilityDetailsView days={hourlyDays} selectedDay={props.selectedDay} />}
  </HourlyContent>
);

export const visibility: ConditionDescriptor = {
  icon: 'Eye',
  query: forecastQuery,
  view: VisibilityContent,
  summary: 'VISIBILITY',
};
