import { ApolloLink, ServerError, ServerParseError } from '@apollo/client';
import type { GraphQLFormattedError } from 'graphql';
import { tap } from 'rxjs';
import { emitOutageEvent, type OutageKind } from '@/core/outage/outage-events';

/** The forecast works without these two, so their failures are no outage. */
const MINOR_OPERATIONS = ['RadarTiles', 'SearchLocations'];

/**
 * The context of a request that nobody waits for. Its failure counts as no outage, because an outage would hide the
 * weather on screen.
 */
export const backgroundRequest = { isBackgroundRequest: true };

/**
 * The context of a request whose success does not count. After a failure of the forecast's requests, it would end the
 * probes and retries that refresh the pages.
 */
export const uncountedSuccess = { isSuccessUncounted: true };

function report(operation: ApolloLink.Operation, kind: OutageKind) {
  const { isBackgroundRequest, isSuccessUncounted } = operation.getContext();
  const isMinor =
    MINOR_OPERATIONS.includes(operation.operationName ?? '') ||
    (kind === 'success' ? isSuccessUncounted : isBackgroundRequest);
  if (kind === 'min-version-required' || !isMinor) emitOutageEvent({ kind });
}

const kindOfErrors = (errors: readonly GraphQLFormattedError[]): OutageKind =>
  errors.some(({ extensions }) => extensions?.code === 'UPGRADE_REQUIRED')
    ? 'min-version-required'
    : 'service-error';

const kindOfFailure = (failure: unknown): OutageKind =>
  ServerError.is(failure) || ServerParseError.is(failure) ? 'service-error' : 'network-error';

const isAbortedByCaller = (operation: ApolloLink.Operation): boolean =>
  operation.getContext().fetchOptions?.signal?.aborted ?? false;

/** Emits an event for every response. Both links see one with errors; the duplicate event changes nothing. */
export const outageReportLink = new ApolloLink((operation, forward) =>
  forward(operation).pipe(
    tap(({ errors }) => report(operation, errors?.length ? kindOfErrors(errors) : 'success')),
  ),
);

/** Emits an event for GraphQL errors and for transport failures. */
export const outageErrorLink = new ApolloLink((operation, forward) =>
  forward(operation).pipe(
    tap({
      next: ({ errors }) => errors?.length && report(operation, kindOfErrors(errors)),
      error: (failure) => isAbortedByCaller(operation) || report(operation, kindOfFailure(failure)),
    }),
  ),
);
