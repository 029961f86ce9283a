/*
 * Tests the gateway from outside, over real HTTP against one server that is started before the
 * tests and closed after them. Most tests create a client with a session of its own, set the
 * clock, weather or faults through the control route, and then check what a query returns. Since
 * settings belong to a session, tests can share the server without affecting each other. Tests
 * that depend on exact headers or raw paths use Node's `request` instead of `fetch`.
 */
import { mkdir, mkdtemp, writeFile } from 'node:fs/promises';
import { request, type IncomingMessage } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { remoteConfigFeatureNames } from '../src/core/features/catalog';
import { isLocalProgram } from './local-client.ts';
import { places } from './places/places.ts';
import { startGateway, type Gateway } from './server.ts';

let gateway: Gateway;
/**
 * Counts up for the whole run, which makes each session name unique.
 */
let sessions = 0;

beforeAll(async () => {
  const folder = await mkdtemp(join(tmpdir(), 'gateway-'));
  // Lies beside the web root, not in it, so the path tests below can detect a request that escapes
  // the folder.
  await writeFile(join(folder, 'web-secret.txt'), 'private words');
  const webRoot = join(folder, 'web');
  await mkdir(webRoot);
  await writeFile(join(webRoot, 'index.html'), '<title>Application</title>');
  // Six characters repeated 1000 times give the 6000 that a later test expects, and the name
  // carries the hash that makes the file cacheable.
  await writeFile(join(webRoot, 'entry-0123456789abcdef0123456789abcdef.js'), 'let x;'.repeat(1000));
  // Port 0 lets the system choose a free port, so tests must build addresses from `gateway.url`.
  gateway = await startGateway({ port: 0, webRoot });
});
afterAll(() => gateway.close());

/** A session of its own, so that no test sees another's faults. */
function createClient() {
  const headers = { 'x-gateway-session': `test ${++sessions}` };
  const post = (path: string, body: unknown) =>
    fetch(gateway.url + path, { method: 'POST', headers, body: JSON.stringify(body) });
  const get = async (path: string) => (await fetch(gateway.url + path, { headers })).json();
  const query = (text: string, variables = {}) => post('/graphql', { query: text, variables });
  const weather = async (input: string, selection: string) => {
    // Takes the input and the selection as GraphQL source text, not as variables. A test that
    // expects errors has to call `query` instead, because this helper fails on any.
    const response = await query(`query Weather { zarvoWeatherData(input: { ${input} }) { ${selection} } }`);
    const { data, errors } = await response.json();
    expect(errors).toBeUndefined();
    return data.zarvoWeatherData;
  };
  return { post, get, query, weather, control: (settings: object) => post('/control', settings) };
}

const placeQuery = '{ zarvoWeatherData(input: { woeid: 1019 }) { location { name } } }';

