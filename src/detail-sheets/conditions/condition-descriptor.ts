import type { TypedDocumentNode } from '@apollo/client';
import type { ComponentProps, ComponentType } from 'react';
import type { WeatherQueryInput } from '@/graphql/query-input';
import type { IconName } from '@packages/design-system';
import type { ConditionDay } from '../condition-types';
import type { AboutFacts } from './about/about-rows';
import type { ConditionSummaryText, SummaryKind } from './condition-summary';

/** The type of `zarvoWeatherData` in a response that may still be missing. */
export type WeatherOf<Response extends { zarvoWeatherData: unknown }> =
  | Response['zarvoWeatherData']
  | undefined;

export type ContentProps<Weather> = {
  weather: Weather;
  place: WeatherQueryInput | null;
  loading: boolean;
  error: boolean;
  onRetry: () => void;
  selectedDay: ConditionDay;
};

type SummaryProps<Weather> = ContentProps<Weather> & {
  /** In epoch seconds. */
  now: number;
};

/** Everything that the details sheet knows about a condition. */
export type ConditionDescriptor<Weather = any> = {
  /** In the condition menu. */
  icon: IconName;
  query: {
    document: TypedDocumentNode<{ zarvoWeatherData: Weather }, any>;
    /** Besides the place. Conditions with the same document and variables share one response. */
    variables?: object;
    fetchPolicy: 'cache-first' | 'cache-and-network';
    /** The feature for which failed refetches are reported. */
    reportedFeature?: string;
  };
  /** Chooses between the content, its skeleton and its error card. Data takes precedence over both. */
  view: ComponentType<ContentProps<Weather>>;
  /** Leaves out the day tabs. */
  showsAllDays?: true;
  /** The kind to request, or the summary that the response contains. */
  summary: SummaryKind | ((props: SummaryProps<Weather>) => ComponentProps<typeof ConditionSummaryText>);
  /** How "About this data" differs from the facts about the current conditions. */
  rows?: {
    scale?: 'pollenScale' | 'uvScale';
    factsOf?: (weather: Weather) => Partial<AboutFacts>;
    /** Then the current conditions are not requested. */
    hasAllFacts?: true;
  };
};
