import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { onTestFinished } from 'vitest';
import { OutageContext, OutageProvider, type OutageState, useOutageState } from '@/core/outage';
import { type OutageKind, subscribeOutageEvents } from '@/core/outage/outage-events';
import { type OutageStatus, watchOutages } from '@/core/outage/outage-state';
import type { SavedLocation } from '@/core/places';
import { createStore } from '@/core/store';
import { type UnitsPreference, UnitsPreferenceContext } from '@/core/units';
import { GetDailyForecastDocument, GetLocationConditionDocument } from '@/graphql/documents';
import { getOperationName } from '@/graphql/operation-name';
import { respondFrom, createTestClient } from '@/graphql/testing';
import { i18n } from '@/i18n';
import '@/i18n/set-up';
import { listPages } from '@/pager/forecast-pages';
import { switchApplication } from '@packages/platform/testing';
import { useForecastWeatherPrefetch } from './forecast-prefetch';
import { pageDocuments } from './page-documents';
import { useForecastRequests } from './use-forecast-requests';

const minute = 60_000;

const weather = respondFrom({
  zarvoWeatherData: {
    location: { name: 'Kyiv', contextLabel: 'Ukraine' },
    conditions: {},
    forecasts: { daily: { days: [{}] } },
  },
});
const savePlaces = (...woeids: number[]): SavedLocation[] =>
  woeids.map((woeid) => ({ woeid, name: 'Kyiv', contextLabel: 'Ukraine' }));
const savedLocations = savePlaces(1, 2, 3, 4);

// happy-dom has no idle callbacks.
vi.stubGlobal('requestIdleCallback', (run: () => void) => setTimeout(run, 50));
vi.stubGlobal('cancelIdleCallback', (timer: number) => clearTimeout(timer));

beforeEach(() => {
  vi.useFakeTimers({
    toNotFake: ['nextTick', 'queueMicrotask', 'requestIdleCallback', 'cancelIdleCallback'],
  });
});
afterEach(() => void vi.useRealTimers());

const advanceTime = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

async function mountPrefetch({
  places = savedLocations,
  /** "detected" from the responses, or fixed. */
  outage = 'none' as OutageState | 'detected',
  respond = weather,
} = {}) {
  const { client, requests, respondWith } = createTestClient(respond);
  const settled = vi.fn<(unitSystem: string) => void>();
  const reconciled = vi.fn<(renamed: SavedLocation[]) => void>();
  const units = createStore({ markUnitSystemRefreshSettled: settled } as unknown as UnitsPreference);
  const wrapper = ({ children }: PropsWithChildren) => (
    <ApolloProvider client={client}>
      <UnitsPreferenceContext value={units}>
        {outage === 'detected' ? (
          <OutageProvider>{children}</OutageProvider>
        ) : (
          <OutageContext value={outage}>{children}</OutageContext>
        )}
      </UnitsPreferenceContext>
    </ApolloProvider>
  );
  const forecastPages = listPages(
    false,
    places.map(({ woeid }) => woeid),
  );
  const { result, rerender, unmount } = renderHook(
    (change: { currentPageIndex?: number; unitSystem?: 'METRIC' | 'IMPERIAL' }) => ({
      outage: useOutageState(),
      failures: useForecastRequests().failures,
      ...useForecastWeatherPrefetch({
        forecastPages,
        location: null,
        savedLocations: places,
        currentPageIndex: 0,
        unitSystem: 'METRIC',
        onLocationsReconciled: reconciled,
        ...change,
      }),
    }),
    { wrapper, initialProps: {} },
  );
  await advanceTime(1000);
  return {
    client,
    result,
    rerender,
    unmount,
    respondWith,
    settled,
    reconciled,
    setOutage: (next: OutageState) => {
      outage = next;
      rerender({});
    },
    /** The operations that were requested for the first page since the last call. */
    takeOperations: () =>
      requests
        .splice(0)
        .filter(({ body }) => body.variables.woeid === 1)
        .map(({ body }) => body.operationName!),
    /** The places for which an operation was requested since the last call. */
    takeRequestedPlaces: (operationName = 'GetCurrentConditions') =>
      requests
        .splice(0)
        .filter(({ body }) => body.operationName === operationName)
        .map(({ body }) => body.variables.woeid),
  };
}

type Prefetch = Awaited<ReturnType<typeof mountPrefetch>>;

