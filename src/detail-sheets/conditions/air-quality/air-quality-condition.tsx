/*
 * Describes the air quality condition to the details sheet: its query, its view, its summary and
 * its facts for the about card. The view and the summary choose the selected day from the same
 * response, through `getAirQualityDay`. The facts also come from this response, so the about card
 * needs no current conditions for them.
 */
import { GetAirQualityDetailsDocument } from '@/graphql/documents';
import type { GetAirQualityDetailsQuery } from '@/graphql/generated/graphql';
import type { ConditionDescriptor, ContentProps, WeatherOf } from '../condition-descriptor';
import { getAirQualityDay } from './air-quality-days';
import { AirQualityDetailsView } from './air-quality-details-view';

type Weather = WeatherOf<GetAirQualityDetailsQuery>;

/**
 * Falls back to an empty list, so the callers need no checks of their own while the response is
 * missing or incomplete.
 */
const daysOf = (weather: Weather) => weather?.airQuality?.forecasts?.hourly?.days ?? [];

function AirQualityContent({
  weather,
  place,
  loading: airQualityLoading,
  error: airQualityError,
  onRetry: onAirQualityRetry,
  selectedDay,
}: ContentProps<Weather>) {
  // A text compares by value, so an equal place in a new object doesn't change the key and remount
  // the view.
  const airQualityLocationKey = JSON.stringify(place);
  return (
    <AirQualityDetailsView
      airQuality={weather?.airQuality}
      selectedDay={selectedDay}
      locationKey={airQualityLocationKey}
      loading={airQualityLoading}
      error={airQualityError}
      onRetry={onAirQualityRetry}
    />
  );
}

export const airQuality: ConditionDescriptor<Weather> = {
  icon: 'AirQuality',
  query: {
    document: GetAirQualityDetailsDocument,
    fetchPolicy: 'cache-and-network',
    reportedFeature: 'aqi-details',
  },
  view: AirQualityContent,
  // Counts as loading only while there are no days at all. A refresh with days at hand keeps the
  // present summary.
  summary: ({ weather, selectedDay, now, loading }) => ({
    summary: getAirQualityDay(daysOf(weather), selectedDay, now)?.summary,
    loading: loading && daysOf(weather).length === 0,
  }),
  rows: {
    hasAllFacts: true,
    // The update time is that of the last observed hour across all days in response order, as
    // forecast hours say nothing about the age of the measurements. If no hour is observed, it is
    // undefined and the row is left out.
    factsOf: (weather) => ({
      scale: weather?.airQuality?.index?.nameText,
      source: weather?.airQuality?.source?.partnerText,
      location: weather?.location?.displayName,
      updatedAt: daysOf(weather)
        .flatMap((day) => day?.hours ?? [])
        .findLast((hour) => hour?.observed)?.forecastTime,
    }),
  },
};
