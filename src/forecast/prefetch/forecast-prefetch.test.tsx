import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { OutageContext, type OutageState } from '@/core/outage';
import { type OutageKind, subscribeOutageEvents } from '@/core/outage/outage-events';
import type { SavedLocation } from '@/core/places';
import { createStore } from '@/core/store';
import { type UnitsPreference, UnitsPreferenceContext } from '@/core/units';
import { respondFrom, createTestClient } from '@/graphql/testing';
import { i18n } from '@/i18n';
import '@/i18n/set-up';
import { listPages } from '@/pager/forecast-pages';
import { switchApplication } from '@platform/testing';
import { useForecastWeatherPrefetch } from './forecast-prefetch';

const minute = 60_000;

const weather = respondFrom({
  zarvoWeatherData: {
    location: { name: 'Kyiv', contextLabel: 'Ukraine' },
    conditions: {},
    forecasts: { daily: { days: [{}] } },
  },
});
const savedLocations: SavedLocation[] = [1, 2, 3, 4].map((woeid) => ({
  woeid,
  name: 'Kyiv',
  contextLabel: 'Ukraine',
}));

// The document used in tests is never idle.
vi.stubGlobal('requestIdleCallback', (run: () => void) => setTimeout(run, 50));
vi.stubGlobal('cancelIdleCallback', (timer: number) => clearTimeout(timer));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

async function startScreen({ places = savedLocations, outage = 'none' as OutageState } = {}) {
  const { client, requests, respondWith } = createTestClient(weather);
  const settled = vi.fn<(unitSystem: string) => void>();
  const reconciled = vi.fn<(renamed: SavedLocation[]) => void>();
  const units = createStore({ markUnitSystemRefreshSettled: settled } as unknown as UnitsPreference);
  const wrapper = ({ children }: PropsWithChildren) => (
    <ApolloProvider client={client}>
      <OutageContext value={outage}>
        <UnitsPreferenceContext value={units}>{children}</UnitsPreferenceContext>
      </OutageContext>
    </ApolloProvider>
  );
  const forecastPages = listPages(false, [1, 2, 3, 4]);
  const { result, rerender, unmount } = renderHook(
    (change: { currentPageIndex?: number; unitSystem?: 'METRIC' | 'IMPERIAL' }) =>
      useForecastWeatherPrefetch({
        forecastPages,
        location: null,
        savedLocations: places,
        currentPageIndex: 0,
        unitSystem: 'METRIC',
        onLocationsReconciled: reconciled,
        ...change,
      }),
    { wrapper, initialProps: {} },
  );
  await pass(1000);
  return {
    result,
    rerender,
    unmount,
    respondWith,
    settled,
    reconciled,
    /** The places whose current conditions, or another part, have been asked for since the last call. */
    askedFor: (operationName = 'GetCurrentConditions') =>
      requests
        .splice(0)
        .filter(({ body }) => body.operationName === operationName)
        .map(({ body }) => body.variables.woeid),
  };
}

type Screen = Awaited<ReturnType<typeof startScreen>>;

async function returnToForeground() {
  switchApplication('hidden');
  switchApplication('visible');
  await pass(1000);
}

it('renews the current page and its neighbours once they are stale', async () => {
  const { askedFor, rerender } = await startScreen();
  expect(askedFor()).toEqual([1, 2]);
  rerender({ currentPageIndex: 1 });
  await pass(1000);
  expect(askedFor()).toEqual([3]);

  await pass(4 * minute);
  await returnToForeground();
  expect(askedFor()).toEqual([]);
  await pass(2 * minute);
  rerender({ currentPageIndex: 0 });
  await pass(1000);
  expect(askedFor()).toEqual([]);
  await returnToForeground();
  expect(askedFor()).toEqual([1, 2]);
});

it('tries again what has failed, at the next occasion', async () => {
  const { askedFor, rerender, respondWith } = await startScreen();
  await pass(11 * minute);
  askedFor();
  respondWith(() => Response.error());
  await returnToForeground();
  // The second time to find out whether all of the service is in trouble.
  expect(askedFor()).toEqual([1, 2, 1, 2]);
  respondWith(weather);
  rerender({ currentPageIndex: 1 });
  await pass(1000);
  expect(askedFor()).toEqual([2, 1, 3]);
});

