/*
 * Steps the card dip through fake time and reads its shared values directly, without rendering a
 * card. `want` rerenders the hook with a new intent, and `after` advances the clock and returns
 * the face and depth of both cards. Because the values are the same objects for the life of the
 * hook, they are read from the first result and stay current.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { ReducedMotionConfig, ReduceMotion } from 'react-native-reanimated';
import { CARD_FACE_COLOUR as COLOUR, CARD_FACE_PHOTO as PHOTO, useCardDip } from './card-dip';

/**
 * Hoisted because the mock factory below runs before ordinary declarations. The hook reads the
 * flag during render, so a test sets it before mounting.
 */
const system = vi.hoisted(() => ({ isReduceMotion: false }));
vi.mock('@packages/platform/accessibility', () => ({ useReduceMotion: () => system.isReduceMotion }));

beforeAll(() => void vi.useFakeTimers());
afterAll(() => void vi.useRealTimers());
beforeEach(() => void (system.isReduceMotion = false));

const SETTLE_MS = 2000;

/** The test environment prefers reduced motion, under which Reanimated would end every animation at once. */
const WithMotion = ({ children }: PropsWithChildren) => (
  <>
    <ReducedMotionConfig mode={ReduceMotion.Never} />
    {children}
  </>
);

/** Starts on the colour face. A state reads [face, depth] of the centred card, then of the side card. */
async function mountDip() {
  const { result, rerender } = renderHook(
    ({ face, animate, holding }) => useCardDip(face, animate, holding),
    {
      wrapper: WithMotion,
      initialProps: { face: COLOUR, animate: false, holding: false },
    },
  );
  const { shown, dip, sideShown, sideDip } = result.current;
  async function after(ms: number) {
    await act(() => vi.advanceTimersByTimeAsync(ms));
    return [shown.get(), dip.get(), sideShown.get(), sideDip.get()];
  }
  // Lets the reaction handle the initial intent before a test changes it.
  await after(100);
  const want = (face: number, { animate = true, holding = false } = {}) =>
    rerender({ face, animate, holding });
  return { want, after };
}

it('swaps the face at the bottom of the dip, the side card later', async () => {
  const { want, after } = await mountDip();
  want(PHOTO);
  const depthAtFirstSight = new Map<string, number>();
  // Twenty frames of 16 ms cover 320 ms, enough for the fall of 130 ms and the side card's delay
  // of 40 ms.
  for (let frame = 0; frame < 20; frame++) {
    const [shown, dip, sideShown] = await after(16);
    const faces = `${shown}${sideShown}`;
    // Keeps the depth at which a pair of faces was first seen, and the map's insertion order gives
    // the sequence of swaps.
    if (!depthAtFirstSight.has(faces)) depthAtFirstSight.set(faces, dip!);
  }
  expect([...depthAtFirstSight.keys()]).toEqual([
    `${COLOUR}${COLOUR}`,
    `${PHOTO}${COLOUR}`,
    `${PHOTO}${PHOTO}`,
  ]);
  expect(depthAtFirstSight.get(`${PHOTO}${COLOUR}`)).toBeGreaterThan(0.9);
  expect(await after(SETTLE_MS)).toEqual([PHOTO, 0, PHOTO, 0]);
});

it.each([PHOTO, COLOUR])('waits at the bottom while holding, then rises with face %i', async (face) => {
  const { want, after } = await mountDip();
  want(PHOTO, { holding: true });
  // Both cards stay fully down with the old face, since the swap waits for the hold to end.
  expect(await after(SETTLE_MS)).toEqual([COLOUR, 1, COLOUR, 1]);
  want(face);
  expect(await after(SETTLE_MS)).toEqual([face, 0, face, 0]);
});

it('abandons a dip when the old face is chosen again', async () => {
  const { want, after } = await mountDip();
  want(PHOTO);
  // The centred card needs 130 ms to reach the bottom, so at 80 ms it is still falling and has not
  // swapped.
  await after(80);
  want(COLOUR);
  expect(await after(SETTLE_MS)).toEqual([COLOUR, 0, COLOUR, 0]);
});

it.each([
  { isReduceMotion: false, animate: false, holding: false },
  { isReduceMotion: true, animate: true, holding: true },
])('swaps at once with %o', async ({ isReduceMotion, ...intent }) => {
  system.isReduceMotion = isReduceMotion;
  const { want, after } = await mountDip();
  want(PHOTO, intent);
  // After 50 ms a real dip would still be under way, so depth 0 with the new face means there was
  // none.
  expect(await after(50)).toEqual([PHOTO, 0, PHOTO, 0]);
});
