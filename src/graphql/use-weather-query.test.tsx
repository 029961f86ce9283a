/*
 * Drives the hook through the real client and cache over a fake `fetch`, and checks what a
 * component would show while each request runs and after it settles. Every test mounts the query
 * skipped, so that its response handler is in place before a rerender starts it. The table test
 * holds each response back behind a promise, records what shows on both sides of its release, and
 * compares these pairs with the expected ones.
 */
import type { WatchQueryFetchPolicy } from '@apollo/client';
import { ApolloProvider, type useQuery } from '@apollo/client/react';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { UnitsPreferenceProvider } from '@/core/units';
import { i18n } from '@/i18n';
import '@/i18n/set-up';
import { GetCurrentConditionsDocument } from './documents';
import { respondFrom, createTestClient } from './testing';
import { useWeatherQuery } from './use-weather-query';

const location = { name: 'Paris' };
const sunny = respondFrom({ zarvoWeatherData: { location, conditions: { conditionText: 'Sunny' } } });
const rainy = respondFrom({ zarvoWeatherData: { location, conditions: { conditionText: 'Rainy' } } });
/**
 * As a handler this fails the whole request. As the `conditions` field of `partial` it is called
 * by graphql-js, which turns the rejection into a null field and an error beside the location.
 */
const offline = () => Promise.reject(new Error('offline'));
const partial = respondFrom({ zarvoWeatherData: { location, conditions: offline } });

type Options = Pick<useQuery.Options, 'fetchPolicy' | 'errorPolicy' | 'notifyOnNetworkStatusChange' | 'skip'>;

function mountQuery(initialProps: Options) {
  // The units follow the region.
  vi.spyOn(navigator, 'languages', 'get').mockReturnValue(['en-CA']);
  const service = createTestClient();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ApolloProvider client={service.client}>
      <UnitsPreferenceProvider>{children}</UnitsPreferenceProvider>
    </ApolloProvider>
  );
  const hook = renderHook(
    (options: Options) =>
      useWeatherQuery(GetCurrentConditionsDocument, { ...options, variables: { woeid: 7 } }),
    { wrapper, initialProps },
  );
  return { ...service, ...hook };
}

it('queries in the current language, again when it changes, and returns errors beside the data', async () => {
  const { result, requests, respondWith, rerender } = mountQuery({ skip: true });
  respondWith(partial);
  // The hook sets its own `errorPolicy` after spreading the caller's options. If 'none' took
  // effect, the location would not arrive beside the error.
  rerender({ errorPolicy: 'none' });
  await waitFor(() => expect(result.current.error?.message).toBe('offline'));
  expect(result.current.data?.zarvoWeatherData?.location?.name).toBe('Paris');

  await act(() => i18n.changeLanguage('de-DE'));
  await waitFor(() => expect(requests).toHaveLength(2));
  expect(requests.map(({ body }) => body.variables)).toMatchObject([
    { woeid: 7, unit: 'METRIC', lang: 'en-US' },
    { woeid: 7, unit: 'METRIC', lang: 'de-DE' },
  ]);
  // The language outlives the test, and the table below fills the cache for en-US.
  await act(() => i18n.changeLanguage('en-US'));
});

/** Only a caller that is notified of refetches has to look at the data before it shows a skeleton. */
function shownBy(
  { data, loading, error }: ReturnType<typeof mountQuery>['result']['current'],
  { notifyOnNetworkStatusChange }: Options,
) {
  // A partial response has data without conditions, so the text decides and not the presence of
  // data.
  const text = data?.zarvoWeatherData?.conditions?.conditionText;
  if (loading && !(notifyOnNetworkStatusChange && text)) return 'skeleton';
  return text ?? (error ? 'error' : 'nothing');
}

/** A response, what shows until it arrives, and what shows then. */
type Request = [respond: typeof sunny, meanwhile: string, afterwards: string];

/**
 * Starts with Sunny on screen. Two failures in a row cover a refetch of a query that the previous
 * one emptied, `sunny` after a failure covers a response equal to the stored one, and `rainy`
 * shows that newer weather still gets through.
 */
const keepsWeather: Request[] = [
  [offline, 'Sunny', 'Sunny'],
  [offline, 'Sunny', 'Sunny'],
  [partial, 'Sunny', 'Sunny'],
  [offline, 'Sunny', 'Sunny'],
  [sunny, 'Sunny', 'Sunny'],
  [offline, 'Sunny', 'Sunny'],
  [rainy, 'Sunny', 'Rainy'],
];
/**
 * Follows a first load that failed, so there is no weather to keep. During a retry the old error
 * stays by default, while a caller that is notified of loading shows a skeleton.
 */
const retriesFirstLoad = (meanwhile: string): Request[] => [
  [partial, meanwhile, 'error'],
  [offline, meanwhile, 'error'],
  [offline, meanwhile, 'error'],
  [sunny, meanwhile, 'Sunny'],
];

describe.each<[string, Options, string]>([
  ['by default', {}, 'error'],
  ['with notifyOnNetworkStatusChange', { notifyOnNetworkStatusChange: true }, 'skeleton'],
])('%s', (_, options, retrying) => {
  // The first request of each list belongs to the first render, the others to `refetch`. In the
  // cached rows its handler is `offline`, so Sunny can only come from the cache.
  it.each<[WatchQueryFetchPolicy, 'cached' | 'not cached', Request[]]>([
    ['cache-only', 'cached', [[offline, 'Sunny', 'Sunny'], ...keepsWeather]],
    ['cache-first', 'cached', [[offline, 'Sunny', 'Sunny'], ...keepsWeather]],
    ['cache-and-network', 'cached', [[offline, 'Sunny', 'Sunny'], ...keepsWeather]],
    ['cache-first', 'not cached', [[sunny, 'skeleton', 'Sunny'], ...keepsWeather]],
    [
      'cache-first',
      'not cached',
      [[offline, 'skeleton', 'error'], ...retriesFirstLoad(retrying), ...keepsWeather],
    ],
    [
      'cache-and-network',
      'not cached',
      [[partial, 'skeleton', 'error'], ...retriesFirstLoad(retrying), ...keepsWeather],
    ],
  ])('%s, %s: what was shown stays until something newer arrives', async (fetchPolicy, state, requests) => {
    const { client, respondWith, result, rerender } = mountQuery({ skip: true });
    respondWith(sunny);
    // Must equal the variables that the hook builds here, or it would not find the cached result.
    const variables = { woeid: 7, unit: 'METRIC', lang: 'en-US' } as const;
    if (state === 'cached') await client.query({ query: GetCurrentConditionsDocument, variables });

    const shown: string[][] = [];
    for (const [respond] of requests) {
      const release = Promise.withResolvers<void>();
      respondWith((request) => release.promise.then(() => respond(request)));
      let response: Promise<unknown> | undefined;
      await act(async () => {
        if (shown.length === 0) rerender({ fetchPolicy, ...options });
        else response = result.current.refetch();
      });
      const meanwhile = shownBy(result.current, options);
      await act(async () => {
        release.resolve();
        await response;
      });
      // The first render leaves no promise to await, so only `loading` tells that it has settled.
      await waitFor(() => expect(result.current.loading).toBe(false));
      shown.push([meanwhile, shownBy(result.current, options)]);
    }
    expect(shown).toEqual(requests.map(([, ...expected]) => expected));

    rerender({ fetchPolicy, skip: true });
    expect(shownBy(result.current, options)).toBe('nothing');
  });
});
