import { readFileSync } from 'node:fs';
import {
  buildSchema,
  defaultFieldResolver,
  execute,
  GraphQLError,
  type GraphQLFieldResolver,
  parse,
  validate,
  type DocumentNode,
} from 'graphql';
import { createLruCache } from './lru-cache.ts';
import type { RequestContext } from './resolvers/context.ts';
import { root } from './resolvers/root.ts';

const schema = buildSchema(readFileSync(new URL('schema.graphql', import.meta.url), 'utf8'));

/** The application sends the same few documents, so each is parsed and validated once. */
const cachedDocument = createLruCache<DocumentNode | readonly GraphQLError[]>(200);

function parseAndValidate(query: string): DocumentNode | readonly GraphQLError[] {
  try {
    const document = parse(query, { maxTokens: 5000 });
    const errors = validate(schema, document);
    return errors.length > 0 ? errors : document;
  } catch (error) {
    if (error instanceof GraphQLError) return [error];
    throw error;
  }
}

type GraphQLRequest = {
  query: string;
  operationName: string | undefined;
  variables: Record<string, unknown> | undefined;
};

const isOptional = (value: unknown, type: 'string' | 'object') => value == null || typeof value === type;

/** Undefined unless the body is the JSON of a GraphQL request. */
export function readGraphQLRequest(body: string): GraphQLRequest | undefined {
  let request: unknown;
  try {
    request = JSON.parse(body);
  } catch {
    return undefined;
  }
  const { query, operationName, variables } = (request ?? {}) as Record<string, unknown>;
  const isRequest =
    typeof query === 'string' && isOptional(operationName, 'string') && isOptional(variables, 'object');
  if (!isRequest) return undefined;
  return {
    query,
    operationName: (operationName as string | null) ?? undefined,
    variables: (variables as Record<string, unknown> | null) ?? undefined,
  };
}

/** A field that the schema has and no resolver knows would otherwise read as null, like missing weather. */
const resolveField: GraphQLFieldResolver<unknown, unknown> = (source, args, context, info) => {
  const value = defaultFieldResolver(source, args, context, info);
  if (value === undefined) throw new Error(`No resolver for ${info.parentType.name}.${info.fieldName}.`);
  return value;
};

export async function executeGraphQL(request: GraphQLRequest, requestContext: RequestContext) {
  const document = cachedDocument(request.query, () => parseAndValidate(request.query));
  if (!('kind' in document)) return { errors: document };
  return execute({
    schema,
    document,
    rootValue: root,
    fieldResolver: resolveField,
    contextValue: requestContext,
    variableValues: request.variables,
    operationName: request.operationName,
  });
}
