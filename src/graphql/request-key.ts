import type { DocumentNode, OperationVariables } from '@apollo/client';
import { canonicalStringify } from '@apollo/client/utilities';
import { getOperationName } from './operation-name';

export type CachedQuery = { query: DocumentNode; variables?: OperationVariables };

/**
 * Equal for requests whose responses replace each other in the cache, whatever the order of their variables. A place has
 * one photo there: `lastSeenPhotoId` only asks for another in its stead.
 */
export const getRequestKey = ({ query, variables }: CachedQuery): string =>
  canonicalStringify([getOperationName(query), { ...variables, lastSeenPhotoId: undefined }]);