async function returnToForeground(afterMs = 0) {
  switchApplication('hidden');
  await advanceTime(afterMs);
  switchApplication('visible');
  await advanceTime(1000);
}

it('refreshes the current page and its neighbours once they are stale', async () => {
  const { takeRequestedPlaces, rerender } = await mountPrefetch();
  expect(takeRequestedPlaces()).toEqual([1, 2]);
  rerender({ currentPageIndex: 1 });
  await advanceTime(1000);
  expect(takeRequestedPlaces()).toEqual([3]);

  await advanceTime(4 * minute);
  await returnToForeground();
  expect(takeRequestedPlaces()).toEqual([]);
  await advanceTime(2 * minute);
  rerender({ currentPageIndex: 0 });
  await advanceTime(1000);
  expect(takeRequestedPlaces()).toEqual([]);
  await returnToForeground();
  expect(takeRequestedPlaces()).toEqual([1, 2]);
});

it("requests the other pages' names only after the current page's weather has arrived", async () => {
  const { takeRequestedPlaces } = await mountPrefetch({
    respond: async (request) => {
      await new Promise((resolve) => setTimeout(resolve, 1500));
      return weather(request);
    },
  });
  expect(takeRequestedPlaces('GetLocationCondition')).toEqual([]);
  await advanceTime(3000);
  expect(takeRequestedPlaces('GetLocationCondition')).toEqual([1, 2, 3, 4]);
});

it.each(['no-internet', 'kill-switch'] as const)(
  'requests no names ahead in the state "%s", and stops a pass that is running',
  async (outage) => {
    const { takeRequestedPlaces, rerender, setOutage } = await mountPrefetch({
      places: savePlaces(1, 2, 3, 4, 5, 6, 7, 8, 9),
      respond: async (request) => {
        await new Promise((resolve) => setTimeout(resolve, 400));
        return weather(request);
      },
    });
    const takeFarPlaces = async () => {
      await advanceTime(5000);
      return takeRequestedPlaces('GetLocationCondition').filter((woeid) => Number(woeid) > 3);
    };
    setOutage(outage);
    expect(await takeFarPlaces()).not.toContain(9);
    rerender({ currentPageIndex: 1 });
    expect(await takeFarPlaces()).toEqual([]);
    setOutage('none');
    expect(await takeFarPlaces()).toEqual([9]);
  },
);

it('repeats a failed refresh on the next page change', async () => {
  const { takeRequestedPlaces, rerender, respondWith } = await mountPrefetch();
  takeRequestedPlaces();
  respondWith(() => Response.error());
  await returnToForeground(11 * minute);
  // The last one is the probe for an outage.
  expect(takeRequestedPlaces()).toEqual([1, 2, 1]);
  respondWith(weather);
  rerender({ currentPageIndex: 1 });
  await advanceTime(1000);
  expect(takeRequestedPlaces()).toEqual([2, 1, 3]);
});

it('refreshes the neighbours too when only the first requests after a night have failed', async () => {
  const { takeRequestedPlaces, respondWith } = await mountPrefetch();
  switchApplication('hidden');
  await advanceTime(8 * 60 * minute);
  respondWith(() => Response.error());
  switchApplication('visible');
  await advanceTime(300);
  respondWith(weather);
  takeRequestedPlaces();
  await advanceTime(5000);
  expect(takeRequestedPlaces()).toEqual([1, 2]);
});

it('sends no probe when another request succeeds soon after a failure', async () => {
  const { takeRequestedPlaces, respondWith } = await mountPrefetch();
  takeRequestedPlaces();
  respondWith((request) => {
    const { operationName, variables } = request.body;
    const fails = operationName === 'GetCurrentConditions' && variables.woeid === 1;
    return fails ? Response.error() : weather(request);
  });
  await returnToForeground(11 * minute);
  expect(takeRequestedPlaces()).toEqual([1, 2]);
});

it('refreshes old weather when the units are changed back', async () => {
  const { takeRequestedPlaces, rerender } = await mountPrefetch();
  rerender({ unitSystem: 'IMPERIAL' });
  await advanceTime(9 * 60 * minute);
  takeRequestedPlaces();
  rerender({ unitSystem: 'METRIC' });
  await advanceTime(1000);
  expect(takeRequestedPlaces()).toEqual([1, 2]);
  rerender({ unitSystem: 'IMPERIAL' });
  await advanceTime(1000);
  expect(takeRequestedPlaces()).toEqual([2]);
});

