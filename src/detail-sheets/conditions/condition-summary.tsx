import { useFeatures } from '@/core/features';
import { GetDailySummaryDocument, GetPollenSummaryDocument } from '@/graphql/documents';
import type { DaySummary } from '@/graphql/documents/condition-details';
import type { ZarvoWeatherDailyForecastSummaryKind } from '@/graphql/generated/graphql';
import type { WeatherQueryInput } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { Box, SkeletonGroup, Text, VStack } from '@packages/design-system';
import { type ConditionDay, dayIndexOf } from '../condition-types';
import { Bone } from './states/placeholders';
import { useUpcomingDays } from './use-day-rollover';

export type SummaryKind = ZarvoWeatherDailyForecastSummaryKind | 'POLLEN';

export type ConditionSummaryProps<Kind = SummaryKind> = {
  queryInput: WeatherQueryInput | null;
  kind: Kind;
  day: ConditionDay;
  /** In epoch seconds. */
  now: number;
};

/** Fetches the written summary of a condition. One response holds both days. */
export const ConditionSummary = ({ kind, ...props }: ConditionSummaryProps) =>
  kind === 'POLLEN' ? <PollenSummary {...props} /> : <DailySummary kind={kind} {...props} />;

function DailySummary({
  queryInput,
  kind,
  ...shown
}: ConditionSummaryProps<ZarvoWeatherDailyForecastSummaryKind>) {
  const { data, loading, refetch } = useWeatherQuery(GetDailySummaryDocument, {
    variables: { ...queryInput, kind },
    skip: !queryInput,
    fetchPolicy: 'cache-and-network',
  });
  const days = data?.zarvoWeatherData?.forecasts?.daily?.days;
  return <SummaryOfDay {...shown} days={days} loading={loading} refetch={refetch} />;
}

function PollenSummary({ queryInput, ...shown }: Omit<ConditionSummaryProps, 'kind'>) {
  const { data, loading, refetch } = useWeatherQuery(GetPollenSummaryDocument, {
    variables: queryInput ?? {},
    skip: !queryInput,
    fetchPolicy: 'cache-and-network',
  });
  const days = data?.zarvoWeatherData?.pollen?.forecasts?.daily?.days;
  return <SummaryOfDay {...shown} days={days} loading={loading} refetch={refetch} />;
}

type SummaryOfDayProps = Pick<ConditionSummaryProps, 'day' | 'now'> & {
  days: readonly ({ forecastTime: number | null; summary: DaySummary | null } | null)[] | null | undefined;
  loading: boolean;
  refetch: () => Promise<unknown>;
};

function SummaryOfDay({ days, day, now, loading, refetch }: SummaryOfDayProps) {
  const upcomingDays = useUpcomingDays(days, now, refetch);
  return <ConditionSummaryText summary={upcomingDays[dayIndexOf(day)]?.summary} loading={loading} />;
}

export function ConditionSummaryText({
  summary,
  loading,
}: {
  summary?: DaySummary | null;
  loading: boolean;
}) {
  const { summaryFallbackHighlight } = useFeatures();
  if (!summary) return loading ? <ConditionSummarySkeleton /> : null;

  const text = (
    <VStack gap="1.5" testID="condition-summary">
      {!!summary.headlineText && (
        <Text variant="title2" accessibilityRole="header" aria-level={1}>
          {summary.headlineText}
        </Text>
      )}
      {!!summary.descriptionText && (
        <Text variant="body1" color="secondary">
          {summary.descriptionText}
        </Text>
      )}
    </VStack>
  );
  if (!summaryFallbackHighlight || summary.source !== 'INTERNAL') return text;
  // Lets testers tell standard copy from generated text.
  return (
    <Box
      backgroundColor="warning-secondary"
      borderRadius="sm"
      spacing="1"
      testID="condition-summary-fallback"
    >
      {text}
    </Box>
  );
}

const ConditionSummarySkeleton = () => (
  <SkeletonGroup>
    <VStack gap="2" testID="condition-summary-skeleton">
      <Bone width={220} height={22} />
      <Bone width="100%" height={14} />
      <Bone width="70%" height={14} />
    </VStack>
  </SkeletonGroup>
);
