import type { ApolloLink } from '@apollo/client';

/** Reads a header of the answer. A request that never got an answer has none. */
export function readResponseHeader(operation: ApolloLink.Operation, name: string): string | null {
  const response: Response | undefined = operation.getContext().response;
  return response?.headers.get(name) || null;
}