describe('faults', () => {
  it('affect one session until it resets them', async () => {
    // Both clients use the same server at the same time. If settings leaked between sessions, the
    // second one would get the 503 as well.
    const [one, other] = [createClient(), createClient()];
    await one.control({ status: 503 });
    const failed = await one.query(placeQuery);
    expect(failed.status).toBe(503);
    // Without this header a browser would hide the status of the failure from the application.
    expect(failed.headers.get('access-control-allow-origin')).toBe('*');
    expect((await other.query(placeQuery)).status).toBe(200);
    // Null clears a single setting, whereas `reset` below clears the earlier ones together.
    await one.control({ status: null });
    expect((await one.query(placeQuery)).status).toBe(200);
  });

  it('break responses in each supported way', async () => {
    const client = createClient();
    await client.control({ body: 'cut' });
    // The status line arrives intact and the connection breaks later, so reading the body is what
    // rejects.
    await expect(client.query(placeQuery).then((response) => response.text())).rejects.toThrow('terminated');
    // Resetting matters because settings persist between calls. The server checks `body` before
    // `errorCode`, so a leftover 'html' would hide the error code in the next step.
    await client.control({ reset: true, body: 'html' });
    expect(await (await client.query(placeQuery)).text()).toContain('<!doctype html>');
    await client.control({ reset: true, errorCode: 'UPGRADE_REQUIRED' });
    const { errors } = await (await client.query(placeQuery)).json();
    expect(errors[0].extensions.code).toBe('UPGRADE_REQUIRED');
    await client.control({ reset: true, silent: true });
    // Calls `fetch` directly to add a time limit, since a silent server never answers. The header
    // repeats the number of the latest client, which is right only while no other client has been
    // created since.
    const timedOut = fetch(`${gateway.url}/graphql`, {
      method: 'POST',
      headers: { 'x-gateway-session': `test ${sessions}` },
      body: JSON.stringify({ query: placeQuery }),
      signal: AbortSignal.timeout(150),
    });
    await expect(timedOut).rejects.toThrow('timeout');
  });

  it('can affect a single operation', async () => {
    const client = createClient();
    await client.control({ failOperation: { name: 'GetPollen' } });
    const named = (operationName: string) =>
      client.post('/graphql', { operationName, query: `query ${operationName} ${placeQuery}` });
    // The awaits run one after the other, which fixes the order of the two log entries checked
    // below.
    const responses = [await named('GetPollen'), await named('GetMoon')];
    expect(responses.map(({ status }) => status)).toEqual([500, 200]);
    const requests = await client.get('/control/requests');
    // An array in `toMatchObject` must have the same length, so this also shows that the control
    // calls themselves are not logged.
    expect(requests).toMatchObject([
      { operationName: 'GetPollen', status: 500 },
      { operationName: 'GetMoon', status: 200 },
    ]);
  });

  // Covers a wrong type, an unreadable time, an unknown weather, an unknown key and a value that
  // is no settings object. The name 'constructor' exists on every plain object by inheritance, so
  // a careless lookup would accept it.
  it.each([{ status: 'down' }, { clock: 'noon' }, { weather: 'constructor' }, { typo: 1 }, [1]])(
    'reject the invalid setting %j with a reason',
    async (settings) => {
      const response = await createClient().control(settings);
      expect(response.status).toBe(400);
      // The reason must be a sentence: it starts without a space and ends with a full stop.
      expect((await response.json()).errors[0].message).toMatch(/^\S.+\.$/);
    },
  );
});

it('stops the clock and forces the weather', async () => {
  const client = createClient();
  const selection = 'conditions { localObservationTimeText conditionText conditionIconName }';
  // The clock stands at two minutes past, but the observation is expected at 12:00, so the time
  // shown is that of the last observation step.
  await client.control({ clock: '2026-03-24T12:02:00Z', weather: 'snow' });
  expect(await client.weather('woeid: 1019, lang: "en-GB"', selection)).toEqual({
    conditions: { localObservationTimeText: '12:00', conditionText: 'Snow', conditionIconName: 'Snow' },
  });
  // Changes only the weather. The clock stays stopped from the call before, which is why the time
  // below is still noon.
  await client.control({ weather: 'clear' });
  const { conditions } = await client.weather('woeid: 1019, lang: "en-US"', selection);
  expect(conditions).toMatchObject({ localObservationTimeText: '12:00 PM', conditionText: 'Sunny' });
});

it('returns values in the requested units', async () => {
  const client = createClient();
  // A stopped clock gives the three reads the same weather, so that only the units differ between
  // them.
  await client.control({ clock: '2026-07-24T12:00:00Z' });
  const read = async (unit: string) => {
    const { conditions } = await client.weather(
      `woeid: 1019, unit: ${unit}`,
      'conditions { temperature { value } wind { speed { unitText } } visibility { distance { unitText } } }',
    );
    const { temperature, wind, visibility } = conditions;
    return [temperature.value, wind.speed.unitText, visibility.distance.unitText];
  };
  const [celsius, ...metric] = await read('METRIC');
  expect(metric).toEqual(['km/h', 'km']);
  // The hybrid system keeps the metric temperature but uses miles for speed and distance.
  expect(await read('UK_HYBRID')).toEqual([celsius, 'mph', 'mi']);
  const [fahrenheit] = await read('IMPERIAL');
  // The tolerance allows for rounding on both sides: half a degree Celsius is 0.9 °F, and another
  // 0.5 for the Fahrenheit value makes 1.4.
  expect(Math.abs(fahrenheit - (celsius * 1.8 + 32))).toBeLessThan(1.5);
});

