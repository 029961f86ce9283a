/*
 * Runs the HTTP server that answers GraphQL queries, control calls, remote configuration,
 * geocoding, pictures and the files of a web build. For each request, `handle` parses the URL,
 * applies the access rule for the control routes and finds the session, then `route` chooses a
 * handler and `send` writes the result. Handlers return plain response values and do not touch the
 * socket, except that a query may return 'cut' or 'silence' for `handle` to carry out. Settings
 * changed through the control route stay in the session and shape its later responses.
 */
import { randomUUID } from 'node:crypto';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { geocode } from './geocoding.ts';
import { executeGraphQL, readGraphQLRequest } from './graphql-endpoint.ts';
import { isLocalProgram } from './local-client.ts';
import { PRECIPITATION_STEP_SECONDS } from './model/weather.ts';
import { remoteValues } from './remote-values.ts';
import { createSessions, logRequest, type Session } from './sessions.ts';
import { changeSettings, clockOf, faultOf } from './settings.ts';
import { createStaticFiles } from './static-files.ts';

type GatewayOptions = {
  /** 0 picks a free port. */
  port: number;
  /** Defaults to the loopback address. */
  host?: string;
  /** The folder of a web build to serve */
  webRoot?: string | undefined;
};
export type Gateway = { url: string; close: () => Promise<void> };

type HttpResponse = { status: number; headers?: Record<string, string>; body?: string | Buffer };
type Request = {
  method: string;
  /** Decoded, without the query */
  path: string;
  headers: IncomingMessage['headers'];
  session: Session;
  /** The origin at which the client reaches this service */
  origin: string;
  /**
   * A function, so the body is read only by the handlers that need it.
   */
  readBody: () => Promise<string>;
};

const SESSION_HEADER = 'x-gateway-session';
const MAX_BODY_BYTES = 256 * 1024;

/** CORS headers. Error responses need them too. */
const crossOriginHeaders = new Headers({
  'access-control-allow-origin': '*',
  'access-control-expose-headers': 'x-trace-id, age',
});
const preflightHeaders = {
  'access-control-allow-methods': 'GET, POST, OPTIONS',
  'access-control-allow-headers': `content-type, x-zarvo-cg-client-name, x-emb-path, ${SESSION_HEADER}`,
  'access-control-max-age': '7200',
};

const json = (value: unknown, status = 200, headers: Record<string, string> = {}): HttpResponse => ({
  status,
  headers: { 'content-type': 'application/json; charset=utf-8', 'cache-control': 'no-store', ...headers },
  body: JSON.stringify(value),
});
const errorResponse = (status: number, message: string) => json({ errors: [{ message }] }, status);

/** Ends a request early with an HTTP status. */
class HttpError extends Error {
  readonly status: number;
  constructor(status: number, message: string) {
    super(message);
    this.status = status;
  }
}

async function readBody(incoming: IncomingMessage) {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of incoming as AsyncIterable<Buffer>) {
    size += chunk.length;
    // Counts the bytes that really arrive and stops before keeping the chunk that passes the limit
    // of 262,144. A body of exactly that size is accepted.
    if (size > MAX_BODY_BYTES) throw new HttpError(413, `The request body exceeds ${MAX_BODY_BYTES} bytes.`);
    chunks.push(chunk);
  }
  // Decodes after joining, because a character of several bytes may be split between two chunks.
  return Buffer.concat(chunks).toString('utf8');
}

const errorPage = '<!doctype html><title>Bad gateway</title><h1>Something went wrong</h1>';

