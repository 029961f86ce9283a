/*
 * Runs the geocoding hook against a stubbed global fetch, so that a test decides how the server
 * answers and can count the requests. The local `lookUp` mounts the hook and lets pending promises
 * settle before the test reads the result. The hook's cache belongs to its module and outlives a
 * test, so a name that was found once sends no request in a later test.
 */
import { act, renderHook } from '@testing-library/react';
import { wait } from './screen/testing';
import { useGeocode } from './use-geocode';

const fetch = vi.fn<(url: string) => Promise<Response>>();
/**
 * Accepts unknown values so that tests can also send malformed centres.
 */
const found = (...center: unknown[]) => Response.json({ features: [{ center }] });
const idle = { status: 'idle' };
const loading = { status: 'loading' };
const notFound = { status: 'not_found' };
const failed = { status: 'failed' };
const berlin = { status: 'success', center: [13.4, 52.52] };

beforeEach(() => {
  vi.stubGlobal('fetch', fetch);
  // The mock is shared by the whole file, so calls and answers left by the previous test are
  // dropped.
  fetch.mockReset();
});

async function lookUp(name?: string | null) {
  const { result, rerender } = renderHook((query) => useGeocode(query), { initialProps: name });
  const first = result.current;
  // The empty async act lets the fetch promise and the state update after it finish. `first` was
  // read before that, while the lookup was still pending.
  await act(async () => {});
  return { first, result, rerender };
}

it('URL-encodes the trimmed name, and serves a second lookup from the cache', async () => {
  fetch.mockResolvedValue(found(13.4, 52.52));
  const { first, result } = await lookUp('  Berlin/Köpenick, DE ');
  expect([first, result.current]).toEqual([loading, berlin]);
  expect(fetch.mock.calls).toEqual([
    [
      '/geocoding/v5/mapbox.places/Berlin%2FK%C3%B6penick%2C%20DE.json?limit=1&types=place,locality,district,region&access_token=',
    ],
  ]);
  expect((await lookUp('Berlin/Köpenick, DE')).result.current).toEqual(berlin);
  expect((await lookUp(' ')).result.current).toEqual(idle);
  expect(fetch).toHaveBeenCalledOnce();
});

it.each([
  ['no match', () => Response.json({ features: [] })],
  ['a centre of three numbers', () => found(13.4, 52.5, 34)],
  ['a centre of strings', () => found('13.4', '52.5')],
])('reports not_found for %s, and does not cache it', async (_, respond) => {
  // A Response body can be read once, so the second lookup needs a new Response.
  fetch.mockImplementation(async () => respond());
  expect((await lookUp('Nowhere')).result.current).toEqual(notFound);
  expect((await lookUp('Nowhere')).result.current).toEqual(notFound);
  expect(fetch).toHaveBeenCalledTimes(2);
});

it.each([
  ['no connection', async () => Promise.reject(new TypeError('Network request failed'))],
  ['an HTTP error', async () => new Response('{"features": [{"center": [1, 2]}]}', { status: 503 })],
  ['no response', () => new Promise<never>(() => {})],
])('after %s, retries until a request succeeds', async (problem, fail) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  fetch.mockImplementation(fail);
  // The problem is part of the name, so that no case finds the success cached by the one before
  // it.
  const { result } = await lookUp(`Potsdam, ${problem}`);
  // Reaches the 30-second limit, which is what turns a request without a response into a failure.
  await wait(30_000);
  expect(result.current).toEqual(failed);

  fetch.mockResolvedValue(found(13.4, 52.52));
  await wait(30_000);
  expect(result.current).toEqual(berlin);
  const requestCount = fetch.mock.calls.length;
  // An hour without another request shows that success ends the retries.
  await wait(3_600_000);
  expect(fetch).toHaveBeenCalledTimes(requestCount);
});

it('ignores the response to a superseded query', async () => {
  const first = Promise.withResolvers<Response>();
  fetch.mockReturnValueOnce(first.promise);
  fetch.mockResolvedValue(found(13.4, 52.52));
  const { result, rerender } = await lookUp('Bonn');
  rerender('Berlin');
  await act(async () => {});
  // Bonn's answer arrives after Berlin's and must not replace it.
  await act(async () => first.resolve(found(7.1, 50.7)));
  expect(result.current).toEqual(berlin);
});

it('logs a failure without the URL, which contains the access token and the place name', async () => {
  phone!.log.length = 0;
  fetch.mockImplementation(async (url) => {
    throw new TypeError(`No route to ${url}`);
  });
  expect((await lookUp('Atlantis')).result.current).toEqual(failed);
  expect(phone!.log.map(({ detail }) => detail)).toEqual([
    {
      message: 'Geocoding failed: TypeError',
      attributes: { feature: 'geocode', query_length: '8' },
    },
  ]);
});
