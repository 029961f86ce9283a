import { ApolloProvider } from '@apollo/client/react';
import { renderHook } from '@testing-library/react';
import { createTestClient } from '@/graphql/testing';
import { RadarTimeProvider } from './radar-clock';
import { NOW, radarResponse, wait } from './screen/testing';
import { useRadarTiles } from './use-radar-tiles';

beforeEach(() => void vi.useFakeTimers({ now: NOW }));
afterEach(() => void vi.useRealTimers());

it('a paused and a running radar of one map share a request, and each step of the clock adds one', async () => {
  const { client, requests } = createTestClient(radarResponse());
  const map = {
    boundingBox: { topLatitude: 53, bottomLatitude: 52, leftLongitude: 13, rightLongitude: 14 },
    zoom: 7,
  };
  const { result } = renderHook(() => [useRadarTiles({ ...map, paused: true }), useRadarTiles(map)], {
    wrapper: ({ children }) => (
      <ApolloProvider client={client}>
        <RadarTimeProvider>{children}</RadarTimeProvider>
      </ApolloProvider>
    ),
  });
  for (const count of [1, 2, 3]) {
    await wait(count === 1 ? 1000 : 300_000);
    expect(requests).toHaveLength(count);
    expect(result.current.map(({ frames }) => frames.length)).toEqual([13, 13]);
  }
});