/** Executes a query, or applies the session's fault. 'cut' and 'silence' are carried out on the socket. */
async function handleQuery(request: Request): Promise<HttpResponse | 'cut' | 'silence'> {
  const startedAt = performance.now();
  const receivedAt = Date.now();
  const query = readGraphQLRequest(await request.readBody());
  if (!query) return errorResponse(400, 'Send JSON with a "query", and with "variables" as an object.');

  const { session, origin } = request;
  const operationName = query.operationName ?? 'unknown';
  // Looked up by operation name, so that a fault can hit one operation and spare the rest.
  const fault = faultOf(session.settings, operationName);
  const log = (status: number) => {
    const durationMs = Math.round(performance.now() - startedAt);
    logRequest(session, { operationName, variables: query.variables ?? {}, receivedAt, durationMs, status });
  };
  // The delay comes before the other faults, so it can be combined with any of them, and it also
  // slows successful answers.
  if (fault.latencyMs) await wait(fault.latencyMs);
  // Returns before `log`, so a silent request leaves no entry in the session's list.
  if (fault.silent) return 'silence';

  const epochSeconds = clockOf(session.settings);
  // The age is the time since the current step began, taken from the session's clock, which may be
  // stopped.
  const headers = {
    'x-trace-id': randomUUID(),
    age: String(epochSeconds % PRECIPITATION_STEP_SECONDS),
  };
  // A configured status of 200 is not a failure and continues to the normal answer.
  if (fault.status && fault.status !== 200) {
    log(fault.status);
    const message = `Simulated failure with status ${fault.status}.`;
    return json({ errors: [{ message }] }, fault.status, headers);
  }
  // The faults below are logged as 200 too, because that is the status they are sent with. Their
  // order is fixed: a `body` fault hides an `errorCode`.
  log(200);
  if (fault.body === 'cut') return 'cut';
  if (fault.body === 'html') {
    return { status: 200, headers: { ...headers, 'content-type': 'text/html' }, body: errorPage };
  }
  if (fault.errorCode) {
    const message = `Simulated error with code ${fault.errorCode}.`;
    return json({ data: null, errors: [{ message, extensions: { code: fault.errorCode } }] }, 200, headers);
  }
  const forcedWeather = session.settings.weather;
  return json(await executeGraphQL(query, { epochSeconds, origin, forcedWeather }), 200, headers);
}

async function changeSession({ session, readBody: read }: Request): Promise<HttpResponse> {
  try {
    const change: unknown = JSON.parse(await read());
    session.settings = changeSettings(session.settings, change);
    // Empties the existing array instead of replacing it. This comes after the settings were
    // accepted, so a rejected change keeps the logged requests.
    if ((change as { reset?: boolean }).reset === true) session.requests.length = 0;
    return json(session.settings);
  } catch (error) {
    // Passes on the 413 of an oversized body. Other errors, such as invalid JSON, become a 400
    // with their own message.
    if (error instanceof HttpError) throw error;
    return errorResponse(400, (error as Error).message);
  }
}

/**
 * Matched against the decoded path, so the captured name may contain spaces, accents or slashes.
 */
const geocodingPath = /^\/geocoding\/v5\/mapbox\.places\/(.+)\.json$/;

