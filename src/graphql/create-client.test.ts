import { gql } from '@apollo/client';
import { subscribeOutageEvents } from '@/core/outage/outage-events';
import { nativeCalls } from '@packages/platform/testing';
import {
  GetCurrentConditionsDocument,
  GetDailySummariesDocument,
  RadarTilesDocument,
  ResolveMigrationLocationDocument,
  SearchLocationsDocument,
} from './documents';
import { respondFrom, createTestClient } from './testing';
import { resetTraces, snapshotTraces } from './trace-store';

const radar = {
  query: RadarTilesDocument,
  variables: {
    topLatitude: 1,
    bottomLatitude: 0,
    leftLongitude: 0,
    rightLongitude: 1,
    zoom: 5,
    timestampFrom: 0,
    timestampTo: 1,
  },
};
const search = { query: SearchLocationsDocument, variables: { query: 'Par' } };
const current = { query: GetCurrentConditionsDocument, variables: { woeid: 7 } };

const withErrors =
  (...errors: object[]) =>
  () =>
    Response.json({ data: { zarvoWeatherData: null }, errors }, { headers: { 'x-trace-id': 'trace-1' } });
const broken = { message: 'broken' };
const tooOld = { message: 'too old', extensions: { code: 'UPGRADE_REQUIRED' } };

beforeEach(() => {
  globalThis.phone!.log.length = 0;
  resetTraces();
});
afterEach(() => void vi.unstubAllGlobals());

describe('a request', () => {
  it('goes to the configured URL with headers for client and operation', async () => {
    const { client, requests } = createTestClient();
    await client.query({ query: GetDailySummariesDocument, variables: { woeid: 7 } });
    await client.query({
      query: gql`
        {
          zarvoWeatherData {
            location {
              name
            }
          }
        }
      `,
      context: { headers: { mine: 'x' } },
    });

    expect(requests[0]).toMatchObject({
      url: 'https://gateway.test',
      headers: {
        'content-type': 'application/json',
        'x-zarvo-cg-client-name': 'zuve:daruzir_arodava',
        'x-emb-path': '/graphql/GetDailySummaries',
      },
    });
    expect(Object.keys(requests[0]!.body).sort()).toEqual(['operationName', 'query', 'variables']);
    expect(requests[0]!.body.query).not.toContain('@unmask');
    expect(requests[1]!.headers).toMatchObject({ mine: 'x', 'x-emb-path': '/graphql/unknown' });
  });

  it('carries language and region, declared or not', async () => {
    vi.stubGlobal('navigator', { languages: ['es-419', 'en-GB'] });
    const { client, requests } = createTestClient();
    await client.query({ query: ResolveMigrationLocationDocument, variables: { woeid: 7 } });
    await client.query({ ...current, variables: { woeid: 7, lang: 'de-DE', region: 'FR' } });
    vi.stubGlobal('navigator', { languages: ['es-419'] });
    await client.query({ ...current, variables: { woeid: 7, lang: null } });

    expect(requests.map(({ body }) => body.variables)).toEqual([
      { woeid: 7, lang: 'en-US', region: 'GB' },
      { woeid: 7, lang: 'de-DE', region: 'GB' },
      { woeid: 7, lang: 'en-US' },
    ]);
  });

  it('times out after 30 seconds', async () => {
    vi.useFakeTimers();
    const { client, requests } = createTestClient(() => new Promise(() => {}));
    const kinds: string[] = [];
    const unsubscribe = subscribeOutageEvents(({ kind }) => kinds.push(kind));
    const settled = vi.fn<(result: unknown) => void>();
    void client.query({ ...current, errorPolicy: 'all' }).then(settled);

    await vi.advanceTimersByTimeAsync(29_999);
    expect(settled).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(settled).toHaveBeenCalledWith(expect.objectContaining({ error: expect.any(Error) }));
    expect(requests[0]!.signal.aborted).toBe(true);
    expect(kinds).toEqual(['network-error']);
    unsubscribe();
    vi.useRealTimers();
  });
});

