import { randomUUID } from 'node:crypto';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { changeSettings, clockOf, faultOf } from './faults.ts';
import { geocode } from './geocoding.ts';
import { executeGraphQL, readGraphQLRequest } from './graphql-endpoint.ts';
import { PRECIPITATION_STEP_SECONDS } from './model/weather.ts';
import { remoteValues } from './remote-values.ts';
import { createSessions, remember, type Session } from './sessions.ts';
import { createStaticFiles } from './static-files.ts';

type GatewayOptions = {
  /** 0 takes any free port. */
  port: number;
  /** Only this machine reaches the service unless another address is named. */
  host?: string;
  /** Folder of a built browser application */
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
  /** Address at which the client reaches this service */
  origin: string;
  readBody: () => Promise<string>;
};

const SESSION_HEADER = 'x-gateway-session';
const LARGEST_BODY = 256 * 1024;

/** CORS headers. Error responses need them too. */
const crossOriginHeaders = {
  'access-control-allow-origin': '*',
  'access-control-expose-headers': 'x-trace-id, age',
};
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
const problem = (status: number, message: string) => json({ errors: [{ message }] }, status);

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
    if (size > LARGEST_BODY) throw new HttpError(413, `A request may hold ${LARGEST_BODY} bytes.`);
    chunks.push(chunk);
  }
  return Buffer.concat(chunks).toString('utf8');
}

const errorPage = '<!doctype html><title>Bad gateway</title><h1>Something went wrong</h1>';

/** Executes a query, or applies the session's fault. With `silent` it never resolves. */
async function handleQuery(request: Request): Promise<HttpResponse | 'cut' | 'silence'> {
  const startedAt = performance.now();
  const receivedAt = Date.now();
  const query = readGraphQLRequest(await request.readBody());
  if (!query) return problem(400, 'Send JSON with a "query", and with "variables" as an object.');

  const { session, origin } = request;
  const operationName = query.operationName ?? 'unknown';
  const fault = faultOf(session.settings, operationName);
  const done = (status: number) => {
    const durationMs = Math.round(performance.now() - startedAt);
    remember(session, { operationName, variables: query.variables ?? {}, receivedAt, durationMs, status });
  };
  if (fault.latencyMs) await wait(fault.latencyMs);
  if (fault.silent) return 'silence';

  const epochSeconds = clockOf(session.settings);
  const headers = {
    'x-trace-id': randomUUID(),
    age: String(epochSeconds % PRECIPITATION_STEP_SECONDS),
  };
  if (fault.status && fault.status !== 200) {
    done(fault.status);
    const message = `The service fails with ${fault.status}, as it was told to.`;
    return json({ errors: [{ message }] }, fault.status, headers);
  }
  done(200);
  if (fault.body === 'cut') return 'cut';
  if (fault.body === 'html') {
    return { status: 200, headers: { ...headers, 'content-type': 'text/html' }, body: errorPage };
  }
  if (fault.errorCode) {
    const message = `The service answers with ${fault.errorCode}, as it was told to.`;
    return json({ data: null, errors: [{ message, extensions: { code: fault.errorCode } }] }, 200, headers);
  }
  const forcedWeather = session.settings.weather;
  return json(await executeGraphQL(query, { epochSeconds, origin, forcedWeather }), 200, headers);
}

async function changeSession({ session, readBody: read }: Request): Promise<HttpResponse> {
  try {
    const change: unknown = JSON.parse(await read());
    session.settings = changeSettings(session.settings, change);
    if ((change as { reset?: boolean }).reset === true) session.requests.length = 0;
    return json(session.settings);
  } catch (error) {
    if (error instanceof HttpError) throw error;
    return problem(400, (error as Error).message);
  }
}

const geocodingPath = /^\/geocoding\/v5\/mapbox\.places\/(.+)\.json$/;

export async function startGateway({ port, host = '127.0.0.1', webRoot }: GatewayOptions): Promise<Gateway> {
  const sessionOf = createSessions();
  const findFile = webRoot === undefined ? undefined : createStaticFiles(webRoot);

  async function answerRead(request: Request): Promise<HttpResponse> {
    const { path, session } = request;
    if (path === '/control/requests') return json(session.requests);
    if (path === '/control') return json(session.settings);
    if (path === '/remote-config.json') return json({ ...remoteValues, ...session.settings.remoteConfig });
    const [, searched] = geocodingPath.exec(path) ?? [];
    if (searched) return json(geocode(searched));

    // The painters are slow to load, and most tests request no picture.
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
    const file = await findFile?.(path, String(request.headers['accept-encoding'] ?? ''));
    return file ? { status: 200, ...file } : problem(404, `There is nothing at ${path}.`);
  }

  async function answer(request: Request): Promise<HttpResponse | 'cut' | 'silence'> {
    const { method, path } = request;
    if (method === 'OPTIONS') return { status: 204, headers: preflightHeaders };
    if (method === 'POST' && path === '/graphql') return handleQuery(request);
    if (method === 'POST' && path === '/control') return changeSession(request);
    if (method === 'GET' || method === 'HEAD') return answerRead(request);
    return problem(405, `${path} does not take ${method}.`);
  }

  const server = createServer((incoming, response) => {
    handle(incoming, response).catch((error: unknown) => {
      const httpError = error instanceof HttpError ? error : undefined;
      if (!httpError) console.error(error);
      send(
        response,
        problem(httpError?.status ?? 500, httpError?.message ?? 'The service has a fault of its own.'),
      );
    });
  });

  async function handle(incoming: IncomingMessage, response: ServerResponse) {
    const { method = 'GET', headers } = incoming;
    const base = `http://${headers.host ?? 'localhost'}`;
    if (!URL.canParse(incoming.url ?? '/', base)) throw new HttpError(400, 'The address cannot be read.');
    const { pathname, searchParams, origin } = new URL(incoming.url ?? '/', base);
    const given = await answer({
      method,
      path: decode(pathname),
      headers,
      session: sessionOf(String(headers[SESSION_HEADER] ?? searchParams.get('session') ?? '')),
      origin,
      readBody: () => readBody(incoming),
    });
    if (given === 'silence') return;
    if (given === 'cut') {
      response.writeHead(200, { ...crossOriginHeaders, 'content-type': 'application/json' });
      response.write('{"data":{"zarvoWeatherData":{"__typename":"Zarvo', () => response.destroy());
      return;
    }
    send(response, given);
  }

  // With Node's default of five seconds, connections close just as clients reuse them.
  server.keepAliveTimeout = 60_000;
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, resolve);
  });
  const address = server.address() as AddressInfo;
  return {
    url: `http://${host.includes(':') ? `[${host}]` : host}:${address.port}`,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}

function decode(pathname: string) {
  try {
    return decodeURIComponent(pathname);
  } catch {
    throw new HttpError(400, 'The address cannot be read.');
  }
}

function send(response: ServerResponse, { status, headers, body }: HttpResponse) {
  if (response.headersSent) return void response.destroy();
  response.writeHead(status, { ...crossOriginHeaders, ...headers });
  response.end(response.req.method === 'HEAD' ? undefined : body);
}
