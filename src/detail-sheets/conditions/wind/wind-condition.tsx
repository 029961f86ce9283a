/*
 * Describes the wind condition: its icon, query, summary and view. The query asks for the wind
 * fields through `includeWind`. The view adds the location's time zone and a default unit from the
 * user's unit system to the hourly days.
 */
import { useUnitsPreference } from '@/core/units';
import type { ConditionDescriptor } from '../condition-descriptor';
import { type ForecastProps, forecastQuery } from '../forecast-query';
import { HourlyContent } from '../hourly/hourly-content';
import { WIND_CARD_MIN_HEIGHT, WindDetailsView } from './wind-details-view';

function WindContent(props: ForecastProps) {
  const { resolvedUnitSystem } = useUnitsPreference();
  const windDefaultUnit = resolvedUnitSystem === 'METRIC' ? 'kph' : 'mph';
  // Turns a null zone into undefined, the only empty value that the view's optional prop takes.
  const windTimeZone = props.weather?.location?.timezoneId ?? undefined;
  return (
    <HourlyContent {...props} condition="wind" minHeight={WIND_CARD_MIN_HEIGHT}>
      {(windDays) => (
        <WindDetailsView
          days={windDays}
          selectedDay={props.selectedDay}
          timeZone={windTimeZone}
          defaultUnit={windDefaultUnit}
        />
      )}
    </HourlyContent>
  );
}

export const wind: ConditionDescriptor = {
  icon: 'Wind',
  query: { ...forecastQuery, variables: { includeWind: true } },
  view: WindContent,
  summary: 'WIND',
};