/** The seconds, counted from the call, at which an operation was requested for the first page. */
async function watchRequests({ takeRequestedPlaces }: Prefetch, operationName: string, seconds: number) {
  takeRequestedPlaces();
  const times: number[] = [];
  for (let time = 5; time <= seconds; time += 5) {
    await advanceTime(5000);
    if (takeRequestedPlaces(operationName).includes(1)) times.push(time);
  }
  return times;
}

describe('left open in front', () => {
  it('refreshes the current page alone, once it is older than ten minutes', async () => {
    const { takeRequestedPlaces } = await mountPrefetch();
    takeRequestedPlaces();
    const requests: [minute: number, place: unknown][] = [];
    for (let time = 1; time <= 22; time++) {
      await advanceTime(minute);
      requests.push(...takeRequestedPlaces().map((place) => [time, place] as [number, unknown]));
    }
    expect(requests).toEqual([
      [11, 1],
      [22, 1],
    ]);
  });

  it('repeats a failed refresh at doubling intervals, and reports no outage', async () => {
    const prefetch = await mountPrefetch();
    await advanceTime(10 * minute);
    prefetch.respondWith(() => Response.error());
    const events: OutageKind[] = [];
    const stopListening = subscribeOutageEvents(({ kind }) => void events.push(kind));
    const [first = 0, ...later] = await watchRequests(prefetch, 'GetCurrentConditions', 600);
    expect(later.map((time) => time - first)).toEqual([15, 45, 105, 225, 465]);
    prefetch.respondWith(weather);
    expect(await watchRequests(prefetch, 'GetCurrentConditions', 600)).toHaveLength(1);
    stopListening();
    expect(new Set(events)).toEqual(new Set(['success']));
  });
});

it('probes soon after an outage has begun, and then at least every 30 seconds', async () => {
  const prefetch = await mountPrefetch({ outage: 'no-internet' });
  expect(await watchRequests(prefetch, 'GetCurrentConditions', 110)).toEqual([5, 10, 20, 45, 75, 105]);
});

it.each([
  ['shows no outage for a network that takes two seconds', 2, 0],
  ['ends the outage at its first retry when the network takes five seconds', 5, 3],
])('after a night, %s', async (_, networkDelay, outageSeconds) => {
  const { result, respondWith, takeRequestedPlaces } = await mountPrefetch({ outage: 'detected' });
  takeRequestedPlaces();
  respondWith(() => Response.error());
  switchApplication('hidden');
  await advanceTime(9 * 60 * minute);
  switchApplication('visible');
  const seconds: string[] = [];
  for (let second = 0; second < 20; second += 0.5) {
    if (second === networkDelay) respondWith(weather);
    await advanceTime(500);
    seconds.push(result.current.outage);
  }
  expect(seconds.filter((outage) => outage !== 'none')).toHaveLength(2 * outageSeconds);
  // Last night's would not fit the weather.
  expect(takeRequestedPlaces('GetLocationPhoto')).not.toHaveLength(0);
});

it('completes a page within a minute once a service answers that has kept every request waiting', async () => {
  const prefetch = await mountPrefetch({ outage: 'detected', respond: () => new Promise(() => {}) });
  for (let turn = 1; turn <= 24; turn++) {
    prefetch.rerender({ currentPageIndex: turn % 4 });
    await advanceTime(5000);
  }
  prefetch.respondWith(weather);
  for (let time = 0; time < 60; time += 5) await advanceTime(5000);
  const variables = { woeid: 1, unit: 'METRIC', lang: 'en-US' } as const;
  const missing = pageDocuments(false).filter((query) => !prefetch.client.readQuery({ query, variables }));
  expect(missing.map(getOperationName)).toEqual([]);
});

it('requests at once what has failed when an outage ends, however short it was', async () => {
  const { respondWith, setOutage, takeRequestedPlaces } = await mountPrefetch({
    respond: () => Response.error(),
  });
  takeRequestedPlaces();
  respondWith(weather);
  setOutage('service-error');
  setOutage('none');
  await advanceTime(1000);
  expect(takeRequestedPlaces('GetMinuteForecast')).toEqual([1]);
});

it('requests nothing more by itself once the service refuses the build', async () => {
  const prefetch = await mountPrefetch({ outage: 'kill-switch', respond: () => Response.error() });
  expect(await watchRequests(prefetch, 'GetCurrentConditions', 15 * 60)).toEqual([]);
});

