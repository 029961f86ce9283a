/*
 * Picks what to render for one condition out of a flat set of optional props that can hold the
 * data and query state of several. Air quality hands its state straight to its view, pollen and
 * the moon have a branch of their own, and the remaining conditions share ChartContent. Outside
 * air quality, a list that is empty and still loading gives a skeleton. Pollen and the charts then
 * turn an empty list with an error into an error card. Whatever is left goes to the view, even an
 * empty list.
 */
import type { AirQualityDetails } from '@/graphql/documents/air-quality';
import type { DetailsDay } from '@/graphql/documents/condition-details';
import type { PollenDay } from '@/graphql/documents/pollen';
import { useTranslation } from '@/i18n';
import type { ConditionDay, ConditionDetailType } from '../condition-types';
import { AirQualityDetailsView } from './air-quality/air-quality-details-view';
import type { HourlyDays } from './hourly/hours';
import { HUMIDITY_CARD_MIN_HEIGHT, HumidityDetailsView } from './humidity/humidity-details-view';
import { MoonDetailsSkeleton } from './moon/moon-details-skeleton';
import { MoonDetailsView } from './moon/moon-details-view';
import { PollenDetailsSkeleton } from './pollen/pollen-details-skeleton';
import { POLLEN_CARD_MIN_HEIGHT, PollenDetailsView } from './pollen/pollen-details-view';
import { ConditionChartErrorCard } from './states/condition-chart-error-card';
import { ConditionChartSkeleton } from './states/condition-chart-skeleton';
import { GuardedChart } from './states/guarded-chart';
import { UV_CARD_MIN_HEIGHT, UvDetailsView } from './uv-index/uv-details-view';
import { VISIBILITY_CARD_MIN_HEIGHT, VisibilityDetailsView } from './visibility/visibility-details-view';
import type { WindSpeedUnit } from './wind/wind-chart';
import { WIND_CARD_MIN_HEIGHT, WindDetailsView } from './wind/wind-details-view';

/** The data and the query state of every condition. Only those of the selected one are read. */
export type ConditionData = Partial<{
  airQuality: AirQualityDetails | null;
  airQualityLocationKey: string;
  airQualityLoading: boolean;
  airQualityError: boolean;
  onAirQualityRetry: () => void;

  /**
   * Read for humidity, UV index and visibility. Wind has its own list and loading flag, but shares
   * hourlyError and onRetry with them.
   */
  hourlyDays: HourlyDays;
  hourlyLoading: boolean;
  hourlyError: boolean;
  onRetry: () => void;
  uvSunDays: readonly (DetailsDay | null)[];

  windDays: HourlyDays;
  windTimeZone: string;
  windDefaultUnit: WindSpeedUnit;
  windLoading: boolean;

  pollenDays: readonly (PollenDay | null)[];
  pollenLoading: boolean;
  pollenError: boolean;
  onPollenRetry: () => void;

  moonDays: readonly (DetailsDay | null)[];
  moonTimeZone: string;
  moonIsSouthernHemisphere: boolean;
  moonLoading: boolean;
}>;

type ContentProps = ConditionData & { selectedDay: ConditionDay };

/**
 * The keys double as the type of the conditions that ChartContent accepts, so a condition that
 * ConditionContent does not handle earlier must have an entry here to compile.
 */
const chartMinHeights = {
  humidity: HUMIDITY_CARD_MIN_HEIGHT,
  uvIndex: UV_CARD_MIN_HEIGHT,
  visibility: VISIBILITY_CARD_MIN_HEIGHT,
  wind: WIND_CARD_MIN_HEIGHT,
};

/** A stable reference for missing lists: the error boundary resets whenever its list changes. */
const NO_DAYS = [] as const;

