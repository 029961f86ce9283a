import { frameKey, type RadarFrame } from './radar-frames';

export type RadarTimeline = {
  /** The oldest first, exactly `stepSeconds` apart. */
  frames: RadarFrame[];
  /** The index of the latest observed frame. */
  nowIndex: number;
  stepSeconds: number;
};

/** How far the timeline reaches to either side of now. */
export const RADAR_TIMELINE_WINDOW_SECONDS = 3600;

const BASE_STEP_SECONDS = 300;
const COARSE_STEP_SECONDS = 600;
/** The largest median gap that still gets the base step. */
const REGULAR_GAP_SECONDS = 450;

/** Uses the median gap, so that one late or missing frame does not change the step. */
function stepOf(frames: RadarFrame[]): number {
  const gaps = frames
    .slice(1)
    .map(({ timestamp }, index) => timestamp - frames[index]!.timestamp)
    .sort((a, b) => a - b);
  const median = gaps[Math.floor((gaps.length - 1) / 2)] ?? 0;
  return median <= REGULAR_GAP_SECONDS ? BASE_STEP_SECONDS : COARSE_STEP_SECONDS;
}

/** On a tie, the earlier frame wins. */
function nearestFrame(frames: RadarFrame[], time: number): RadarFrame {
  const distance = (frame: RadarFrame) => Math.abs(frame.timestamp - time);
  return frames.reduce((nearest, frame) => (distance(frame) < distance(nearest) ? frame : nearest));
}

/** Resamples unsorted, unevenly spaced frames onto evenly spaced slots around the latest observation. */
export function normalizeRadarTimeline(
  unsortedFrames: RadarFrame[],
  referenceTimeSeconds: number,
): RadarTimeline | null {
  if (unsortedFrames.length === 0) return null;
  const frames = [...unsortedFrames].sort((a, b) => a.timestamp - b.timestamp);
  const observed = frames.filter(({ timestamp }) => timestamp <= referenceTimeSeconds);
  const forecast = frames.slice(observed.length);
  const latest = observed.at(-1);

  const stepSeconds = Math.max(stepOf(observed), stepOf(forecast));
  const slotsPerSide = Math.round(RADAR_TIMELINE_WINDOW_SECONDS / stepSeconds);
  const nowTime = Math.round((latest?.timestamp ?? referenceTimeSeconds) / stepSeconds) * stepSeconds;

  function findFrame(slot: number, time: number): RadarFrame | undefined {
    const nearest = nearestFrame(frames, time);
    if (slot === 0) return latest ?? nearest;
    if (Math.abs(nearest.timestamp - time) <= stepSeconds / 2) return nearest;
    // Slot 1 takes the first forecast frame even when that is more than half a step early.
    const [next] = forecast;
    return slot === 1 && latest && next && next.timestamp <= time + stepSeconds / 2 ? next : undefined;
  }

  const slots = Array.from({ length: 2 * slotsPerSide + 1 }, (_, index) => {
    const time = nowTime + (index - slotsPerSide) * stepSeconds;
    return { time, frame: findFrame(index - slotsPerSide, time) };
  });
  const first = slots.findIndex(({ frame }) => frame);
  const last = slots.findLastIndex(({ frame }) => frame);
  return {
    frames: slots.slice(first, last + 1).map(({ time, frame = nearestFrame(frames, time) }) => ({
      timestamp: time,
      tileUrlTemplate: frame.tileUrlTemplate,
      key: frameKey(time, frame.tileUrlTemplate),
    })),
    nowIndex: slotsPerSide - first,
    stepSeconds,
  };
}
