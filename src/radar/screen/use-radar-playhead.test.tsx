/*
 * Runs `useRadarPlayhead` with a test GraphQL client and fake timers, through jumps to now,
 * selection, warming, failed requests and gaps. `mount` returns the hook's result with helpers
 * that change the place or the viewport, pick frames or report an idle map. Time moves through
 * `wait`, so responses and timeouts come when a test advances the clock.
 */
import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import type { Coordinates } from '@/core/location';
import { createTestClient } from '@/graphql/testing';
import { nativeCalls } from '@packages/platform/testing';
import { RadarTimeProvider } from '../radar-clock';
import { viewportToBoundingBox } from '../tile-math';
import { NOW, radarResponse, REFERENCE_TIME, wait } from './testing';
import { useRadarPlayhead } from './use-radar-playhead';

const berlin = { latitude: 52.52, longitude: 13.4 };
const paris = { latitude: 48.85, longitude: 2.35 };
const hapticCount = () => nativeCalls('triggerSelectionHaptics').length;

function mount(coordinates: Coordinates | null = berlin, respond = radarResponse()) {
  const service = createTestClient(respond);
  const { result, rerender } = renderHook(
    ({ center, width }) => {
      const boundingBox = center && viewportToBoundingBox({ center, zoom: 7, width, height: 800 });
      return useRadarPlayhead({ coordinates: center, boundingBox, zoom: 7 });
    },
    {
      initialProps: { center: coordinates, width: 400 },
      wrapper: ({ children }) => (
        <ApolloProvider client={service.client}>
          <RadarTimeProvider>{children}</RadarTimeProvider>
        </ApolloProvider>
      ),
    },
  );
  return {
    ...service,
    result,
    show: (center: Coordinates, width = 400) => rerender({ center, width }),
    // One `act` for all values keeps React from rendering between them, as when a slider reports
    // several at once.
    select: (...values: number[]) => act(() => values.forEach(result.current.setFrameIndex)),
    reportIdle: () => act(() => result.current.reportTilesReady()),
  };
}

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  globalThis.phone!.log.length = 0;
});
afterEach(() => void vi.useRealTimers());

it('jumps to now, and warms until the map is idle with the frames on it', async () => {
  const { result, reportIdle } = mount();
  // React skips the render for a repeated state, but may apply it later, over one that a render has set.
  for (let report = 0; report < 3; report++) reportIdle();
  expect(result.current).toMatchObject({ frames: [], isWarming: true, referenceTimeSeconds: null });
  await wait(100);
  expect(result.current).toMatchObject({ frameIndex: 6, nowIndex: 6, isWarming: true });
  // The earlier reports stood for `0/0`, visit 0 before its jump. The jump made it `0/1`, and this
  // report is the first to match.
  reportIdle();
  expect(result.current).toMatchObject({ isWarming: false, referenceTimeSeconds: REFERENCE_TIME });
  expect(hapticCount()).toBe(0);
});

it.each([
  [[2.5, 3], 3, 1],
  [[-4], 0, 1],
  [[99], 12, 1],
  [[6.4, NaN, Infinity], 6, 0],
  [[7, 6], 6, 2],
])('the values %j within one render select frame %d with %d haptics', async (values, index, haptics) => {
  // Thirteen frames with now at 6. 2.5 rounds to 3, and the 3 after it is no change, hence one
  // haptic; 7 and then 6 give two, because the second value is compared with 7, not with the
  // rendered 6.
  const { result, select } = mount();
  await wait(100);
  select(...values);
  expect([result.current.frameIndex, hapticCount()]).toEqual([index, haptics]);
});

it('keeps the index through later responses, and only lowers it to fit', async () => {
  const { result, select, show, respondWith, requests } = mount();
  await wait(100);
  select(10);
  await wait(300_000);
  await wait(100);
  expect([requests.length, result.current.frameIndex]).toEqual([2, 10]);

  respondWith(radarResponse(2, 4));
  // An equal copy of the coordinates begins no visit, while the new width changes the box and
  // causes a request. Seven frames lower index 10 to 6 instead of jumping to now at 2, and the 13
  // that follow do not bring the 10 back.
  show({ ...berlin }, 800);
  await wait(100);
  expect(result.current).toMatchObject({ frameIndex: 6, nowIndex: 2, isWarming: false });

  respondWith(radarResponse());
  show(berlin, 900);
  await wait(100);
  expect([result.current.frames.length, result.current.frameIndex, hapticCount()]).toEqual([13, 6, 1]);
});

it('warms again for new coordinates, with a new timer, and jumps only on their response', async () => {
  const { result, select, show, respondWith, reportIdle } = mount();
  // Uses up five seconds of the first timer. If that one lived on, it would fire 3 seconds after
  // the move to Paris; the new one ends warming after 7999 + 1 ms.
  await wait(5000);
  reportIdle();
  select(1);

  respondWith(radarResponse(4, 6));
  show(paris);
  expect(result.current).toMatchObject({ frameIndex: 1, nowIndex: 6, isWarming: true });
  await wait(7999);
  expect(result.current).toMatchObject({ frameIndex: 4, isWarming: true });
  await wait(1);
  expect(result.current.isWarming).toBe(false);
});

it.each([
  ['on now', [], 6, 6],
  ['where the user has put it', [2], 2, 2],
])('through failed requests and a gap, the playhead stays %s', async (_, selected, kept, returned) => {
  const { result, select, respondWith } = mount();
  await wait(100);
  select(...selected);

  respondWith(() => new Response('', { status: 500 }));
  await wait(30 * 60_000);
  expect(result.current).toMatchObject({ frameIndex: kept, nowIndex: 6 });
  expect(result.current.frames[6]?.timestamp).toBe(REFERENCE_TIME + 30 * 60);
  // After 70 minutes the last frame, 60 minutes past the reference time, is over. The returned
  // index falls to 0, but a user's selection of 2 stays stored and reappears with the next
  // timeline, whereas an untouched playhead jumps to now again.
  await wait(40 * 60_000);
  expect(result.current).toMatchObject({ frames: [], frameIndex: 0 });

  respondWith(radarResponse());
  await wait(5 * 60_000);
  expect(result.current).toMatchObject({ frameIndex: returned, nowIndex: 6 });
});

it('ends warming at the next idle report after a failed request', async () => {
  const { result, reportIdle } = mount(berlin, () => new Response('', { status: 400 }));
  await wait(100);
  // No timeline came, so no jump did either, and this report matches `0/0` at once.
  reportIdle();
  expect(result.current).toMatchObject({ frames: [], frameIndex: 0, nowIndex: 0, isWarming: false });
});

it('sends nothing and keeps warming without coordinates', async () => {
  const { result, requests } = mount(null);
  // Far beyond the 8 seconds of the timeout, whose timer does not start without coordinates.
  await wait(20_000);
  expect([requests, result.current.isWarming]).toEqual([[], true]);
});
