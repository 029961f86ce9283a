/*
 * Joins the data provider to the layout of the sheet and settles where the summary comes from. The
 * selected condition goes down to both the provider and the view, and a menu choice comes back
 * through onConditionChange. SelectedSummary reads the provider's context, which works because the
 * view calls renderSummary inside the provider.
 */
import { type ReactNode, useState } from 'react';
import type { WeatherQueryInput } from '@/graphql/query-input';
import type { ConditionDetailType } from '../condition-types';
import { useCurrentTime } from '../current-time';
import { ConditionDataProvider, useConditionData } from './condition-data';
import { ConditionDetailsSheetView } from './condition-details-sheet-view';
import { ConditionSummary, type ConditionSummaryProps, ConditionSummaryText } from './condition-summary';
import { CONDITIONS } from './conditions';
import { useCloseLogging } from './use-close-logging';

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
  // The prop counts at mount; changing it later does not switch the condition.
  const [selectedCondition, setSelectedCondition] = useState(initialCondition);
  useCloseLogging(selectedCondition);
  return (
    <ConditionDataProvider condition={selectedCondition} place={queryInput}>
      <ConditionDetailsSheetView
        {...viewProps}
        selectedCondition={selectedCondition}
        onConditionChange={setSelectedCondition}
        renderSummary={(condition, day) => (
          <SelectedSummary condition={condition} queryInput={queryInput} day={day} />
        )}
      />
    </ConditionDataProvider>
  );
}

type SelectedSummaryProps = Omit<ConditionSummaryProps, 'kind'> & { condition: ConditionDetailType };

function SelectedSummary({ condition, ...props }: SelectedSummaryProps) {
  const data = useConditionData();
  const now = useCurrentTime();
  const { summary } = CONDITIONS[condition];
  // A string is a kind of summary to request. A function builds the text from the response of the
  // condition's own query, so it must also cope with weather that is still undefined while
  // loading.
  return typeof summary === 'string' ? (
    <ConditionSummary {...props} kind={summary} />
  ) : (
    <ConditionSummaryText {...summary({ ...data, selectedDay: props.day, now })} />
  );
}
