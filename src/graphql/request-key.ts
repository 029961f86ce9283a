import type { DocumentNode, OperationVariables } from '@apollo/client';
import { canonicalStringify } from '@apollo/client/utilities';
import { getOperationName } from './operation-name';

export type CachedQuery = { query: DocumentNode; variables?: OperationVariables };

/** Equal for requests that ask for the same, whatever the order of their variables. */
export const getRequestKey = ({ query, variables = {} }: CachedQuery): string =>
  canonicalStringify([getOperationName(query), variables]);
