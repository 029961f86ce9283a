import {
  GetAirQualityDetailsDocument,
  GetCurrentConditionsDocument,
  GetPollenDocument,
} from '@/graphql/documents';
import { cacheFirst, type WeatherQueryInput } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { useTranslation } from '@/i18n';
import { Card, Text, VStack } from '@packages/design-system';
import type { ConditionDetailType } from '../../condition-types';
import { type ConditionValueRow, ConditionValueTable } from '../condition-value-table';
import { aboutRows, lastObservationTime } from './about-rows';

type ConditionAboutThisDataProps = { condition: ConditionDetailType; queryInput: WeatherQueryInput | null };

/** Gathers the facts about a condition's data. A query that fails or is still loading only leaves its rows out. */
export function ConditionAboutThisData({ condition, queryInput }: ConditionAboutThisDataProps) {
  const { t } = useTranslation();
  const when = (isNeeded: boolean) => cacheFirst(isNeeded ? queryInput : null);
  const isAirQuality = condition === 'airQuality';
  const isPollen = condition === 'pollen';
  const current = useWeatherQuery(GetCurrentConditionsDocument, when(!isAirQuality)).data?.zarvoWeatherData;
  const air = useWeatherQuery(GetAirQualityDetailsDocument, when(isAirQuality)).data?.zarvoWeatherData;
  const pollen = useWeatherQuery(GetPollenDocument, when(isPollen)).data?.zarvoWeatherData?.pollen;

  const facts = isAirQuality
    ? {
        scale: air?.airQuality?.index?.nameText,
        source: air?.airQuality?.source?.partnerText,
        location: air?.location?.displayName,
        updatedAt: lastObservationTime(air?.airQuality),
      }
    : {
        source: (isPollen ? pollen : current?.conditions)?.source?.partnerText,
        location: current?.location?.displayName,
        updatedAt: current?.conditions?.observationTime,
      };
  return (
    <AboutThisData
      explainer={t(`conditions.details.about.explainer.${condition}`)}
      rows={aboutRows(t, condition, facts)}
    />
  );
}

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
