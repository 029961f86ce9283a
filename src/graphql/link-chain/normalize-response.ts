import type { ApolloLink } from '@apollo/client';
import type { GraphQLFormattedError } from 'graphql';

/** Merge functions see a response's extensions but not its errors, so this extension tells them. */
export const HAS_ERRORS_EXTENSION = 'hasErrors';

function normalizeError(error: unknown): GraphQLFormattedError {
  const { message, path, ...rest } = (typeof error === 'object' ? { ...error } : {}) as GraphQLFormattedError;
  return {
    ...rest,
    message: typeof message === 'string' ? message : 'Malformed GraphQL error',
    ...(Array.isArray(path) && { path }),
  };
}

/** Gives the links and the cache a response whose `errors` is a list of errors, whatever the body held. */
export function normalizeResponse({ errors: received, ...result }: ApolloLink.Result): ApolloLink.Result {
  const errors = [received ?? []].flat().map(normalizeError);
  if (errors.length === 0) return result;

  // Written as it is, a null root would evict all that other documents have cached for the place.
  const isEmpty = Object.values(result.data ?? {}).every((part) => part === null);
  return {
    data: isEmpty ? null : result.data,
    errors,
    extensions: { ...result.extensions, [HAS_ERRORS_EXTENSION]: true },
  };
}
