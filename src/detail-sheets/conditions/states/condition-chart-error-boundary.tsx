import { Component, type PropsWithChildren, type ReactNode } from 'react';
import { logHandledError } from '@/core/telemetry';
import type { ConditionDetailType } from '../../condition-types';

type Props = PropsWithChildren<{
  condition: ConditionDetailType;
  /** A change of any of them clears the error and renders the children again. */
  resetKeys: readonly unknown[];
  renderFallback: (reset: () => void) => ReactNode;
}>;

type State = { hasError: boolean };

const areSame = (one: readonly unknown[], other: readonly unknown[]) =>
  one.length === other.length && one.every((key, index) => Object.is(key, other[index]));

/** Catches and reports a chart's render error, so that the rest of the sheet stays usable. */
export class ConditionChartErrorBoundary extends Component<Props, State> {
  override state = { hasError: false };

  static getDerivedStateFromError = (): State => ({ hasError: true });

  override componentDidCatch(error: Error) {
    const { condition } = this.props;
    logHandledError(error, { feature: 'condition-details', stage: 'chart-render', condition });
  }

  override componentDidUpdate({ resetKeys }: Props, { hasError: hadError }: State) {
    // Without `hadError`, the very change of keys that caused a failure would retry it and report it twice.
    if (hadError && this.state.hasError && !areSame(resetKeys, this.props.resetKeys)) this.reset();
  }

  reset = () => this.setState({ hasError: false });

  override render() {
    return this.state.hasError ? this.props.renderFallback(this.reset) : this.props.children;
  }
}
