/** A finger that rests this long before it lifts does not fling. */
const REST_MS = 60;

/**
 * The velocity at the end of a drag. On the web, Gesture Handler keeps reporting the last velocity while the finger
 * rests, which would fling on release.
 */
export function releaseVelocity(velocity: number, movedAtMs: number): number {
  'worklet';
  return performance.now() - movedAtMs > REST_MS ? 0 : velocity;
}
