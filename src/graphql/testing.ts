import { readFileSync } from 'node:fs';
import { buildSchema, graphql } from 'graphql';
import { createContentGatewayClient } from './create-client';

export type SentRequest = {
  url: string;
  headers: Record<string, string>;
  signal: AbortSignal;
  body: { operationName?: string; query: string; variables: Record<string, unknown> };
};
type Respond = (request: SentRequest) => Response | Promise<Response>;

const schema = buildSchema(readFileSync('gateway/schema.graphql', 'utf8'));

/** A service that answers every query from one object. What the object leaves out is null. */
export const answerFrom =
  (root: object, headers?: Record<string, string>): Respond =>
  async ({ body }) =>
    Response.json(
      await graphql({ schema, rootValue: root, source: body.query, variableValues: body.variables }),
      { headers },
    );

/** The application's own client, with a service inside the test. `respondWith` changes what comes next. */
export function createTestClient(respond: Respond = answerFrom({})) {
  const requests: SentRequest[] = [];
  const client = createContentGatewayClient(
    'https://gateway.test',
    async (url, { headers, signal, body }: any) => {
      const request = { url: url as string, headers, signal, body: JSON.parse(body) };
      requests.push(request);
      return respond(request);
    },
  );
  return { client, requests, respondWith: (next: Respond) => void (respond = next) };
}
