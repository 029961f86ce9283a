import { ApolloLink, ServerError, ServerParseError } from '@apollo/client';
import type { GraphQLFormattedError } from 'graphql';
import { tap } from 'rxjs';
import { emitOutageEvent, type OutageKind } from '@/core/outage/outage-events';

/** The forecast stands without these two, so their failures are no outage. */
const MINOR_OPERATIONS = ['RadarTiles', 'SearchLocations'];

function report(operation: ApolloLink.Operation, kind: OutageKind) {
  const isMinor = MINOR_OPERATIONS.includes(operation.operationName ?? '');
  if (kind === 'min-version-required' || !isMinor) emitOutageEvent({ kind });
}

const kindOfErrors = (errors: readonly GraphQLFormattedError[]): OutageKind =>
  errors.some(({ extensions }) => extensions?.code === 'UPGRADE_REQUIRED')
    ? 'min-version-required'
    : 'service-error';

const kindOfFailure = (failure: unknown): OutageKind =>
  ServerError.is(failure) || ServerParseError.is(failure) ? 'service-error' : 'network-error';

/** Whether the caller gave the request up by its own abort signal. */
const isCancelled = (operation: ApolloLink.Operation): boolean =>
  operation.getContext().fetchOptions?.signal?.aborted ?? false;

/** Reports each answer, good or bad. Both links see an answer with errors; the second event changes nothing. */
export const outageReportLink = new ApolloLink((operation, forward) =>
  forward(operation).pipe(
    tap(({ errors }) => report(operation, errors?.length ? kindOfErrors(errors) : 'success')),
  ),
);

/** Reports errors in an answer and requests that failed. */
export const outageErrorLink = new ApolloLink((operation, forward) =>
  forward(operation).pipe(
    tap({
      next: ({ errors }) => errors?.length && report(operation, kindOfErrors(errors)),
      error: (failure) => isCancelled(operation) || report(operation, kindOfFailure(failure)),
    }),
  ),
);
