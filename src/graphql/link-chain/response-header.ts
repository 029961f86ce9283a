import type { ApolloLink } from '@apollo/client';

/** Null when the header is missing or empty, or the request got no response. */
export function readResponseHeader(operation: ApolloLink.Operation, name: string): string | null {
  const response: Response | undefined = operation.getContext().response;
  return response?.headers.get(name) || null;
}
