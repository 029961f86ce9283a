import type { ApolloClient } from '@apollo/client';
import { ApolloProvider } from '@apollo/client/react';
import { renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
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
  const { result } = renderHook(() => [useRadarTiles({ ...berlin, paused: true }), useRadarTiles(berlin)], {
    wrapper: withClient(client),
  });
  for (const count of [1, 2, 3]) {
    await wait(count === 1 ? 1000 : 300_000);
    expect(requests).toHaveLength(count);
    expect(result.current.map(({ frames }) => frames.length)).toEqual([13, 13]);
  }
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
  const frameCountAfter = async (response: Parameters<typeof respondWith>[0], ms = 300_000) => {
    respondWith(response);
    await wait(ms);
    return result.current.frames.length;
  };
  expect(await frameCountAfter(radarResponse(), 100)).toBe(13);
  expect(await frameCountAfter(() => new Response('', { status: 503 }))).toBe(13);
  for (const radarTiles of [failure, { frames: failure }, { frames: [], coverage: failure }])
    expect(await frameCountAfter(respondFrom({ zarvoWeatherMap: { radarTiles } }))).toBe(13);
  expect(await frameCountAfter(respondFrom({ zarvoWeatherMap: {} }))).toBe(0);
  expect(await frameCountAfter(() => new Promise(() => {}))).toBe(0);

  expect(await frameCountAfter(radarResponse())).toBe(13);
  rerender({ ...berlin, boundingBox: null });
  expect(result.current).toMatchObject({ frames: [], coverage: null });
});
