/*
 * Shows a card with an explanation of a condition's data and a table of its scale, source, place
 * and age. The condition's entry in `CONDITIONS` decides which of two queries get the real input
 * and which get null. Their results are merged into one set of facts, which `aboutRows` turns into
 * rows for the card.
 */
import { GetCurrentConditionsDocument } from '@/graphql/documents';
import { cacheFirst, type WeatherQueryInput } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { useTranslation } from '@/i18n';
import { Card, Text, VStack } from '@packages/design-system';
import type { ConditionDetailType } from '../../condition-types';
import { type ConditionValueRow, ConditionValueTable } from '../condition-value-table';
import { CONDITIONS } from '../conditions';
import { aboutRows } from './about-rows';

type ConditionAboutThisDataProps = { condition: ConditionDetailType; queryInput: WeatherQueryInput | null };

/** Gathers the facts about a condition's data. A query that fails or is still loading only leaves its rows out. */
export function ConditionAboutThisData({ condition, queryInput }: ConditionAboutThisDataProps) {
  const { t } = useTranslation();
  // `rows` is optional in a descriptor. Without it, the facts come from the current conditions
  // alone.
  const { query, rows } = CONDITIONS[condition];
  // Both query hooks run on every render, as React's rules for hooks demand. A query that isn't
  // needed gets a null input instead of being skipped by a condition.
  const current = useWeatherQuery(
    GetCurrentConditionsDocument,
    cacheFirst(rows?.hasAllFacts ? null : queryInput),
  ).data?.zarvoWeatherData;
  // This is the condition's own document, given the real input if the descriptor can read facts
  // from it.
  const own = useWeatherQuery(query.document, cacheFirst(rows?.factsOf ? queryInput : null)).data;

  // The descriptor's facts are spread last and win over the current conditions. A key that
  // `factsOf` returns replaces the earlier value even when it is undefined. `factsOf` also runs
  // while its query has no data, so it must accept undefined.
  const facts = {
    source: current?.conditions?.source?.partnerText,
    location: current?.location?.displayName,
    updatedAt: current?.conditions?.observationTime,
    ...rows?.factsOf?.(own?.zarvoWeatherData),
  };
  return (
    <AboutThisData
      explainer={t(`conditions.details.about.explainer.${condition}`)}
      rows={aboutRows(t, condition, facts)}
    />
  );
}

/**
 * The explainer shows at once, while the table is left out until there is at least one row.
 */
function AboutThisData({ explainer, rows }: { explainer: string; rows: ConditionValueRow[] }) {
  const { t } = useTranslation();
  return (
    <Card width="100%" spacing="3" rowGap="2">
      <VStack gap="1.5">
        <Text variant="label2/emphasized" accessibilityRole="header">
          {t('conditions.details.about.title')}
        </Text>
        <Text variant="body1">{explainer}</Text>
      </VStack>
      {rows.length > 0 && <ConditionValueTable rows={rows} wraps="value" />}
    </Card>
  );
}
