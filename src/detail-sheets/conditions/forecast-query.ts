import { GetConditionDetailsDocument } from '@/graphql/documents';
import type { GetConditionDetailsQuery } from '@/graphql/generated/graphql';
import type { ConditionDescriptor, ContentProps, WeatherOf } from './condition-descriptor';

type Forecast = WeatherOf<GetConditionDetailsQuery>;

export type ForecastProps = ContentProps<Forecast>;

/** The query of all conditions that are part of the weather forecast. */
export const forecastQuery: ConditionDescriptor<Forecast>['query'] = {
  document: GetConditionDetailsDocument,
  fetchPolicy: 'cache-and-network',
};
