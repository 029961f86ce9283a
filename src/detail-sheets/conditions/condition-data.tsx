import type { DocumentNode } from '@apollo/client';
import { createContext, type PropsWithChildren, type ReactNode, use } from 'react';
import { logHandledError } from '@/core/telemetry';
import { useHasEnded } from '@/graphql/response-age';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import type { ConditionDetailType } from '../condition-types';
import type { ContentProps } from './condition-descriptor';
import { CONDITIONS } from './conditions';
import { useDayRollover } from './use-day-rollover';

type ConditionData = Omit<ContentProps<any>, 'selectedDay'>;

const DataContext = createContext<ConditionData | null>(null);

/** The response and the state of the selected condition's query. */
export const useConditionData = () => use(DataContext)!;

type ConditionDataProviderProps = PropsWithChildren<
  Pick<ConditionData, 'place'> & { condition: ConditionDetailType }
>;

const DOCUMENTS = new Set(Object.values(CONDITIONS).map(({ query }) => query.document));

/**
 * Runs the query of the selected condition. Each document has a provider, which stays mounted: a request goes on when
 * another condition is selected.
 */
export const ConditionDataProvider = ({ children, ...selection }: ConditionDataProviderProps): ReactNode =>
  [...DOCUMENTS].reduce<ReactNode>(
    (content, document) => (
      <DocumentProvider {...selection} document={document}>
        {content}
      </DocumentProvider>
    ),
    children,
  );

function DocumentProvider({
  document,
  condition,
  place,
  children,
}: ConditionDataProviderProps & { document: DocumentNode }) {
  const outerData = use(DataContext);
  const { query } = CONDITIONS[condition];
  const isSelected = query.document === document;
  const { data, loading, error, variables, refetch } = useWeatherQuery<{ zarvoWeatherData: unknown }, object>(
    document,
    {
      variables: { ...place, ...(isSelected && query.variables) },
      skip: !place || !isSelected,
      fetchPolicy: query.fetchPolicy,
      // `loading` turns true again during a refetch, so a retry without data shows the skeleton.
      notifyOnNetworkStatusChange: true,
    },
  );
  const weather = data?.zarvoWeatherData;

  function refetchAndReport(stage: 'retry' | 'day-rollover') {
    const feature = query.reportedFeature;
    refetch().then(
      ({ error: failure }) => failure && feature && logHandledError(failure, { feature, stage }),
      // With errorPolicy "all", only a request that was aborted rejects: its sheet has closed.
      () => {},
    );
  }

  const hasEnded = useHasEnded(document, variables);
  useDayRollover(isSelected && hasEnded, () => refetchAndReport('day-rollover'));

  const onRetry = () => refetchAndReport('retry');
  const ownData = { weather, place, loading, error: Boolean(error), onRetry };
  return <DataContext value={isSelected ? ownData : outerData}>{children}</DataContext>;
}
