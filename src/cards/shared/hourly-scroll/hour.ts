import type { GetDailyForecastQuery } from '@/graphql/generated/graphql';

type Forecasts = NonNullable<NonNullable<GetDailyForecastQuery['zarvoWeatherData']>['forecasts']>;

/** An hour, or a sunrise or sunset that the service has put among the hours. */
export type Hour = NonNullable<NonNullable<NonNullable<Forecasts['today']>['hours']>[number]>;
