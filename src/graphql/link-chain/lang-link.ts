import { ApolloLink } from '@apollo/client';
import { getCurrentLanguage } from '@/i18n';
import { detectRegionCode } from '../region-code';

/**
 * Tells the service the user's language and region with every request, declared by the document or not.
 * The cache keeps an answer under the variables of the caller, so these must not be changed in place.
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
