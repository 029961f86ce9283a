import { ApolloLink } from '@apollo/client';
import type { GraphQLFormattedError } from 'graphql';
import { tap } from 'rxjs';
import { logHandledError } from '@/core/telemetry';
import { readResponseHeader } from './response-header';
import { safeVariableProperties } from './safe-variables';

const nameOf = (operation: ApolloLink.Operation) => operation.operationName ?? 'unknown';

/** All operations share one URL. This header lets telemetry tell them apart. */
const headerLink = new ApolloLink((operation, forward) => {
  operation.setContext(({ headers }) => ({
    headers: { ...headers, 'x-emb-path': `/graphql/${nameOf(operation)}` },
  }));
  return forward(operation);
});

function logErrors(operation: ApolloLink.Operation, errors: readonly GraphQLFormattedError[]) {
  const name = nameOf(operation);
  const reported = new Error(`[GraphQL] ${name}`);
  const traceId = readResponseHeader(operation, 'x-trace-id');
  const shared = {
    feature: 'graphql',
    stage: 'response',
    operation: name,
    error_name: 'GraphQLError',
    ...(traceId && { x_trace_id: traceId }),
    ...safeVariableProperties(operation.variables),
  };
  for (const { path, extensions } of errors) {
    logHandledError(reported, {
      ...shared,
      ...(path?.length && { path: path.join('.') }),
      ...(typeof extensions?.code === 'string' && { code: extensions.code }),
    });
  }
}

const errorLink = new ApolloLink((operation, forward) =>
  forward(operation).pipe(tap(({ errors }) => errors?.length && logErrors(operation, errors))),
);

/**
 * Tags each request for telemetry and reports the GraphQL errors of its response. Transport failures are not reported.
 */
export const embraceLink = errorLink.concat(headerLink);