describe('special places', () => {
  // One selection serves every row of the table. Each row names only the fields that make its
  // place special, and `toMatchObject` ignores the others.
  const everything =
    'location { type town { name } links { zarvo { url } } latitude longitude } pollen { source { partnerText } } ' +
    'alerts { active { id severity endTime } } photo { id } forecasts { daily { days { sunriseTime } } }';
  // Looks the identifier up by name, so a place missing from the list makes the test throw.
  const find = (name: string) => `woeid: ${places.find((place) => place.name === name)!.woeid}`;

  // The arrays must match in length and order, so an empty `active` means no alerts at all, and
  // the South Pole needs ten days that all lack a sunrise.
  it.each([
    ['London', { alerts: { active: [] } }],
    ['Seattle', { alerts: { active: [{ severity: 'ORANGE' }] } }],
    [
      'New Orleans',
      {
        alerts: { active: [{ severity: 'RED' }, { severity: 'ORANGE', endTime: 0 }, { severity: 'YELLOW' }] },
      },
    ],
    ['Vaduz', { location: { links: { zarvo: { url: null } } } }],
    ['San Marino', { photo: null }],
    ['Longyearbyen', { pollen: null }],
    ['South Pole Station', { forecasts: { daily: { days: Array(10).fill({ sunriseTime: null }) } } }],
    ['Golden Gate Park', { location: { type: 'POI', town: { name: 'San Francisco' } } }],
    ['Jüterbog', { location: { latitude: 52, longitude: 13 } }],
  ])('%s shows its special case', async (name, expected) => {
    expect(await createClient().weather(find(name), everything)).toMatchObject(expected);
  });

  it('marks summaries as standard copy in Banff only', async () => {
    const client = createClient();
    const kinds = ['HUMIDITY', 'MOON', 'UV_INDEX', 'VISIBILITY', 'WIND'];
    // Each kind gets an alias, because GraphQL does not allow one field with different arguments
    // twice under the same name.
    const summaries = kinds.map((kind) => `${kind}: summary(kind: ${kind}) { source }`).join(' ');
    const selection =
      `forecasts { daily { days { ${summaries} } } } pollen { forecasts { daily { days { summary { source } } } } } ` +
      'airQuality { forecasts { hourly { days { summary { source } } } } }';
    // Collects the capitals just before each closing `"}`. That finds every source, because
    // `source` is the only field of each summary. The set has one member only if all summaries
    // agree.
    const sourcesOf = async (name: string) =>
      new Set(JSON.stringify(await client.weather(find(name), selection)).match(/[A-Z]+(?="\})/g));
    expect(await sourcesOf('Banff')).toEqual(new Set(['INTERNAL']));
    expect(await sourcesOf('London')).toEqual(new Set(['GENERATED']));
  });

  it('returns a photo other than the last seen one, unless the place has only one', async () => {
    const client = createClient();
    const photoAfter = async (name: string, id = '') =>
      (await client.weather(find(name), `photo(lastSeenPhotoId: "${id}") { id }`)).photo.id as string;
    // The first call sends an empty identifier, and the second sends back the photo just received,
    // which must then differ.
    const first = await photoAfter('London');
    const second = await photoAfter('London', first);
    expect([first, second]).toEqual([
      expect.stringMatching(/^[0-9a-f]{16}$/),
      expect.not.stringMatching(first),
    ]);
    // With a single photo, repeating it is better than returning none.
    const only = await photoAfter('Monaco');
    expect(await photoAfter('Monaco', only)).toBe(only);
  });

  it('geocodes one place with coarse coordinates, and not the other', async () => {
    const client = createClient();
    const path = (name: string) => `/geocoding/v5/mapbox.places/${encodeURIComponent(name)}.json?limit=1`;
    // The geocoder lists longitude before latitude. Its finer values contrast with the 52 and 13
    // that the weather data gives for the same place above.
    expect((await client.get(path('Jüterbog'))).features[0].center).toEqual([13.073, 51.993]);
    expect((await client.get(path('Utqiagvik'))).features).toEqual([]);
  });
});

it('covers two hours of radar around the reference time', async () => {
  const client = createClient();
  await client.control({ clock: '2026-03-24T12:07:00Z' });
  const now = Date.parse('2026-03-24T12:07:00Z') / 1000;
  // Sends one time as a number and the other as a string to show that both forms are accepted.
  // Both lie two hours away, so the result also proves that the range is cut to one hour on each
  // side.
  const response = await client.query(
    `query ($from: BigInteger!, $to: BigInteger!) {
      zarvoWeatherMap(input: { topLatitude: 1, bottomLatitude: 0, leftLongitude: 179, rightLongitude: -179, zoom: 5 }) {
        radarTiles(input: { timestampFrom: $from, timestampTo: $to }) {
          coverage { referenceTime } frames { timestamp urlTemplate } } } }`,
    { from: now - 7200, to: String(now + 7200) },
  );
  const { coverage, frames } = (await response.json()).data.zarvoWeatherMap.radarTiles;
  // The reference time is rounded down to ten minutes: 12:07 less 420 seconds is 12:00.
  const reference = now - 420;
  expect(coverage.referenceTime).toBe(String(reference));
  // Drops the null entry that the list of frames contains, then converts the times to minutes from
  // the reference.
  const minutes = frames.filter(Boolean).map((frame: any) => (Number(frame.timestamp) - reference) / 60);
  expect(minutes).toEqual([
    -60, -55, -50, -45, -40, -35, -30, -25, -20, -15, -10, -5, 0, 10, 20, 30, 40, 50, 60,
  ]);
  expect(frames[0].urlTemplate).toBe(`${gateway.url}/radar/${reference - 3600}/{z}/{x}/{y}.png`);
});

// Punctuation alone counts as empty, since nothing searchable remains of it.
it('rejects an empty search with the error that the application expects', async () => {
  const response = await createClient().query(
    '{ zarvoWeatherSearchLocations(input: { query: "?!" }) { name } }',
  );
  const [{ extensions }] = (await response.json()).errors;
  expect(extensions).toMatchObject({
    classification: 'ValidationError',
    violations: [{ propertyPath: ['input', 'query'] }],
  });
});

it('has a remote value for every remote flag', async () => {
  const client = createClient();
  // Overrides one value to show that the others still come through. The response may hold more
  // names than the catalogue, but not fewer.
  await client.control({ remoteConfig: { radarTileMaxZoom: 8 } });
  const values = await client.get('/remote-config.json');
  expect(Object.keys(values)).toEqual(expect.arrayContaining(remoteConfigFeatureNames));
  expect(values.radarTileMaxZoom).toBe(8);
});

describe('the control routes', () => {
  /** Not `fetch`, which sets these headers itself. */
  const send = (path: string, headers: Record<string, string>, method = 'GET') =>
    new Promise<IncomingMessage>((resolve) => {
      const { hostname, port } = new URL(gateway.url);
      // The body of a POST is an empty object, so a refusal cannot be blamed on malformed JSON.
      request({ hostname, port, path, method, headers }, resolve).end(method === 'POST' ? '{}' : undefined);
    });

  it.each([
    ['a web page', { origin: 'https://evil.example' }],
    ['a page of this machine', { origin: 'http://localhost:8081' }],
    ['a page whose host name resolves to this machine', { host: 'evil.example:4100' }],
    ['a host name that begins like this machine', { host: 'localhost.evil.example' }],
  ])('refuse %s', async (_, headers) => {
    // Checks preflight requests too, which must not receive the usual permissive answer. In the
    // last path `%63` is an encoded "c": the rule has to apply to the decoded path.
    for (const [path, method] of [
      ['/control', 'GET'],
      ['/control', 'POST'],
      ['/control', 'OPTIONS'],
      ['/%63ontrol/requests', 'GET'],
    ] as const) {
      const response = await send(path, headers, method);
      expect([response.statusCode, response.headers['access-control-allow-origin']]).toEqual([
        403,
        undefined,
      ]);
    }
    // The same headers are accepted outside the control routes, so the refusal depends on the path
    // as well.
    const remoteConfig = await send('/remote-config.json', headers);
    expect([remoteConfig.statusCode, remoteConfig.headers['access-control-allow-origin']]).toEqual([
      200,
      '*',
    ]);
  });

  it('refuse other machines', () => {
    const isAnswered = (remoteAddress: string, remoteFamily: string) =>
      isLocalProgram({ headers: { host: 'localhost' }, socket: { remoteAddress, remoteFamily } } as never);
    expect(isAnswered('127.0.0.1', 'IPv4')).toBe(true);
    expect(isAnswered('::ffff:127.0.0.1', 'IPv6')).toBe(true);
    expect(isAnswered('192.168.1.7', 'IPv4')).toBe(false);
    expect(isAnswered('::ffff:192.168.1.7', 'IPv6')).toBe(false);
  });

  it('answer programs on this machine, without CORS headers', async () => {
    // Covers a host name with a port, an address without one, and an IPv6 address in brackets.
    for (const host of ['localhost:4100', '127.0.0.1', '[::1]:4100']) {
      const response = await send('/control', { host });
      expect([response.statusCode, response.headers['access-control-allow-origin']]).toEqual([
        200,
        undefined,
      ]);
    }
  });
});

describe('malformed requests', () => {
  // The last body holds 300,000 spaces, more than the limit of 262,144 bytes, and has to fail for
  // its size although it is valid JSON.
  it.each([
    ['no JSON', 'hello', 400],
    ['no query', '{"variables":{}}', 400],
    ['an oversized body', `{"query":"${' '.repeat(300_000)}"}`, 413],
  ])('with %s get a clear error', async (_, body, status) => {
    const response = await fetch(`${gateway.url}/graphql`, { method: 'POST', body });
    expect(response.status).toBe(status);
    expect((await response.json()).errors[0].message).toMatch(/^\S.+\.$/);
  });

  it('with an invalid query get errors with status 200', async () => {
    const response = await createClient().query('{ zarvoWeatherData { nothing } }');
    // The request itself was well formed, so the problem is reported in the GraphQL errors and not
    // in the HTTP status.
    expect(response.status).toBe(200);
    expect((await response.json()).errors).toHaveLength(1);
  });
});

describe('the built application', () => {
  it('is compressed, and cacheable when the file name has a hash', async () => {
    const entry = await fetch(`${gateway.url}/entry-0123456789abcdef0123456789abcdef.js`);
    // `fetch` unpacks the body but keeps the header, so both the original length and the encoding
    // can be checked.
    expect(await entry.text()).toHaveLength(6000);
    expect(entry.headers.get('content-encoding')).toMatch(/^(br|gzip)$/);
    expect(entry.headers.get('cache-control')).toContain('immutable');
  });

  it('serves the HTML file for its routes only', async () => {
    // A route of the application returns the HTML file, which must be revalidated because its name
    // has no hash. A missing script gets 404 instead of that page.
    const page = await fetch(`${gateway.url}/places?mode=manage`);
    expect([await page.text(), page.headers.get('cache-control')]).toEqual([
      '<title>Application</title>',
      'no-cache',
    ]);
    expect((await fetch(`${gateway.url}/missing.js`)).status).toBe(404);
  });

  // Mixes plain and encoded dots and slashes, then adds a null character and an incomplete escape,
  // which cannot be decoded.
  it.each([
    '/../web-secret.txt',
    '/..%2fweb-secret.txt',
    '/%2e%2e/web-secret.txt',
    '/x/..%2f..%2fweb-secret.txt',
    '/%00',
    '/%',
  ])('serves nothing outside its folder for %s', async (path) => {
    const { hostname, port } = new URL(gateway.url);
    // Not `fetch`, which would normalise the path.
    const response = await new Promise<IncomingMessage>((resolve) => {
      request({ hostname, port, path }, resolve).end();
    });
    // Any status is acceptable here, provided that the content of the outer file does not appear.
    expect(await text(response)).not.toContain('private words');
  });
});
