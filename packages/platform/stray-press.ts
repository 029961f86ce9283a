type Press = { x: number; y: number; timeMs: number; control: unknown };

const MAX_INTERVAL_MS = 400;
/** Less than the distance between two page dots, which can be pressed one after the other. */
const MAX_DISTANCE = 16;

/**
 * Returns a function that is told of each press, and tells whether it is stray: the second press of a double press, on
 * a control that the first one has only just brought under the finger.
 */
export function createStrayPressCheck(): (press: Press) => boolean {
  let last: Press | undefined;
  return (press) => {
    const isRepeated =
      last !== undefined &&
      press.timeMs - last.timeMs < MAX_INTERVAL_MS &&
      Math.hypot(press.x - last.x, press.y - last.y) < MAX_DISTANCE;
    const control = isRepeated ? last?.control : press.control;
    last = { ...press, control };
    return press.control !== control;
  };
}
