/*
 * Mounts the refresh hook above six cards that read the cache, and counts the requests that reach
 * a test client as fake time passes. The first test walks one client through fresh, stale, hidden
 * and unreachable phases, so its steps build on each other's cache and clock. The second makes
 * four places answer incompletely and records when each place is requested again.
 */
import type { ApolloClient } from '@apollo/client';
import { ApolloProvider } from '@apollo/client/react';
import { act, render, screen } from '@testing-library/react';
import { type DeviceLocation, LocationContext } from '@/core/location';
import { subscribeOutageEvents } from '@/core/outage/outage-events';
import { createStore } from '@/core/store';
import { type UnitsPreference, UnitsPreferenceContext } from '@/core/units';
import { createTestClient, respondFrom } from '@/graphql/testing';
import '@/i18n/set-up';
import { switchApplication } from '@packages/platform/testing';
import { useConditionsRefresh } from './use-conditions-refresh';
import { useCurrentCondition } from './use-current-condition';

/**
 * Hoisted because `vi.mock` moves above the imports and its factory reads this list. Six places
 * make one full batch of four and a rest of two. The second test uses `woeid - 1` as an index, so
 * the numbers must run from 1 without gaps.
 */
const savedLocations = vi.hoisted(() => [1, 2, 3, 4, 5, 6].map((woeid) => ({ woeid })));
vi.mock('@/core/places', () => ({ useSavedLocations: () => ({ savedLocations }) }));

const MINUTE_MS = 60_000;

function Place({ woeid }: { woeid: number }) {
  return <li>{useCurrentCondition({ woeid }).temperature}</li>;
}
function Places() {
  useConditionsRefresh();
  return savedLocations.map(({ woeid }) => <Place key={woeid} woeid={woeid} />);
}

/**
 * The location is null, so only the six saved places lead to requests. Each call mounts a new
 * tree, but the cache belongs to the client and outlives an unmount.
 */
function open(client: ApolloClient) {
  return render(
    <ApolloProvider client={client}>
      <LocationContext value={createStore({ location: null } as DeviceLocation)}>
        <UnitsPreferenceContext value={createStore({ resolvedUnitSystem: 'METRIC' } as UnitsPreference)}>
          <Places />
        </UnitsPreferenceContext>
      </LocationContext>
    </ApolloProvider>,
  );
}
/**
 * Fractions work too: 0.25 minutes are 15 seconds.
 */
const pass = (minutes: number) => act(() => vi.advanceTimersByTimeAsync(minutes * MINUTE_MS));

// `setTimeout` stays real here, because `settle` waits on it while the clock stands still.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] }));
afterEach(() => void vi.useRealTimers());