describe.each([
  ['fails', () => Response.error()],
  [
    'gets a partial response',
    respondFrom({ zarvoWeatherData: { alerts: () => Promise.reject(new Error('broken')) } }),
  ],
])('a document that %s', (_, fail) => {
  async function startFailing() {
    const prefetch = await mountPrefetch();
    prefetch.respondWith((request) => (request.body.operationName === 'GetAlerts' ? fail : weather)(request));
    // Another language has nothing cached.
    await act(() => i18n.changeLanguage('de-DE'));
    await advanceTime(1000);
    return prefetch;
  }
  afterEach(() => act(() => i18n.changeLanguage('en-US')));

  it('is retried at doubling intervals up to five minutes, until it succeeds', async () => {
    const prefetch = await startFailing();
    expect(await watchRequests(prefetch, 'GetAlerts', 765)).toEqual([15, 45, 105, 225, 465, 765]);
    prefetch.respondWith(weather);
    expect(await watchRequests(prefetch, 'GetAlerts', 700)).toEqual([300]);
  });

  it('is not retried in the background, but at once in the foreground, where the intervals start over', async () => {
    const prefetch = await startFailing();
    await advanceTime(minute);
    switchApplication('hidden');
    expect(await watchRequests(prefetch, 'GetAlerts', 120)).toEqual([]);
    switchApplication('visible');
    expect(await watchRequests(prefetch, 'GetAlerts', 50)).toEqual([5, 15, 45]);
  });
});

it.each(['GetAssortedConditions', 'GetLocationCondition', 'GetLocationPhoto'])(
  'requests %s again after a failure at the first load',
  async (operationName) => {
    const { takeRequestedPlaces, respondWith } = await mountPrefetch({
      respond: (request) =>
        request.body.operationName === operationName ? Response.error() : weather(request),
    });
    takeRequestedPlaces();
    respondWith(weather);
    await advanceTime(16_000);
    expect(takeRequestedPlaces(operationName)).toHaveLength(1);
    await advanceTime(minute);
    expect(takeRequestedPlaces(operationName)).toEqual([]);
  },
);

it('requests each document of a page at growing intervals, whichever way it fails', async () => {
  const names = [...pageDocuments(false), GetLocationConditionDocument].map(getOperationName);
  const ways = [
    () => Response.error(),
    () => Response.json({ data: null, errors: [{ message: 'broken' }] }),
    () => Response.json({ data: { zarvoWeatherData: null } }),
  ];
  for (const shift of ways.keys()) {
    const { takeOperations, unmount } = await mountPrefetch({
      respond: ({ body }) => ways[(names.indexOf(body.operationName!) + shift) % ways.length]!(),
    });
    // By then the last probe has gone out.
    await advanceTime(2000);
    takeOperations();
    const requested: string[] = [];
    for (let time = 0; time < 500; time += 5) {
      await advanceTime(5000);
      requested.push(...takeOperations());
    }
    // After 15, 45, 105, 225 and 465 seconds.
    const counts = names.map((name) => requested.filter((other) => other === name).length);
    expect(counts).toEqual(names.map(() => 5));
    unmount();
  }
});

it('starts the intervals over on the next page, although the last one still lacks a document', async () => {
  const prefetch = await mountPrefetch({
    respond: (request) => (request.body.operationName === 'GetMoon' ? Response.error() : weather(request)),
  });
  await watchRequests(prefetch, 'GetMoon', 600);
  prefetch.rerender({ currentPageIndex: 3 });
  await advanceTime(5000);
  prefetch.takeRequestedPlaces();
  await advanceTime(16_000);
  expect(prefetch.takeRequestedPlaces('GetMoon')).toEqual([4]);
});

const withBrokenField = respondFrom({
  zarvoWeatherData: { location: { name: 'Kyiv' }, conditions: () => Promise.reject(new Error('broken')) },
});

