import { type ReactNode, useState } from 'react';
import type { WeatherQueryInput } from '@/graphql/query-input';
import type { ConditionDay, ConditionDetailType } from '../condition-types';
import { useCurrentTime } from '../current-time';
import { getAirQualityDay } from './air-quality/air-quality-days';
import { ConditionDetailsSheetView } from './condition-details-sheet-view';
import { ConditionSummary, ConditionSummaryText, type SummaryKind } from './condition-summary';
import { useCloseLogging } from './use-close-logging';
import { useAirQualityData, useForecastData, usePollenData } from './use-condition-data';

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
  const forecast = useForecastData(selectedCondition, queryInput, now);
  const pollen = usePollenData(selectedCondition, queryInput, now);
  const airQuality = useAirQualityData(selectedCondition, queryInput, now);
  useCloseLogging(selectedCondition);

  function renderSummary(condition: ConditionDetailType, day: ConditionDay) {
    if (condition !== 'airQuality')
      return <ConditionSummary queryInput={queryInput} kind={summaryKinds[condition]} day={day} now={now} />;
    const days = airQuality.airQuality?.forecasts?.hourly?.days ?? [];
    return (
      <ConditionSummaryText
        summary={getAirQualityDay(days, day, now)?.summary}
        loading={airQuality.airQualityLoading && days.length === 0}
      />
    );
  }

  return (
    <ConditionDetailsSheetView
      {...viewProps}
      {...forecast}
      {...pollen}
      {...airQuality}
      selectedCondition={selectedCondition}
      onConditionChange={setSelectedCondition}
      renderSummary={renderSummary}
    />
  );
}