/** The seconds, counted from the call, at which an operation was requested for the first page. */
async function watchRequests({ askedFor }: Screen, operationName: string, seconds: number) {
  askedFor();
  const times: number[] = [];
  for (let time = 5; time <= seconds; time += 5) {
    await pass(5000);
    if (askedFor(operationName).includes(1)) times.push(time);
  }
  return times;
}

it('probes a service that is out at least every 30 seconds', async () => {
  const screen = await startScreen({ outage: 'no-internet' });
  expect(await watchRequests(screen, 'GetCurrentConditions', 110)).toEqual([15, 45, 75, 105]);
});

describe.each([
  ['fails', () => Response.error()],
  [
    'is answered in part',
    respondFrom({ zarvoWeatherData: { alerts: () => Promise.reject(new Error('broken')) } }),
  ],
])('a document that %s', (_, fail) => {
  async function startFailing() {
    const screen = await startScreen();
    screen.respondWith((request) => (request.body.operationName === 'GetAlerts' ? fail : weather)(request));
    // Another language has nothing cached.
    await act(() => i18n.changeLanguage('de-DE'));
    // Two steps: noting the failure renders the screen, and every render starts a warm-up.
    await pass(500);
    await pass(500);
    return screen;
  }
  afterEach(() => act(() => i18n.changeLanguage('en-US')));

  it('is retried at doubling intervals up to five minutes, until it succeeds', async () => {
    const screen = await startFailing();
    expect(await watchRequests(screen, 'GetAlerts', 765)).toEqual([15, 45, 105, 225, 465, 765]);
    screen.respondWith(weather);
    expect(await watchRequests(screen, 'GetAlerts', 700)).toEqual([300]);
  });

  it('is not retried in the background, and starts over in the foreground', async () => {
    const screen = await startFailing();
    await pass(minute);
    switchApplication('hidden');
    expect(await watchRequests(screen, 'GetAlerts', 120)).toEqual([]);
    switchApplication('visible');
    expect(await watchRequests(screen, 'GetAlerts', 50)).toEqual([15, 45]);
  });
});

it('asks again for a part that did not arrive', async () => {
  const { askedFor, respondWith, rerender } = await startScreen();
  const part = 'GetAssortedConditions';
  respondWith((request) => (request.body.operationName === part ? Response.error() : weather(request)));
  rerender({ unitSystem: 'IMPERIAL' });
  await pass(1000);
  askedFor();
  respondWith(weather);
  await pass(15_000);
  expect(askedFor(part)).toEqual([1]);
  await pass(60_000);
  expect(askedFor(part)).toEqual([]);
});

it('does not let parts that fail pass for an outage', async () => {
  const { respondWith, rerender } = await startScreen();
  const events: OutageKind[] = [];
  const stopListening = subscribeOutageEvents(({ kind }) => void events.push(kind));
  respondWith(async (request) => {
    if (request.body.operationName === 'GetCurrentConditions') return weather(request);
    await new Promise((resolve) => setTimeout(resolve, 100));
    return Response.error();
  });
  rerender({ unitSystem: 'IMPERIAL' });
  await pass(2000);
  stopListening();
  expect(events).toContain('service-error');
  expect(events.at(-1)).toBe('success');
});

it.each([
  ['brings weather', weather],
  ['fails', () => Response.error()],
])('ends a pull that %s', async (_, respond) => {
  const { result, respondWith } = await startScreen();
  respondWith(async (request) => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    return respond(request);
  });
  let hasEnded = false;
  act(() => void result.current.refetch().then(() => (hasEnded = true)));
  expect(result.current.refreshing).toBe(true);
  await pass(50);
  expect(hasEnded).toBe(false);
  await pass(1000);
  expect(hasEnded).toBe(true);
  expect(result.current.refreshing).toBe(false);
});

it('reports new units once the page has its weather in them', async () => {
  const { rerender, respondWith, settled } = await startScreen();
  settled.mockClear();
  respondWith(async (request) => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    return weather(request);
  });
  rerender({ unitSystem: 'IMPERIAL' });
  await pass(150);
  rerender({ unitSystem: 'IMPERIAL' });
  await pass(20);
  expect(settled).not.toHaveBeenCalled();
  await pass(1000);
  expect(settled.mock.calls).toEqual([['IMPERIAL']]);
});

it('passes on places that have another name by now, and only these', async () => {
  const renamed = { ...savedLocations[2]!, name: 'Kiev' };
  const { reconciled } = await startScreen({ places: [...savedLocations.slice(0, 2), renamed] });
  expect(reconciled.mock.calls).toEqual([[[savedLocations[2]]]]);
});
