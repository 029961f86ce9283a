import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { createStore } from '@/core/store';
import { type UnitsPreference, UnitsPreferenceContext } from '@/core/units';
import { respondFrom, createTestClient, type SentRequest } from '@/graphql/testing';
import '@/i18n/set-up';
import { useSearchLocations } from './use-search-locations';

const answer = (...names: string[]) =>
  respondFrom({ zarvoWeatherSearchLocations: names.map((name, index) => ({ woeid: index + 1, name })) });

/** What the screen reader was given last. */
const announced = () => document.querySelector('[aria-live]')?.textContent ?? '';

async function startSearch() {
  const { client, requests, respondWith } = createTestClient(answer('Oslo'));
  const units = createStore({ resolvedUnitSystem: 'METRIC' } as UnitsPreference);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ApolloProvider client={client}>
      <UnitsPreferenceContext value={units}>{children}</UnitsPreferenceContext>
    </ApolloProvider>
  );
  const { result, unmount } = renderHook(useSearchLocations, { wrapper });
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  return {
    respondWith,
    unmount,
    pass,
    found: () => result.current.results.map(({ name }) => name),
    state: () => result.current,
    asked: () => requests.map(({ body }) => body.variables.query),
    requests,
    type: async (text: string, ms = 400) => {
      act(() => result.current.search(text));
      await pass(ms);
    },
  };
}

beforeEach(() => {
  vi.useFakeTimers();
  // The client complains about the answers that are wrong on purpose.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  document.querySelector('[aria-live]')?.replaceChildren();
});
afterEach(() => vi.useRealTimers());

it('asks once, when the typing pauses, for the text without needless spaces', async () => {
  const { type, pass, asked, found, state, requests } = await startSearch();
  await type('  n', 100);
  await type('  new  ', 100);
  await type('  new \n york  ', 290);
  expect(asked()).toEqual([]);
  await pass(20);
  expect(asked()).toEqual(['new york']);
  expect(requests[0]?.body.variables).toMatchObject({ unit: 'METRIC', includeCurrentConditions: true });
  expect(found()).toEqual(['Oslo']);
  expect(state()).toMatchObject({ loading: false, hasSearched: true });
  expect(announced()).toBe('Loaded, 1 result found');
});

it('forgets everything, and says nothing, once the text is too short', async () => {
  const { type, asked, state, respondWith } = await startSearch();
  await type('oslo');
  document.querySelector('[aria-live]')?.replaceChildren();
  let finish = () => {};
  const held = new Promise<void>((resolve) => (finish = resolve));
  respondWith(async (request) => held.then(() => answer('Lisbon')(request)));
  await type('lisbon');
  await type(' l ');
  finish();
  await type('   ');
  expect(asked()).toEqual(['oslo', 'lisbon']);
  expect(state()).toMatchObject({ results: [], loading: false, hasSearched: false });
  expect(announced()).toBe('');
});

it('keeps the places of the last answer until the latest question has been answered', async () => {
  const { type, pass, found, state, respondWith } = await startSearch();
  await type('oslo');
  const delays: Record<string, number> = { rome: 3000, bern: 1000 };
  respondWith(async (request: SentRequest) => {
    const query = String(request.body.variables.query);
    await new Promise((resolve) => setTimeout(resolve, delays[query]));
    return answer(query, `${query} 2`)(request);
  });
  await type('rome');
  await type('bern');
  expect(state()).toMatchObject({ loading: true });
  expect(found()).toEqual(['Oslo']);
  await pass(1000);
  expect(found()).toEqual(['bern', 'bern 2']);
  await pass(3000);
  expect(found()).toEqual(['bern', 'bern 2']);
  expect(announced()).toBe('Loaded, 2 results found');
});

it.each([
  ['an error of the service', () => new Response('{}', { status: 500 })],
  ['an answer of another shape', () => Response.json({ data: { zarvoWeatherSearchLocations: 'none' } })],
  ['a page in place of an answer', () => new Response('<html>')],
])('reports %s as a failure, and recovers', async (_, respond) => {
  const { type, found, state, respondWith } = await startSearch();
  await type('oslo');
  respondWith(respond);
  await type('rome');
  expect(state()).toMatchObject({ results: [], errorKind: 'other', loading: false, hasSearched: true });
  expect(announced()).toBe('Search failed');

  respondWith(answer());
  await type('bern');
  expect(state().errorKind).toBeUndefined();
  expect(found()).toEqual([]);
  expect(announced()).toBe('Loaded, no results found');
});

it('asks nothing after the screen has gone', async () => {
  const { type, pass, asked, unmount } = await startSearch();
  await type('oslo', 100);
  unmount();
  await pass(1000);
  expect(asked()).toEqual([]);
});