it('shows old weather at once and requests it again, four places at a time', async () => {
  // The responder reads this through a function, so a later assignment changes the later
  // responses.
  let temperature = '10';
  const respond = respondFrom({
    zarvoWeatherData: { location: {}, conditions: { temperature: () => ({ valueText: temperature }) } },
  });
  // One release function for each response that is being held back.
  let pending: (() => void)[] = [];
  const { client, requests, respondWith } = createTestClient(respond);
  /** Counts turns of the event loop, not milliseconds: a busy machine needs as many of them. */
  const settle = () =>
    act(async () => {
      for (let turn = 0; turn < 20; turn++) await new Promise((resolve) => setTimeout(resolve));
    });
  // Six equal cards collapse into one entry, so a single old or empty card among new ones would
  // show up as a second.
  const shown = () => new Set(screen.getAllByRole('listitem').map(({ textContent }) => textContent));
  // Taking empties the list, so each count covers only what was sent since the last one.
  const takeRequests = () => requests.splice(0).length;

  const { unmount } = open(client);
  await settle();
  expect([takeRequests(), shown()]).toEqual([6, new Set(['10'])]);
  unmount();

  // Nine minutes are not yet stale: the new cards and the hook's first refresh both do without a
  // request.
  await pass(9);
  open(client);
  await settle();
  expect(takeRequests()).toBe(0);

  temperature = '26';
  // Holds each response until the test releases it, which makes the batches visible: the second
  // cannot start before the first has been answered.
  respondWith(async (request) => {
    await new Promise<void>((resolve) => pending.push(resolve));
    return respond(request);
  });
  // The responses are now eleven minutes old and count as stale. Four requests wait while the
  // cards still show 10.
  await pass(2);
  await settle();
  expect([takeRequests(), shown()]).toEqual([4, new Set(['10'])]);
  pending.splice(0).forEach((release) => release());
  await settle();
  expect(takeRequests()).toBe(2);
  pending.splice(0).forEach((release) => release());
  await settle();
  expect(shown()).toEqual(new Set(['26']));

  // Ticks pass without requests while the app is hidden. On return the refresh starts without any
  // further advance of the clock.
  switchApplication('hidden');
  await pass(30);
  await settle();
  expect(takeRequests()).toBe(0);
  switchApplication('visible');
  await settle();
  expect(takeRequests()).toBe(4);
  pending.splice(0).forEach((release) => release());
  await settle();
  expect(takeRequests()).toBe(2);
  pending.splice(0).forEach((release) => release());
  await settle();

  const outage = vi.fn();
  const stopListening = subscribeOutageEvents(outage);
  // No response arrives at all, so the hook stops after the first batch: four requests, not six.
  // The cards keep 26, and no outage event is raised for background requests.
  respondWith(() => Response.error());
  await pass(11);
  await settle();
  stopListening();
  expect(takeRequests()).toBe(4);
  expect([shown(), outage.mock.calls]).toEqual([new Set(['26']), []]);
});

// Both cases leave the response incomplete, once with a GraphQL error and once without any, so the
// hook has to notice each in its own way.
it.each([
  ['fails in one field', { temperature: () => Promise.reject(new Error('broken')) }],
  ['lacks weather without an error', null],
])('repeats what %s at growing intervals, and refreshes the places behind it', async (_, conditions) => {
  // Here `setTimeout` is faked as well, unlike in the first test, so that the clock also drives
  // the waits between retries.
  vi.useFakeTimers({ toNotFake: ['nextTick', 'queueMicrotask'] });
  const weather = { location: {}, conditions: { temperature: { valueText: '10' } } };
  const { client, requests, respondWith } = createTestClient(respondFrom({ zarvoWeatherData: weather }));
  /** For each place, the seconds at which it was requested. React renders between the steps. */
  async function watchRequests(seconds: number) {
    const times = savedLocations.map((): number[] => []);
    // A request is filed under the start of its 15-second step, so the recorded times are
    // multiples of 15.
    for (let time = 0; time < seconds; time += 15) {
      await pass(0.25);
      for (const { body } of requests.splice(0)) times[Number(body.variables.woeid) - 1]!.push(time);
    }
    return times;
  }
  open(client);
  // Lets the first complete responses grow old. The times of this phase are dropped.
  await watchRequests(10 * 60);

  const partial = { ...weather, conditions };
  respondWith((request) =>
    respondFrom({ zarvoWeatherData: Number(request.body.variables.woeid) <= 4 ? partial : weather })(request),
  );
  const times = await watchRequests(15 * 60);
  const [first = 0, ...later] = times[0]!;
  // The gaps are 15, 30, 60, 120, 240 and 300 seconds: they double until the last, which would
  // otherwise be 480.
  expect(later.map((time) => time - first)).toEqual([15, 45, 105, 225, 465, 765]);
  // Places 1 to 4 have one refresh and six retries. Places 5 and 6 are in the second batch and
  // still get their refresh, and another once that is stale; the retries in between skip them.
  expect(times.map(({ length }) => length)).toEqual([7, 7, 7, 7, 2, 2]);
});
