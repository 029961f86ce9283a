/** A finger that has rested this long before it lifts leaves things where they are. */
const REST_MS = 60;

/**
 * The speed that a drag ends with. A browser goes on reporting the last speed while the finger rests, and what it
 * moved would fly off at the release.
 */
export function releaseVelocity(velocity: number, movedAtMs: number): number {
  'worklet';
  return performance.now() - movedAtMs > REST_MS ? 0 : velocity;
}
