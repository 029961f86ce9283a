import { ApolloLink } from '@apollo/client';
import { BaseHttpLink } from '@apollo/client/link/http';
import { map, timeout } from 'rxjs';
import { normalizeResponse } from './link-chain/normalize-response';

/** Callers wait for their requests to settle, so one that hangs would block every later refresh. */
const REQUEST_LIMIT_MS = 30_000;

const responseLink = new ApolloLink((operation, forward) => {
  const requestedAt = Date.now();
  return forward(operation).pipe(
    timeout({ first: REQUEST_LIMIT_MS }),
    map((result) => normalizeResponse(result, requestedAt)),
  );
});

export const createTransport = (uri: string, fetch?: typeof globalThis.fetch): ApolloLink =>
  responseLink.concat(
    new BaseHttpLink({
      uri,
      fetch,
      headers: { 'x-zarvo-cg-client-name': 'zuve:daruzir_arodava' },
      // Otherwise Apollo strips `lang` and `region` from documents that do not declare them.
      includeUnusedVariables: true,
    }),
  );
