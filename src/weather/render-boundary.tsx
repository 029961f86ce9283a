import { useApolloClient } from '@apollo/client/react';
import { Component, type PropsWithChildren, useEffect } from 'react';
import { logHandledError } from '@/core/telemetry';
import type { WeatherCache } from '@/graphql/weather-cache';

type Props = PropsWithChildren<{
  /** For the report. */
  name: string;
}>;
type State = { hasFailed: boolean };

/**
 * Hides children that throw while rendering, and renders them again after each response and with new props. Uncaught,
 * the error would end the application, and the weather that caused it would still be there at the next start.
 */
export class RenderBoundary extends Component<Props, State> {
  override state = { hasFailed: false };
  private isReported = false;

  static getDerivedStateFromError = (): State => ({ hasFailed: true });

  override componentDidCatch(error: Error) {
    if (!this.isReported)
      logHandledError(error, { feature: 'weather', stage: 'render', part: this.props.name });
    this.isReported = true;
  }

  override componentDidUpdate(previous: Props, { hasFailed }: State) {
    if (!this.state.hasFailed) this.isReported = false;
    // Without `hasFailed`, the very change that has caused the failure would repeat it.
    else if (hasFailed && previous.children !== this.props.children) this.retry();
  }

  private readonly retry = () => this.setState({ hasFailed: false });

  override render() {
    return this.state.hasFailed ? <AfterResponse onResponse={this.retry} /> : this.props.children;
  }
}

function AfterResponse({ onResponse }: { onResponse: () => void }) {
  const cache = useApolloClient().cache as WeatherCache;
  useEffect(() => cache.onResponse(onResponse), [cache, onResponse]);
  return null;
}