/** Chooses between a condition's view, its skeleton and its error card. Data takes precedence over both. */
export function ConditionContent({ condition, ...props }: ContentProps & { condition: ConditionDetailType }) {
  if (condition === 'pollen') return <PollenContent {...props} />;
  if (condition === 'moon') return <MoonContent {...props} />;
  // The key remounts the chart when the condition changes. Without it React would reuse the same
  // GuardedChart, and its state would pass from humidity to wind, for example.
  if (condition !== 'airQuality') return <ChartContent key={condition} condition={condition} {...props} />;
  return (
    <AirQualityDetailsView
      airQuality={props.airQuality}
      selectedDay={props.selectedDay}
      locationKey={props.airQualityLocationKey}
      loading={props.airQualityLoading}
      error={props.airQualityError}
      onRetry={props.onAirQualityRetry}
    />
  );
}

function ChartContent({ condition, ...props }: ContentProps & { condition: keyof typeof chartMinHeights }) {
  const { t } = useTranslation();
  const { selectedDay, hourlyError, onRetry } = props;
  // A missing list counts as empty, so the length checks below need no case for undefined.
  const days = (condition === 'wind' ? props.windDays : props.hourlyDays) ?? NO_DAYS;
  const loading = condition === 'wind' ? props.windLoading : props.hourlyLoading;
  const minHeight = chartMinHeights[condition];

  // Loading is tested before the error, so a retry that still carries the old error shows the
  // skeleton. With two days at hand, a refetch leaves the chart in place.
  if (days.length === 0 && loading)
    return (
      <ConditionChartSkeleton minHeight={minHeight} label={t(`conditions.details.${condition}.loading`)} />
    );
  if (days.length === 0 && hourlyError)
    return <ConditionChartErrorCard condition={condition} minHeight={minHeight} onRetry={onRetry} />;

  // Both values are also reset keys of the guard, so choosing another day gives a chart that
  // failed to render a new attempt.
  const viewProps = { days, selectedDay };
  return (
    <GuardedChart
      condition={condition}
      minHeight={minHeight}
      resetKeys={[selectedDay, days]}
      onRetry={onRetry}
    >
      {condition === 'humidity' && <HumidityDetailsView {...viewProps} />}
      {condition === 'uvIndex' && <UvDetailsView {...viewProps} sunDays={props.uvSunDays ?? NO_DAYS} />}
      {condition === 'visibility' && <VisibilityDetailsView {...viewProps} />}
      {condition === 'wind' && (
        <WindDetailsView
          {...viewProps}
          timeZone={props.windTimeZone}
          defaultUnit={props.windDefaultUnit ?? 'mph'}
        />
      )}
    </GuardedChart>
  );
}

function PollenContent({
  pollenDays = NO_DAYS,
  pollenLoading,
  pollenError,
  onPollenRetry,
  selectedDay,
}: ContentProps) {
  const { t } = useTranslation();
  if (pollenDays.length === 0 && pollenLoading)
    return <PollenDetailsSkeleton label={t('forecast.loadingWeather')} />;
  // Entries may be null, and the length counts them too: [null, null] has length 2 and goes to the
  // view, not to the error card.
  if (pollenDays.length === 0 && pollenError)
    return (
      <ConditionChartErrorCard
        condition="pollen"
        minHeight={POLLEN_CARD_MIN_HEIGHT}
        onRetry={onPollenRetry}
      />
    );
  return <PollenDetailsView days={pollenDays} selectedDay={selectedDay} />;
}

function MoonContent({
  moonDays = NO_DAYS,
  moonLoading,
  moonTimeZone,
  moonIsSouthernHemisphere,
}: ContentProps) {
  const { t } = useTranslation();
  if (moonDays.length === 0 && moonLoading)
    return <MoonDetailsSkeleton label={t('conditions.details.moon.loading')} />;
  // Reached with an empty list as well once loading is over, since the moon has no error card
  // here. The selected day is not passed on.
  return (
    <MoonDetailsView
      days={moonDays}
      timeZone={moonTimeZone}
      isSouthernHemisphere={moonIsSouthernHemisphere}
    />
  );
}
