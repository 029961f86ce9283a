import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { type DeviceLocation, LocationContext, useWeatherLocation } from '@/core/location';
import { OutageContext, type OutageState } from '@/core/outage';
import { createStore } from '@/core/store';
import { GetCurrentConditionsDocument } from '@/graphql/documents';
import { withWeatherVariables } from '@/graphql/query-input';
import { createTestClient, respondFrom, type SentRequest } from '@/graphql/testing';
import '@/i18n/set-up';
import { useLocationChange } from './use-location-change';

const weather = respondFrom({
  zarvoWeatherData: { location: { name: 'Kyiv' }, conditions: {}, forecasts: { daily: { days: [{}] } } },
});

const fixAt = (latitude: number) =>
  ({ coords: { latitude, longitude: 30, accuracy: 20 } }) as DeviceLocation['location'];

beforeEach(() => void vi.useFakeTimers({ toNotFake: ['nextTick', 'queueMicrotask'] }));
afterEach(() => void vi.useRealTimers());

const passSeconds = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));

/** The device is at latitude 10, and the weather there is cached unless `isCached` is false. */
async function mount({ isCached = true, outage = 'none' as OutageState } = {}) {
  const { client, requests, respondWith } = createTestClient(weather);
  const home = { latitude: 10, longitude: 30 };
  const query = GetCurrentConditionsDocument;
  if (isCached)
    await client.query({ query, variables: withWeatherVariables(query, home, 'METRIC', 'en-US') });
  const device = createStore({ location: fixAt(10) } as DeviceLocation);
  const wrapper = ({ children }: PropsWithChildren) => (
    <ApolloProvider client={client}>
      <OutageContext value={outage}>
        <LocationContext value={device}>{children}</LocationContext>
      </OutageContext>
    </ApolloProvider>
  );
  const { result } = renderHook(
    () => {
      useLocationChange({ unitSystem: 'METRIC', clickthroughConditionsEnabled: false });
      return useWeatherLocation().location?.coords.latitude;
    },
    { wrapper },
  );
  return {
    respondWith,
    shownLatitude: () => result.current,
    moveTo: (latitude: number) => act(() => device.set({ location: fixAt(latitude) })),
    /** The seconds, counted from the call, at which something was requested. */
    watchRequests: async (seconds: number) => {
      const times: number[] = [];
      requests.length = 0;
      for (let time = 1; time <= seconds; time++) {
        await passSeconds(1);
        if (requests.splice(0).length > 0) times.push(time);
      }
      return times;
    },
  };
}

const answerAfter = (seconds: (operationName: string) => number) => async (request: SentRequest) => {
  await new Promise((resolve) => setTimeout(resolve, 1000 * seconds(request.body.operationName!)));
  return weather(request);
};

it.each<[string, Parameters<typeof answerAfter>[0], number]>([
  ['once every request has settled', (name) => (name === 'GetMoon' ? 3 : 1), 3],
  ['five seconds after the first response when one hangs', (name) => (name === 'GetMoon' ? 20 : 2), 7],
  ['whichever of them hangs', (name) => (name === 'GetMoon' ? 2 : 20), 7],
])('changes over %s', async (_, delayOf, seconds) => {
  const { moveTo, respondWith, shownLatitude } = await mount();
  respondWith(answerAfter(delayOf));
  moveTo(20);
  await passSeconds(seconds - 0.1);
  expect(shownLatitude()).toBe(10);
  await passSeconds(0.2);
  expect(shownLatitude()).toBe(20);
});

it('changes over at once when there is no weather to keep', async () => {
  const { moveTo, respondWith, shownLatitude } = await mount({ isCached: false });
  respondWith(answerAfter(() => 20));
  moveTo(20);
  expect(shownLatitude()).toBe(20);
});

it('changes over with whatever has arrived beside failures', async () => {
  const { moveTo, respondWith, shownLatitude } = await mount();
  respondWith((request) => (request.body.operationName === 'GetMoon' ? weather(request) : Response.error()));
  moveTo(20);
  await passSeconds(1);
  expect(shownLatitude()).toBe(20);
});

it('keeps the last place while nothing arrives, and retries at intervals that start over with each move', async () => {
  const { moveTo, respondWith, shownLatitude, watchRequests } = await mount();
  respondWith(() => Response.error());
  moveTo(20);
  await passSeconds(0);
  expect(await watchRequests(60)).toEqual([15, 45]);
  moveTo(30);
  await passSeconds(0);
  expect(await watchRequests(20)).toEqual([15]);
  respondWith(weather);
  await passSeconds(20);
  expect(shownLatitude()).toBe(10);
  await passSeconds(10);
  expect(shownLatitude()).toBe(30);
});

it('requests the weather of a new position only once when the service refuses the build', async () => {
  const { moveTo, respondWith, watchRequests } = await mount({ outage: 'kill-switch' });
  respondWith(() => Response.error());
  moveTo(20);
  await passSeconds(0);
  expect(await watchRequests(60)).toEqual([]);
});
