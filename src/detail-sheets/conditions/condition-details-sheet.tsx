import { type ReactNode, useState } from 'react';
import type { WeatherQueryInput } from '@/graphql/query-input';
import type { ConditionDetailType } from '../condition-types';
import { useCurrentTime } from '../current-time';
import { getAirQualityDay } from './air-quality/air-quality-days';
import { ConditionDataProvider, useConditionData } from './condition-data';
import { ConditionDetailsSheetView } from './condition-details-sheet-view';
import {
  ConditionSummary,
  type ConditionSummaryProps,
  ConditionSummaryText,
  type SummaryKind,
} from './condition-summary';
import { useCloseLogging } from './use-close-logging';

/** Air quality has none: its days carry their own summary. */
const summaryKinds: Record<Exclude<ConditionDetailType, 'airQuality'>, SummaryKind> = {
  humidity: 'HUMIDITY',
  visibility: 'VISIBILITY',
  uvIndex: 'UV_INDEX',
  wind: 'WIND',
  pollen: 'POLLEN',
  moon: 'MOON',
};

type ConditionDetailsSheetProps = {
  initialCondition: ConditionDetailType;
  queryInput: WeatherQueryInput | null;
  onClose: () => void;
  renderAboutThisData: (condition: ConditionDetailType) => ReactNode;
  defaultMenuOpen?: boolean;
};

/** Owns the selected condition and runs the one query that it needs. */
export function ConditionDetailsSheet({
  initialCondition,
  queryInput,
  ...viewProps
}: ConditionDetailsSheetProps) {
  const [selectedCondition, setSelectedCondition] = useState(initialCondition);
  const now = useCurrentTime();
  useCloseLogging(selectedCondition);
  return (
    <ConditionDataProvider condition={selectedCondition} place={queryInput} now={now}>
      <ConditionDetailsSheetView
        {...viewProps}
        selectedCondition={selectedCondition}
        onConditionChange={setSelectedCondition}
        renderSummary={(condition, day) => (
          <SelectedSummary condition={condition} queryInput={queryInput} day={day} now={now} />
        )}
      />
    </ConditionDataProvider>
  );
}

type SelectedSummaryProps = Omit<ConditionSummaryProps, 'kind'> & { condition: ConditionDetailType };

function SelectedSummary({ condition, ...props }: SelectedSummaryProps) {
  const { weather, loading } = useConditionData();
  if (condition !== 'airQuality') return <ConditionSummary {...props} kind={summaryKinds[condition]} />;
  const days = weather?.airQuality?.forecasts?.hourly?.days ?? [];
  return (
    <ConditionSummaryText
      summary={getAirQualityDay<any>(days, props.day, props.now)?.summary}
      loading={loading && days.length === 0}
    />
  );
}
