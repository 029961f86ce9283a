export type RadarFrame = {
  /** When the frame is valid, in epoch seconds. */
  timestamp: number;
  /** The address of its tiles, with "{z}", "{x}" and "{y}". */
  tileUrlTemplate: string;
  key: string;
};

export const frameKey = (timestamp: number, tileUrlTemplate: string): string =>
  `radar-${timestamp}-${tileUrlTemplate}`;

/** The last frame in the order of the service that is no forecast; without a reference time the very last. */
export function latestObservedFrame(
  frames: RadarFrame[],
  referenceTimeSeconds: number | null,
): RadarFrame | null {
  const observed = frames.findLast(({ timestamp }) => timestamp <= (referenceTimeSeconds ?? Infinity));
  return observed ?? frames[0] ?? null;
}
