/*
 * Drives the radar hook with fake timers, a test client whose responses can be swapped, and the
 * providers it needs. Time starts at NOW, and the radar clock steps 180 seconds later and then
 * every 300, so a request can be traced to the first load, a clock step or a retry by the second
 * at which it was sent. The tests cover sharing, backoff, expiry, pauses and outages, and which
 * responses clear the frames.
 */
import type { ApolloClient } from '@apollo/client';
import { ApolloProvider } from '@apollo/client/react';
import { renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { OutageContext, type OutageState } from '@/core/outage';
import { createTestClient, respondFrom } from '@/graphql/testing';
import { RadarTimeProvider } from './radar-clock';
import { NOW, radarResponse, wait } from './screen/testing';
import { useRadarTiles } from './use-radar-tiles';

const berlin = {
  boundingBox: { topLatitude: 53, bottomLatitude: 52, leftLongitude: 13, rightLongitude: 14 },
  zoom: 7,
};
const withClient =
  (client: ApolloClient) =>
  ({ children }: PropsWithChildren) => (
    <ApolloProvider client={client}>
      <RadarTimeProvider>{children}</RadarTimeProvider>
    </ApolloProvider>
  );

beforeEach(() => void vi.useFakeTimers({ now: NOW }));
afterEach(() => void vi.useRealTimers());

it('a paused and a running radar of one map share a request, and each step of the clock adds one', async () => {
  const { client, requests } = createTestClient(radarResponse());
  // Both hooks start with the same time window and so with equal variables, which lets the client
  // serve them with one request. Later the paused one keeps its old window, and only the running
  // one asks again.
  const { result } = renderHook(() => [useRadarTiles({ ...berlin, paused: true }), useRadarTiles(berlin)], {
    wrapper: withClient(client),
  });
  for (const count of [1, 2, 3]) {
    // The checks fall at 1, 301 and 601 seconds, so the steps at 180 and 480 add one request each.
    await wait(count === 1 ? 1000 : 300_000);
    expect(requests).toHaveLength(count);
    expect(result.current.map(({ frames }) => frames.length)).toEqual([13, 13]);
  }
});

describe('while there are no frames', () => {
  type Respond = ReturnType<typeof radarResponse>;

  // A resolver that throws yields a response with an error and no frames, which counts as missing.
  // A response without errors and without radar counts as an answer.
  const fail = () => {
    throw new Error('no radar');
  };
  const unavailable = () => new Response('', { status: 503 });
  const failedFrames = respondFrom({
    zarvoWeatherMap: { radarTiles: { coverage: { referenceTime: '1' }, frames: fail } },
  });
  const noRadar = respondFrom({ zarvoWeatherMap: {} });

  function mountRadar(firstResponse: Respond) {
    let respond = firstResponse;
    let outage: OutageState = 'none';
    const sentAt: number[] = [];
    const { client } = createTestClient((request) => {
      sentAt.push(Math.round((Date.now() - NOW) / 1000));
      return respond(request);
    });
    const Provider = withClient(client);
    // Reads `outage` on every render, which is why `setOutage` has to rerender after changing it.
    const wrapper = ({ children }: PropsWithChildren) => (
      <OutageContext value={outage}>
        <Provider>{children}</Provider>
      </OutageContext>
    );
    const { result, rerender } = renderHook((options) => useRadarTiles({ ...berlin, ...options }), {
      initialProps: { paused: false },
      wrapper,
    });
    return {
      result,
      rerender,
      respondWith: (next: Respond) => void (respond = next),
      setOutage: (next: OutageState) => {
        outage = next;
        rerender({ paused: false });
      },
      /** The seconds since the start at which requests were sent meanwhile. */
      watchRequests: async (seconds: number) => {
        for (let second = 0; second < seconds; second++) await wait(1000);
        // Emptying the list makes each call report just its own stretch of time.
        return sentAt.splice(0);
      },
    };
  }

  // The radar clock steps after 180 seconds, and then every 300.
  it.each([
    ['after an HTTP error', unavailable, [0, 15, 45, 105, 180, 225]],
    ['after a response whose frames have failed', failedFrames, [0, 15, 45, 105, 180, 225]],
    ['not where there is no radar', noRadar, [0, 180]],
  ])('retries at growing intervals: %s', async (_, respond, times) => {
    const { result, respondWith, watchRequests } = mountRadar(respond);
    // The retries wait 15, 30, 60 and 120 seconds: 0, 15, 45, 105, 225. The request at 180 comes
    // from the clock and does not start the backoff over, because the bounding box stays the same.
    expect(await watchRequests(300)).toEqual(times);
    respondWith(radarResponse());
    // Ends at 500 seconds. After a failure the retry at 465 brings the frames, and where there was
    // no radar the clock step at 480 does.
    await watchRequests(200);
    expect(result.current.frames).toHaveLength(13);
    // With frames present, the clock step at 780 is the only request up to 1000 seconds.
    expect(await watchRequests(500)).toEqual([780]);
  });

  it('retries a failed refresh only once the last frames have expired', async () => {
    const { respondWith, watchRequests } = mountRadar(radarResponse());
    await watchRequests(10);
    respondWith(unavailable);
    // Until the frames expire, failed refreshes are followed by nothing but the next clock step,
    // as at 3480 and 3780. At 3780 the frames are too old, so retries follow after 15 and 30
    // seconds.
    expect((await watchRequests(3840)).slice(-4)).toEqual([3480, 3780, 3795, 3825]);
  });

  it('retries nothing while it is paused or the service is out, and at once afterwards', async () => {
    const { result, respondWith, rerender, setOutage, watchRequests } = mountRadar(unavailable);
    expect(await watchRequests(5)).toEqual([0]);
    rerender({ paused: true });
    // The retries due at 15 and 45 seconds are held back, and resuming at 60 sends a request
    // immediately.
    expect(await watchRequests(55)).toEqual([]);
    rerender({ paused: false });
    expect(await watchRequests(5)).toEqual([60]);
    setOutage('no-internet');
    expect(await watchRequests(55)).toEqual([]);
    respondWith(radarResponse());
    setOutage('none');
    // Ends at 170 seconds, before the clock step at 180 could add a request.
    expect(await watchRequests(50)).toEqual([120]);
    expect(result.current.frames).toHaveLength(13);
  });
});

it('keeps the last frames through requests and failures, until a response has none', async () => {
  const failure = () => {
    throw new Error('no radar');
  };
  const { client, respondWith } = createTestClient(radarResponse());
  const { result, rerender } = renderHook(useRadarTiles, {
    initialProps: berlin as Parameters<typeof useRadarTiles>[0],
    wrapper: withClient(client),
  });
  // The default wait spans one clock step, so the new response is requested exactly once unless
  // retries are due.
  const frameCountAfter = async (response: Parameters<typeof respondWith>[0], ms = 300_000) => {
    respondWith(response);
    await wait(ms);
    return result.current.frames.length;
  };
  expect(await frameCountAfter(radarResponse(), 100)).toBe(13);
  expect(await frameCountAfter(() => new Response('', { status: 503 }))).toBe(13);
  // Each of these carries an error, even the one with an empty frame list, so none of them proves
  // that the radar is gone.
  for (const radarTiles of [failure, { frames: failure }, { frames: [], coverage: failure }])
    expect(await frameCountAfter(respondFrom({ zarvoWeatherMap: { radarTiles } }))).toBe(13);
  expect(await frameCountAfter(respondFrom({ zarvoWeatherMap: {} }))).toBe(0);
  // The empty answer has replaced the old frames, so a pending request does not bring them back.
  expect(await frameCountAfter(() => new Promise(() => {}))).toBe(0);

  expect(await frameCountAfter(radarResponse())).toBe(13);
  // Without a box the query is skipped, and the frames go in the same render.
  rerender({ ...berlin, boundingBox: null });
  expect(result.current).toMatchObject({ frames: [], coverage: null });
});
