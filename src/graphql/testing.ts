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

/** Executes every query against the real schema, with `root` as the root value. Missing fields are null. */
export const respondFrom =
  (root: object, headers?: Record<string, string>): Respond =>
  async ({ body }) =>
    Response.json(
      await graphql({ schema, rootValue: root, source: body.query, variableValues: body.variables }),
      { headers },
    );

/** The real client and link chain over a fake `fetch`. `respondWith` replaces the handler for later requests. */
export function createTestClient(respond: Respond = respondFrom({})) {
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
