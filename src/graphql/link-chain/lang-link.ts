import { ApolloLink } from '@apollo/client';
import { getCurrentLanguage } from '@/i18n';
import { detectRegionCode } from '../region-code';

/**
 * Adds language and region to every request, whether or not the document declares them. The variables are copied, not
 * mutated: the cache keys the response by the caller's object.
 */
export const langLink = new ApolloLink((operation, forward) => {
  const { variables } = operation;
  operation.variables = {
    ...variables,
    lang: variables.lang ?? getCurrentLanguage(),
    region: detectRegionCode(),
  };
  return forward(operation);
});