export async function startGateway({ port, host = '127.0.0.1', webRoot }: GatewayOptions): Promise<Gateway> {
  const sessionOf = createSessions();
  // Without a web root there is no lookup, and paths that nothing else claims end in a 404.
  const findFile = webRoot === undefined ? undefined : createStaticFiles(webRoot);

  async function handleGet(request: Request): Promise<HttpResponse> {
    const { path, session } = request;
    if (path === '/control/requests') return json(session.requests);
    if (path === '/control') return json(session.settings);
    // The session's values come last and so replace the defaults of the same name.
    if (path === '/remote-config.json') return json({ ...remoteValues, ...session.settings.remoteConfig });
    const [, searchText] = geocodingPath.exec(path) ?? [];
    if (searchText) return json(geocode(searchText));

    // The renderers are slow to load, and most tests request no picture.
    const { handlePicture } = await import('./pictures/index.ts');
    const { plainPhotos } = session.settings;
    const picture = await handlePicture({ path, origin: request.origin, plainPhotos });
    if (picture) {
      const headers = {
        'content-type': picture.type,
        'cache-control': `public, max-age=${picture.maxAgeSeconds}`,
      };
      return { status: picture.status, headers, body: picture.body };
    }
    // Files come last, so a file of the web build cannot take the place of a path handled above.
    // The accepted encodings let the lookup choose a compressed version.
    const file = await findFile?.(path, String(request.headers['accept-encoding'] ?? ''));
    return file ? { status: 200, ...file } : errorResponse(404, `There is nothing at ${path}.`);
  }

  async function route(request: Request): Promise<HttpResponse | 'cut' | 'silence'> {
    const { method, path } = request;
    // Answers a preflight for any path that gets this far. `handle` has already refused the
    // control routes to callers that are not local.
    if (method === 'OPTIONS') return { status: 204, headers: preflightHeaders };
    if (method === 'POST' && path === '/graphql') return handleQuery(request);
    if (method === 'POST' && path === '/control') return changeSession(request);
    if (method === 'GET' || method === 'HEAD') return handleGet(request);
    return errorResponse(405, `${method} is not allowed on ${path}.`);
  }

  const server = createServer((incoming, response) => {
    // Catches failures from any handler. Only an `HttpError` shows its message to the client;
    // other errors go to the console and become a plain 500.
    handle(incoming, response).catch((error: unknown) => {
      const httpError = error instanceof HttpError ? error : undefined;
      if (!httpError) console.error(error);
      send(response, errorResponse(httpError?.status ?? 500, httpError?.message ?? 'Internal server error.'));
    });
  });

  async function handle(incoming: IncomingMessage, response: ServerResponse) {
    const { method = 'GET', headers } = incoming;
    // The request line usually holds just a path, so a base is needed to parse it. The host the
    // client used also becomes the origin of the links in the answers.
    const base = `http://${headers.host ?? 'localhost'}`;
    if (!URL.canParse(incoming.url ?? '/', base)) throw new HttpError(400, 'The URL is malformed.');
    const { pathname, searchParams, origin } = new URL(incoming.url ?? '/', base);
    // Decoding comes before the check below, so that `/%63ontrol` is treated as `/control`.
    const path = decode(pathname);
    // The logged requests hold the coordinates of the phone.
    if (!/^\/control(\/|$)/.test(path)) response.setHeaders(crossOriginHeaders);
    else if (!isLocalProgram(incoming))
      throw new HttpError(403, `Only programs on this machine may use ${path}.`);
    const result = await route({
      method,
      path,
      headers,
      session: sessionOf(String(headers[SESSION_HEADER] ?? searchParams.get('session') ?? '')),
      origin,
      readBody: () => readBody(incoming),
    });
    // Leaves the response open without writing anything, so the client waits until it gives up or
    // the gateway closes.
    if (result === 'silence') return;
    if (result === 'cut') {
      response.writeHead(200, { 'content-type': 'application/json' });
      // Sends the start of a JSON document and destroys the connection once it is written. The
      // client sees status 200 and then a body that breaks off.
      response.write('{"data":{"zarvoWeatherData":{"__typename":"Zarvo', () => response.destroy());
      return;
    }
    send(response, result);
  }

  // With Node's default of five seconds, connections close just as clients reuse them.
  server.keepAliveTimeout = 60_000;
  // Rejects if listening fails, for example because the port is in use, so that the caller does
  // not wait forever.
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, resolve);
  });
  const address = server.address() as AddressInfo;
  return {
    url: `http://${host.includes(':') ? `[${host}]` : host}:${address.port}`,
    // `close` alone would wait for open connections, including those left by silent faults, so
    // they are ended here as well.
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}

function decode(pathname: string) {
  try {
    // Throws on an incomplete escape such as a lone `%`, which is the client's mistake and should
    // not become a 500.
    return decodeURIComponent(pathname);
  } catch {
    throw new HttpError(400, 'The URL is malformed.');
  }
}

function send(response: ServerResponse, { status, headers, body }: HttpResponse) {
  // Once headers are out, the status can no longer change, so breaking the connection is the only
  // way left to signal an error.
  if (response.headersSent) return void response.destroy();
  response.writeHead(status, headers);
  // A HEAD request is routed like GET and gets the same headers, but no body.
  response.end(response.req.method === 'HEAD' ? undefined : body);
}
