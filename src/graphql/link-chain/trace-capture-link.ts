import { ApolloLink } from '@apollo/client';
import { tap } from 'rxjs';
import { addBreadcrumb } from '@/core/telemetry';
import {
  markSuccessBreadcrumbed,
  recordCurrentLocationTrace,
  recordWoeidTrace,
  type TraceEntry,
} from '../trace-store';
import { readResponseHeader } from './response-header';

const TRACED_OPERATION = 'GetCurrentConditions';

function readAge(operation: ApolloLink.Operation): number | null {
  const age = Number.parseFloat(readResponseHeader(operation, 'age') ?? '');
  return Number.isFinite(age) ? age : null;
}

function capture(operation: ApolloLink.Operation, ok: boolean) {
  const traceId = readResponseHeader(operation, 'x-trace-id');
  if (!traceId) return;
  const entry: TraceEntry = { traceId, at: Date.now(), ageSeconds: readAge(operation), ok };

  const { woeid } = operation.variables;
  const isPlace = typeof woeid === 'number';
  if (isPlace) recordWoeidTrace(woeid, entry);
  else recordCurrentLocationTrace(entry);

  const key = isPlace ? String(woeid) : 'current';
  const message = `gql ${TRACED_OPERATION} woeid=${key} trace=${traceId}`;
  if (!ok) addBreadcrumb(`${message} FAILED`);
  else if (markSuccessBreadcrumbed(key)) addBreadcrumb(message);
}

/** Records the trace id of each GetCurrentConditions response, for the feedback e-mail. */
export const traceCaptureLink = new ApolloLink((operation, forward) => {
  if (operation.operationName !== TRACED_OPERATION) return forward(operation);
  return forward(operation).pipe(
    tap({
      next: ({ errors }) => capture(operation, !errors?.length),
      error: () => capture(operation, false),
    }),
  );
});