it.each<[string, (name: string) => typeof weather | null]>([
  ['the conditions fail', (name) => (name === 'GetCurrentConditions' ? null : weather)],
  ['everything but the conditions fails', (name) => (name === 'GetCurrentConditions' ? weather : null)],
  ['only the alerts arrive', (name) => (name === 'GetAlerts' ? weather : null)],
  ['only part of a response arrives', (name) => (name === 'GetLocationCondition' ? withBrokenField : null)],
])('does not mistake it for an outage when %s', async (_, respondTo) => {
  const { respondWith } = await mountPrefetch();
  const status = createStore<OutageStatus>({ shown: 'none' });
  onTestFinished(watchOutages(status));
  respondWith(async (request) => {
    const respond = respondTo(request.body.operationName!);
    if (respond) return respond(request);
    await new Promise((resolve) => setTimeout(resolve, 100));
    return Response.error();
  });
  await returnToForeground(11 * minute);
  await advanceTime(5000);
  expect(status.get().shown).toBe('none');
});

it('takes a document that never responds for no outage, and requests it at growing intervals', async () => {
  const status = createStore<OutageStatus>({ shown: 'none' });
  onTestFinished(watchOutages(status));
  const shown = new Set<string>();
  status.subscribe(() => shown.add(status.get().shown));
  const prefetch = await mountPrefetch({
    respond: (request) =>
      request.body.operationName === 'GetLocationCondition' ? new Promise(() => {}) : weather(request),
  });
  expect((await watchRequests(prefetch, 'GetLocationCondition', 300)).length).toBeLessThan(5);
  expect(shown).toEqual(new Set(['none']));
});

it('shows the cards and requests the lower ones five seconds after a request that hangs', async () => {
  const prefetch = await mountPrefetch();
  prefetch.respondWith((request) =>
    request.body.operationName === 'GetDailyForecast' ? new Promise(() => {}) : weather(request),
  );
  prefetch.takeRequestedPlaces();
  prefetch.rerender({ unitSystem: 'IMPERIAL' });
  const variables = { woeid: 1, unit: 'IMPERIAL', lang: 'en-US' } as const;
  const isCardSkeletonOver = () =>
    prefetch.result.current.failures.hasEverFailed({ query: GetDailyForecastDocument, variables });
  await advanceTime(4000);
  expect([prefetch.takeRequestedPlaces('GetAssortedConditions'), isCardSkeletonOver()]).toEqual([[], false]);
  await advanceTime(2000);
  expect([prefetch.takeRequestedPlaces('GetAssortedConditions'), isCardSkeletonOver()]).toEqual([[1], true]);
});

it('requests what has ended within a minute, and again at doubling intervals', async () => {
  const endTime = Math.round(Date.now() / 1000) + 5 * 60;
  const alerts = respondFrom({ zarvoWeatherData: { alerts: { active: [{ endTime }] } } });
  const prefetch = await mountPrefetch({
    respond: (request) => (request.body.operationName === 'GetAlerts' ? alerts : weather)(request),
  });
  prefetch.respondWith(() => Response.error());
  const [first = 0, ...later] = await watchRequests(prefetch, 'GetAlerts', 510);
  expect([first > 290, first <= 360]).toEqual([true, true]);
  expect(later.map((time) => time - first)).toEqual([15, 45, 105]);
});

it.each([
  ['succeeds', weather],
  ['fails', () => Response.error()],
])('ends a pull to refresh that', async (_, respond) => {
  const { result, respondWith } = await mountPrefetch();
  respondWith(async (request) => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    return respond(request);
  });
  let hasEnded = false;
  act(() => void result.current.refetch().then(() => (hasEnded = true)));
  expect(result.current.refreshing).toBe(true);
  await advanceTime(50);
  expect(hasEnded).toBe(false);
  await advanceTime(1000);
  expect(hasEnded).toBe(true);
  expect(result.current.refreshing).toBe(false);
});

it('reports a unit change as settled once the page has loaded in the new units', async () => {
  const { rerender, respondWith, settled } = await mountPrefetch();
  settled.mockClear();
  respondWith(async (request) => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    return weather(request);
  });
  rerender({ unitSystem: 'IMPERIAL' });
  await advanceTime(150);
  rerender({ unitSystem: 'IMPERIAL' });
  await advanceTime(20);
  expect(settled).not.toHaveBeenCalled();
  await advanceTime(1000);
  expect(settled.mock.calls).toEqual([['IMPERIAL']]);
});

it('reconciles only the places whose name has changed', async () => {
  const renamed = { ...savedLocations[2]!, name: 'Kiev' };
  const { reconciled } = await mountPrefetch({ places: [...savedLocations.slice(0, 2), renamed] });
  expect(reconciled.mock.calls).toEqual([[[savedLocations[2]]]]);
});
