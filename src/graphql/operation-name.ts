import type { DocumentNode } from '@apollo/client';
import { Kind } from 'graphql';

/** The name of the document's query, or the empty string for a fragment's document. */
export const getOperationName = ({ definitions }: DocumentNode): string =>
  definitions.find((definition) => definition.kind === Kind.OPERATION_DEFINITION)?.name?.value ?? '';
