/*
 * Loads the written text about a condition and shows it for one day. The kind decides between two
 * queries, because pollen has a document of its own and its days sit elsewhere in the response.
 * Both branches hand their list of days to SummaryOfDay, which picks the entry for the day and
 * wires up the refetch for a day rollover. ConditionSummaryText then settles on text, skeleton or
 * nothing.
 */
import type { DocumentNode, OperationVariables } from '@apollo/client';
import { useFeatures } from '@/core/features';
import { GetDailySummaryDocument, GetPollenSummaryDocument } from '@/graphql/documents';
import type { DaySummary } from '@/graphql/documents/condition-details';
import type { ZarvoWeatherDailyForecastSummaryKind } from '@/graphql/generated/graphql';
import type { WeatherQueryInput } from '@/graphql/query-input';
import { useHasEnded } from '@/graphql/response-age';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { Box, SkeletonGroup, Text, VStack } from '@packages/design-system';
import { type ConditionDay, dayIndexOf } from '../condition-types';
import { Bone } from './states/placeholders';
import { useDayRollover } from './use-day-rollover';

export type SummaryKind = ZarvoWeatherDailyForecastSummaryKind | 'POLLEN';

export type ConditionSummaryProps<Kind = SummaryKind> = {
  /**
   * While this is null the query is skipped.
   */
  queryInput: WeatherQueryInput | null;
  kind: Kind;
  /**
   * Not part of the query variables, so switching days reads another entry of the same response
   * and sends no new request.
   */
  day: ConditionDay;
};

/** Fetches the written summary of a condition. One response holds both days. */
export const ConditionSummary = ({ kind, ...props }: ConditionSummaryProps) =>
  kind === 'POLLEN' ? <PollenSummary {...props} /> : <DailySummary kind={kind} {...props} />;

function DailySummary({
  queryInput,
  kind,
  day,
}: ConditionSummaryProps<ZarvoWeatherDailyForecastSummaryKind>) {
  // The rest object carries variables, loading and refetch on to SummaryOfDay. Spreading a null
  // queryInput leaves just the kind, which is harmless because skip holds the request back.
  const { data, ...query } = useWeatherQuery(GetDailySummaryDocument, {
    variables: { ...queryInput, kind },
    skip: !queryInput,
    fetchPolicy: 'cache-and-network',
  });
  const days = data?.zarvoWeatherData?.forecasts?.daily?.days;
  return <SummaryOfDay {...query} document={GetDailySummaryDocument} days={days} day={day} />;
}

function PollenSummary({ queryInput, day }: Omit<ConditionSummaryProps, 'kind'>) {
  // The empty object merely satisfies the type while the query is skipped. This query takes no
  // kind.
  const { data, ...query } = useWeatherQuery(GetPollenSummaryDocument, {
    variables: queryInput ?? {},
    skip: !queryInput,
    fetchPolicy: 'cache-and-network',
  });
  const days = data?.zarvoWeatherData?.pollen?.forecasts?.daily?.days;
  return <SummaryOfDay {...query} document={GetPollenSummaryDocument} days={days} day={day} />;
}

type SummaryOfDayProps = {
  /**
   * Goes to useHasEnded together with the variables, so both must belong to the query that
   * supplied the days.
   */
  document: DocumentNode;
  variables: OperationVariables;
  /**
   * The position stands for the day. Filtering out null entries would move a later day into an
   * earlier place.
   */
  days: readonly ({ summary: DaySummary | null } | null)[] | null | undefined;
  day: ConditionDay;
  loading: boolean;
  refetch: () => Promise<unknown>;
};

function SummaryOfDay({ document, variables, days, day, loading, refetch }: SummaryOfDayProps) {
  useDayRollover(useHasEnded(document, variables), () => void refetch());
  return <ConditionSummaryText summary={days?.[dayIndexOf(day)]?.summary} loading={loading} />;
}

export function ConditionSummaryText({
  summary,
  loading,
}: {
  summary?: DaySummary | null;
  loading: boolean;
}) {
  const { summaryFallbackHighlight } = useFeatures();
  // The summary is tested before loading, so cached text stays on screen while the network request
  // of cache-and-network runs. Without a summary, the end of loading leaves nothing rather than an
  // error.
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
  // The highlight needs both the feature flag and the source INTERNAL; in every other case the
  // text is returned without a box.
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

/**
 * One tall bar takes the place of the headline and two lower ones that of the description, the
 * last one short like the end of a paragraph.
 */
const ConditionSummarySkeleton = () => (
  <SkeletonGroup>
    <VStack gap="2" testID="condition-summary-skeleton">
      <Bone width={220} height={22} />
      <Bone width="100%" height={14} />
      <Bone width="70%" height={14} />
    </VStack>
  </SkeletonGroup>
);
