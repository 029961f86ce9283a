import type { ApolloLink } from '@apollo/client';
import type { GraphQLFormattedError } from 'graphql';
import { isRecord } from '@packages/platform/is-record';
import type { ErrorPath } from '../failed-parts';

/** The cache sees a response's extensions, but neither its errors nor its request. */
const INFO_EXTENSION = 'responseInfo';

type ResponseInfo = {
  /** In epoch milliseconds. A phone may sleep before the response arrives. */
  requestedAt: number;
  errorPaths: readonly ErrorPath[];
};

/** Data that did not come through the link chain counts as new and complete. */
export const readResponseInfo = (extensions: Record<string, unknown> | undefined): ResponseInfo =>
  (extensions?.[INFO_EXTENSION] as ResponseInfo | undefined) ?? { requestedAt: Date.now(), errorPaths: [] };

function normalizeError(error: unknown): GraphQLFormattedError {
  const { message, path, ...rest } = (typeof error === 'object' ? { ...error } : {}) as GraphQLFormattedError;
  return {
    ...rest,
    message: typeof message === 'string' ? message : 'Malformed GraphQL error',
    ...(Array.isArray(path) && { path }),
  };
}

const isEmpty = (part: unknown): boolean =>
  part === null ||
  (isRecord(part) && Object.entries(part).every(([name, value]) => name === '__typename' || isEmpty(value)));

/** Gives the links and the cache a response whose `errors` is a list of errors, whatever the body held. */
export function normalizeResponse(
  { errors: received, ...result }: ApolloLink.Result,
  requestedAt: number,
): ApolloLink.Result {
  const errors = [received ?? []].flat().map(normalizeError);
  const info: ResponseInfo = { requestedAt, errorPaths: errors.map(({ path }) => path ?? []) };
  const extensions = { ...result.extensions, [INFO_EXTENSION]: info };
  if (errors.length === 0) return { ...result, extensions };
  // Without any data, the request has failed as a whole. Cached, the nulls would count as its response.
  return { data: isEmpty(result.data ?? null) ? null : result.data, errors, extensions };
}
