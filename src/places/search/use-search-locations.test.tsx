import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { createStore } from '@/core/store';
import { type UnitsPreference, UnitsPreferenceContext } from '@/core/units';
import { respondFrom, createTestClient, type SentRequest } from '@/graphql/testing';
import '@/i18n/set-up';
import { useSearchLocations } from './use-search-locations';

const respondWithPlaces = (...names: string[]) =>
  respondFrom({ zarvoWeatherSearchLocations: names.map((name, index) => ({ woeid: index + 1, name })) });

/** The latest screen reader announcement. */
const announced = () => document.querySelector('[aria-live]')?.textContent ?? '';

async function startSearch() {
  const { client, requests, respondWith } = createTestClient(respondWithPlaces('Oslo'));
  const units = createStore({ resolvedUnitSystem: 'METRIC' } as UnitsPreference);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ApolloProvider client={client}>
      <UnitsPreferenceContext value={units}>{children}</UnitsPreferenceContext>
    </ApolloProvider>
  );
  const { result, unmount } = renderHook(useSearchLocations, { wrapper });
  const advance = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  return {
    respondWith,
    unmount,
    advance,
    resultNames: () => result.current.results.map(({ name }) => name),
    state: () => result.current,
    sentQueries: () => requests.map(({ body }) => body.variables.query),
    requests,
    type: async (text: string, ms = 400) => {
      act(() => result.current.search(text));
      await advance(ms);
    },
  };
}

beforeEach(() => {
  vi.useFakeTimers();
  // Apollo logs the deliberately malformed responses.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  document.querySelector('[aria-live]')?.replaceChildren();
});
afterEach(() => vi.useRealTimers());

it('debounces typing into one request with normalised white space', async () => {
  const { type, advance, sentQueries, resultNames, state, requests } = await startSearch();
  await type('  n', 100);
  await type('  new  ', 100);
  await type('  new \n york  ', 290);
  expect(sentQueries()).toEqual([]);
  await advance(20);
  expect(sentQueries()).toEqual(['new york']);
  expect(requests[0]?.body.variables).toMatchObject({ unit: 'METRIC', includeCurrentConditions: true });
  expect(resultNames()).toEqual(['Oslo']);
  expect(state()).toMatchObject({ loading: false, hasSearched: true });
  expect(announced()).toBe('Loaded, 1 result found');
});

it('uses a cached response for ten minutes', async () => {
  const { type, advance, sentQueries } = await startSearch();
  for (const minutes of [0, 9, 2]) {
    await advance(minutes * 60_000);
    await type('oslo');
  }
  expect(sentQueries()).toEqual(['oslo', 'oslo']);
});

it('clears the results and announces nothing once the text is too short', async () => {
  const { type, sentQueries, state, respondWith } = await startSearch();
  await type('oslo');
  document.querySelector('[aria-live]')?.replaceChildren();
  let finish = () => {};
  const pending = new Promise<void>((resolve) => (finish = resolve));
  respondWith(async (request) => pending.then(() => respondWithPlaces('Lisbon')(request)));
  await type('lisbon');
  await type(' l ');
  finish();
  await type('   ');
  expect(sentQueries()).toEqual(['oslo', 'lisbon']);
  expect(state()).toMatchObject({ results: [], loading: false, hasSearched: false });
  expect(announced()).toBe('');
});

it('keeps the previous results until the latest request resolves, and drops stale responses', async () => {
  const { type, advance, resultNames, state, respondWith } = await startSearch();
  await type('oslo');
  const delays: Record<string, number> = { rome: 3000, bern: 1000 };
  respondWith(async (request: SentRequest) => {
    const query = String(request.body.variables.query);
    await new Promise((resolve) => setTimeout(resolve, delays[query]));
    return respondWithPlaces(query, `${query} 2`)(request);
  });
  await type('rome');
  await type('bern');
  expect(state()).toMatchObject({ loading: true });
  expect(resultNames()).toEqual(['Oslo']);
  await advance(1000);
  expect(resultNames()).toEqual(['bern', 'bern 2']);
  await advance(3000);
  expect(resultNames()).toEqual(['bern', 'bern 2']);
  expect(announced()).toBe('Loaded, 2 results found');
});

it.each([
  ['a server error', () => new Response('{}', { status: 500 })],
  ['a response of the wrong shape', () => Response.json({ data: { zarvoWeatherSearchLocations: 'none' } })],
  ['an HTML response', () => new Response('<html>')],
])('reports %s as a failure, and recovers', async (_, respond) => {
  const { type, resultNames, state, respondWith } = await startSearch();
  await type('oslo');
  respondWith(respond);
  await type('rome');
  expect(state()).toMatchObject({ results: [], errorKind: 'other', loading: false, hasSearched: true });
  expect(announced()).toBe('Search failed');

  respondWith(respondWithPlaces());
  await type('bern');
  expect(state().errorKind).toBeUndefined();
  expect(resultNames()).toEqual([]);
  expect(announced()).toBe('Loaded, no results found');
});

it('sends no request after unmount', async () => {
  const { type, advance, sentQueries, unmount } = await startSearch();
  await type('oslo', 100);
  unmount();
  await advance(1000);
  expect(sentQueries()).toEqual([]);
});

it('lists the places whose weather has failed', async () => {
  const { respondWith, type, resultNames, state } = await startSearch();
  const conditions = () => Promise.reject(new Error('broken'));
  respondWith(respondFrom({ zarvoWeatherSearchLocations: [{ woeid: 1, name: 'Oslo', conditions }] }));
  await type('oslo');
  expect([resultNames(), state().errorKind]).toEqual([['Oslo'], undefined]);
});
