/** How much of a release's speed carries the sheet on: the way of this many seconds. */
const LOOK_AHEAD_S = 0.2;
const MAX_SETTLE_VELOCITY = 1500;
/** Below its lowest place the sheet follows the finger less and less. */
const OVERDRAG_RESISTANCE_FACTOR = 2.5;

/** Where a drag takes the sheet. Positions are distances from the top of the page: a greater one is lower. */
export function applyOverdragResistance(position: number, lowest: number, highest: number): number {
  'worklet';
  return position > lowest
    ? lowest + OVERDRAG_RESISTANCE_FACTOR * Math.sqrt(1 + position - lowest)
    : Math.max(highest, position);
}

/** The resting place that a released sheet moves to, and the speed it starts with. */
export function planSettling(position: number, velocityY: number, detents: readonly number[]) {
  'worklet';
  const aim = position + LOOK_AHEAD_S * velocityY;
  const target = detents.reduce((best, detent) =>
    Math.abs(detent - aim) < Math.abs(best - aim) ? detent : best,
  );
  const velocity = Math.max(-MAX_SETTLE_VELOCITY, Math.min(MAX_SETTLE_VELOCITY, velocityY / 2));
  return { target, velocity };
}
