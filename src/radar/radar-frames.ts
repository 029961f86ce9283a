export type RadarFrame = {
  /** When the frame is valid, in epoch seconds. */
  timestamp: number;
  /** A URL with the placeholders "{z}", "{x}" and "{y}". */
  tileUrlTemplate: string;
  key: string;
};

export const frameKey = (timestamp: number, tileUrlTemplate: string): string =>
  `radar-${timestamp}-${tileUrlTemplate}`;

/** The last observed frame in response order, else the first frame. Without a reference time, the last frame. */
export function latestObservedFrame(
  frames: RadarFrame[],
  referenceTimeSeconds: number | null,
): RadarFrame | null {
  const observed = frames.findLast(({ timestamp }) => timestamp <= (referenceTimeSeconds ?? Infinity));
  return observed ?? frames[0] ?? null;
}
