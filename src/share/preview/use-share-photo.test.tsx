/*
 * Runs the share photo hook and its display hold together in one rendered component, against a
 * scripted GraphQL client and a mocked image download. Fake timers drive everything, so responses,
 * the display fallback and the download limit pass without real waiting. The cases mount a first
 * photo, ask for another, then read the merged state that a preview screen would see.
 */
import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import { logHandledError } from '@/core/telemetry';
import { createTestClient, respondFrom } from '@/graphql/testing';
import '@/i18n/set-up';
import { usePhotoHold } from './use-photo-hold';
import { useSharePhoto } from './use-share-photo';

/**
 * Vitest lifts `vi.mock` factories above the imports, so the mock function they close over has to
 * be created in `vi.hoisted`.
 */
const prefetch = vi.hoisted(() => vi.fn<(urls: string[]) => Promise<boolean>>());
vi.mock('expo-image', () => ({ Image: { prefetch }, default: { Image: { prefetch } } }));
vi.mock('@/core/units', () => ({ useUnitsPreference: () => ({ resolvedUnitSystem: 'METRIC' }) }));
// Spying keeps the real telemetry functions and records their calls, which the download test
// reads.
vi.mock('@/core/telemetry', { spy: true });

const FIRST = 'aaaaaaaaaaaaaaaa';
const SECOND = 'bbbbbbbbbbbbbbbb';

const photo = (id: string) =>
  respondFrom({
    zarvoWeatherData: { photo: { id, image: { tessaroImagesV2: [{ url: `/${id}`, width: 1, height: 2 }] } } },
  });

/**
 * The async variant also lets pending promises settle between timers, and `act` applies the
 * resulting state updates before the next assertion.
 */
const advance = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  // Downloads succeed unless a test overrides a call.
  prefetch.mockResolvedValue(true);
});
afterEach(() => void vi.useRealTimers());

async function mountPhoto(firstId = FIRST) {
  const { client, requests, respondWith } = createTestClient(photo(firstId));
  const { result } = renderHook(
    () => {
      // The hold is fed from the same render's photo state, so `result.current` never mixes two
      // renders.
      const state = useSharePhoto({ woeid: 7 });
      return { ...state, ...usePhotoHold(state) };
    },
    { wrapper: ({ children }) => <ApolloProvider client={client}>{children}</ApolloProvider> },
  );
  await advance(100);
  async function requestNewImage(id: string) {
    respondWith(photo(id));
    // Reading the handler once gives both presses the closure of the same render, as in a double
    // tap that lands before React renders again.
    const press = result.current.requestNewImage;
    act(() => void Promise.all([press(), press()]));
    await advance(100);
  }
  return { result, requests, requestNewImage };
}

it('offers no photo that a link cannot name', async () => {
  // Sixteen capital letters fail the lower-case hex check, so the id and the sources are both
  // dropped although the query has settled.
  const { result } = await mountPhoto(FIRST.toUpperCase());
  expect(result.current).toMatchObject({ resolved: true, photoId: null, sources: null });
});

it('sends one request for a double press, and holds the new photo until it is displayed', async () => {
  const { result, requests, requestNewImage } = await mountPhoto();
  await requestNewImage(SECOND);
  // The first query names no photo. The second names the one on screen, and there is no third
  // entry because the second press started nothing.
  expect(requests.map(({ body }) => body.variables.lastSeenPhotoId)).toEqual([undefined, FIRST]);
  // The download is over here, so what keeps the photo pending is `replaced` together with an id
  // not yet displayed.
  expect(result.current).toMatchObject({ photoId: SECOND, loading: false, isPhotoPending: true });

  act(() => result.current.onPhotoDisplay(SECOND));
  expect(result.current.isPhotoPending).toBe(false);
});

it('ends the hold when the image view never reports the photo as displayed', async () => {
  const { result, requestNewImage } = await mountPhoto();
  await requestNewImage(SECOND);
  // Matches the fallback delay in `usePhotoHold`. The timer starts when the replacement renders,
  // which has happened by now.
  await advance(1500);
  expect(result.current.isPhotoPending).toBe(false);
});

it('is exhausted when the same photo comes back', async () => {
  const { result, requestNewImage } = await mountPhoto();
  // An unchanged id returns before any download and sets no replacement, so there is nothing to
  // hold.
  await requestNewImage(FIRST);
  expect(result.current).toMatchObject({ exhausted: true, replaced: false, isPhotoPending: false });
});

// Both rows must end in the same error: `false` makes `download` throw it, and a promise that
// never settles is cut off by the time limit.
it.each([
  ['fails', () => Promise.resolve(false)],
  ['never ends', () => new Promise<boolean>(() => {})],
])('keeps the photo and allows a retry when the download %s', async (_, download) => {
  const { result, requestNewImage } = await mountPhoto();
  prefetch.mockImplementationOnce(download);
  await requestNewImage(SECOND);
  // Covers the whole download limit, on top of the 100 ms already advanced by the request.
  await advance(30_000);
  expect(result.current).toMatchObject({ photoId: FIRST, isPhotoPending: false });
  expect(logHandledError).toHaveBeenCalledWith(new Error('New share photo failed to download'), {
    feature: 'share',
    stage: 'new-image',
  });

  // The override served one call, so this download succeeds. It could not start if the failed
  // attempt still held the single flight.
  await requestNewImage(SECOND);
  expect(result.current.photoId).toBe(SECOND);
});
