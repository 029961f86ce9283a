import { GESTURE_SOURCE, type SheetInternals } from './sheet-internals';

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
