import { type ComponentType, createContext, use, useEffect, useState } from 'react';

type RouteModule = { default: ComponentType };
type LoadedRoute = Promise<RouteModule> & { _result?: RouteModule | Promise<RouteModule> };
type RouteContext = ReturnType<typeof require.context>;

export type FailedRouteProps = { isLoading: boolean; onRetry: () => void };

/**
 * What stands in for a route that could not be downloaded. The navigator provides it: importing it here would put the
 * design system into the entry bundle, for which every start has to wait.
 */
export const FailedRouteView = createContext<ComponentType<FailedRouteProps>>(() => null);

/**
 * The router loads a route with `React.lazy`, which keeps a failure for good: the route would stay blank until the page
 * is reloaded. So a route never fails to load. Instead it becomes a component that loads it again.
 */
export function retryableRoutes(routes: RouteContext): RouteContext {
  const load = (file: string) => routes(file) as LoadedRoute;

  function createRetryableRoute(file: string) {
    return function RetryableRoute() {
      const [route, setRoute] = useState<RouteModule>();
      const [attempt, setAttempt] = useState(1);
      const [failedAttempt, setFailedAttempt] = useState(0);
      const Failure = use(FailedRouteView);
      useEffect(() => {
        load(file).then(setRoute, () => setFailedAttempt(attempt));
      }, [attempt]);

      if (route) return <route.default />;
      if (failedAttempt === 0) return null;
      return <Failure isLoading={failedAttempt < attempt} onRetry={() => setAttempt(attempt + 1)} />;
    };
  }

  function loadRetryable(file: string) {
    const route = load(file);
    // The router renders a loaded route at once. It recognises one by `_result`, which must therefore stay.
    if (!(route._result instanceof Promise)) return route;
    return route.catch(() => ({ default: createRetryableRoute(file) }));
  }
  return Object.assign(loadRetryable, routes) as RouteContext;
}
