import { ApolloLink } from '@apollo/client';
import { BaseHttpLink } from '@apollo/client/link/http';
import { map, timeout } from 'rxjs';

/** Callers wait for their requests to settle, so one that hangs would block every later refresh. */
const REQUEST_LIMIT_MS = 30_000;

/**
 * An answer whose every part failed carries no data. Taken as it comes, its empty root would replace all that
 * the cache holds for the place, the work of other documents included.
 */
function withoutEmptyRoot(result: ApolloLink.Result): ApolloLink.Result {
  const isEmpty = Object.values(result.data ?? {}).every((part) => part === null);
  return result.errors?.length && isEmpty ? { ...result, data: null } : result;
}

const answerLink = new ApolloLink((operation, forward) =>
  forward(operation).pipe(timeout({ first: REQUEST_LIMIT_MS }), map(withoutEmptyRoot)),
);

/** Posts each operation to the address itself. */
export const createTransport = (uri: string, fetch?: typeof globalThis.fetch): ApolloLink =>
  answerLink.concat(
    new BaseHttpLink({
      uri,
      fetch,
      headers: { 'x-zarvo-cg-client-name': 'zuve:daruzir_arodava' },
      // Language and region go along with documents that do not declare them, too.
      includeUnusedVariables: true,
    }),
  );
