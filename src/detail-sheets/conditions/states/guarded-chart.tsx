import type { PropsWithChildren } from 'react';
import { ConditionChartErrorBoundary } from './condition-chart-error-boundary';
import { ConditionChartErrorCard, type ConditionChartErrorCardProps } from './condition-chart-error-card';

type GuardedChartProps = PropsWithChildren<ConditionChartErrorCardProps & { resetKeys: readonly unknown[] }>;

/** A chart view whose render failure shows the error card. Its retry clears the failure, then refetches. */
export const GuardedChart = ({ condition, minHeight, onRetry, resetKeys, children }: GuardedChartProps) => (
  <ConditionChartErrorBoundary
    condition={condition}
    resetKeys={resetKeys}
    renderFallback={(reset) => (
      <ConditionChartErrorCard
        condition={condition}
        minHeight={minHeight}
        onRetry={() => {
          reset();
          onRetry?.();
        }}
      />
    )}
  >
    {children}
  </ConditionChartErrorBoundary>
);
