import { GESTURE_SOURCE, type SheetInternals, type SheetState } from './sheet-internals';

/** How many seconds the release velocity is projected ahead to choose a detent. */
const LOOK_AHEAD_S = 0.2;
const MAX_SETTLE_VELOCITY = 1500;
/** Below the lowest detent, the sheet follows the finger along a square-root curve. */
const OVERDRAG_RESISTANCE_FACTOR = 2.5;

/** The sheet's position for a drag to `position`. Positions count from the top of the page: greater is lower. */
export function applyOverdragResistance(position: number, lowest: number, highest: number): number {
  'worklet';
  return position > lowest
    ? lowest + OVERDRAG_RESISTANCE_FACTOR * Math.sqrt(1 + position - lowest)
    : Math.max(highest, position);
}

export function snapToNearestDetent(
  internals: SheetInternals,
  detents: readonly number[],
  velocityY: number,
) {
  'worklet';
  const projected = internals.animatedPosition.get() + LOOK_AHEAD_S * velocityY;
  const target = detents.reduce((best, detent) =>
    Math.abs(detent - projected) < Math.abs(best - projected) ? detent : best,
  );
  const velocity = Math.max(-MAX_SETTLE_VELOCITY, Math.min(MAX_SETTLE_VELOCITY, velocityY / 2));
  internals.animateToPosition(target, GESTURE_SOURCE, velocity);
}

/**
 * BottomSheet learns which detent it is at only when an animation ends. After a drag all the way to one, the next
 * change of the snap points would send it back to the detent it came from. This animation ends within the call.
 */
export function recordReachedDetent({ internals, detents }: SheetState) {
  'worklet';
  const position = internals.animatedPosition.get();
  if (!detents.includes(position)) return;
  // `animateToPosition` ignores a move to the current position.
  internals.animatedPosition.set(position + 1);
  internals.animateToPosition(position, GESTURE_SOURCE, 0, { duration: 0 });
}