describe('outage events', () => {
  const noConnection = () => Promise.reject(new TypeError('Failed to fetch'));
  const serverError = () => new Response('{"errors":[]}', { status: 500 });
  const errorPage = () => new Response('<html>');

  it.each([
    ['a response', current, respondFrom({}), ['success']],
    [
      'a response with an empty error list',
      current,
      () => Response.json({ data: { zarvoWeatherData: null }, errors: [] }),
      ['success'],
    ],
    ['errors', current, withErrors(broken), ['service-error', 'service-error']],
    [
      'an outdated application',
      current,
      withErrors(broken, tooOld),
      ['min-version-required', 'min-version-required'],
    ],
    [
      'errors that are a string',
      current,
      () => Response.json({ errors: 'x' }),
      ['service-error', 'service-error'],
    ],
    [
      'errors that are null',
      current,
      () => Response.json({ errors: [null] }),
      ['service-error', 'service-error'],
    ],
    ['a server error', current, serverError, ['service-error']],
    ['an error page with status 200', current, errorPage, ['service-error']],
    ['no connection', current, noConnection, ['network-error']],
    ['radar tiles', radar, respondFrom({}), []],
    ['radar tiles without connection', radar, noConnection, []],
    ['a search with errors', search, withErrors(broken), []],
    [
      'a search by an outdated application',
      search,
      withErrors(tooOld),
      ['min-version-required', 'min-version-required'],
    ],
  ])('of %s', async (_name, query, respond, expected) => {
    const kinds: string[] = [];
    const unsubscribe = subscribeOutageEvents(({ kind }) => kinds.push(kind));
    await createTestClient(respond).client.query<unknown>({ ...query, errorPolicy: 'all' });
    unsubscribe();
    expect(kinds).toEqual(expected);
  });

  it('are not emitted for a request that the caller aborted', async () => {
    const { client } = createTestClient(
      ({ signal }) => new Promise((_, fail) => signal.addEventListener('abort', () => fail(signal.reason))),
    );
    const listener = vi.fn<() => void>();
    const unsubscribe = subscribeOutageEvents(listener);
    const caller = new AbortController();
    const result = client.query({ ...current, context: { fetchOptions: { signal: caller.signal } } });
    await Promise.resolve();
    caller.abort(new Error('left the screen'));
    await expect(result).rejects.toThrow('left the screen');
    expect(listener).not.toHaveBeenCalled();
    unsubscribe();
  });
});

describe('telemetry', () => {
  it('reports each GraphQL error, with the safe variables only', async () => {
    const { client } = createTestClient(
      withErrors({ ...broken, path: ['zarvoWeatherData', 'forecasts', 0] }, { ...tooOld, path: [] }),
    );
    const variables = { latitude: 51.5074, longitude: 40, lang: 'de-DE', query: 'my street', link: 'secret' };
    await client.query({ query: GetCurrentConditionsDocument, variables, errorPolicy: 'all' });

    const shared = {
      feature: 'graphql',
      stage: 'response',
      operation: 'GetCurrentConditions',
      error_name: 'GraphQLError',
      x_trace_id: 'trace-1',
      'graphql.variables.lat': '51.51',
      'graphql.variables.lng': '40',
      'graphql.variables.lang': 'de-DE',
      'graphql.variables.query_present': 'true',
    };
    const message = '[GraphQL] GetCurrentConditions';
    expect(nativeCalls('logHandledError')).toEqual([
      { message, attributes: { ...shared, path: 'zarvoWeatherData.forecasts.0' } },
      { message, attributes: { ...shared, code: 'UPGRADE_REQUIRED' } },
    ]);
  });

  it('keeps the traces of current conditions, with a breadcrumb for the first success and each failure', async () => {
    const { client, respondWith } = createTestClient(respondFrom({}, { 'x-trace-id': 'a', age: '12' }));
    const request = (variables: object) =>
      client.query({ ...current, variables, fetchPolicy: 'network-only', errorPolicy: 'all' });
    await request({ woeid: 7 });
    await request({ woeid: 7 });
    await request({ latitude: 1, longitude: 2 });
    respondWith(withErrors(broken));
    await request({ woeid: 8 });
    respondWith(respondFrom({}));
    await request({ woeid: 9 });

    expect(snapshotTraces()).toMatchObject({
      byWoeid: [
        { woeid: 7, entry: { traceId: 'a', ageSeconds: 12, ok: true } },
        { woeid: 8, entry: { traceId: 'trace-1', ageSeconds: null, ok: false } },
      ],
      currentLocation: { traceId: 'a', ok: true },
    });
    expect(nativeCalls('addBreadcrumb')).toEqual([
      { text: 'gql GetCurrentConditions woeid=7 trace=a' },
      { text: 'gql GetCurrentConditions woeid=current trace=a' },
      { text: 'gql GetCurrentConditions woeid=8 trace=trace-1 FAILED' },
    ]);
  });
});
