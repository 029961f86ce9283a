import { frameKey, type RadarFrame } from './radar-frames';

type RadarTimeline = {
  /** The oldest first, exactly `stepSeconds` apart. */
  frames: RadarFrame[];
  /** The place of the latest observed frame. */
  nowIndex: number;
  stepSeconds: number;
};

/** How far the timeline reaches to either side of now. */
export const RADAR_TIMELINE_WINDOW_SECONDS = 3600;

const BASE_STEP_SECONDS = 300;
const COARSE_STEP_SECONDS = 600;
/** Frames up to this far apart count as coming every five minutes. */
const REGULAR_GAP_SECONDS = 450;

/** The spacing that suits most of the frames. One that is late or lost changes nothing. */
function stepOf(frames: RadarFrame[]): number {
  const gaps = frames
    .slice(1)
    .map(({ timestamp }, index) => timestamp - frames[index]!.timestamp)
    .sort((a, b) => a - b);
  const median = gaps[Math.floor((gaps.length - 1) / 2)] ?? 0;
  return median <= REGULAR_GAP_SECONDS ? BASE_STEP_SECONDS : COARSE_STEP_SECONDS;
}

/** Of two equally near frames the earlier one. */
function nearestFrame(frames: RadarFrame[], time: number): RadarFrame {
  const distance = (frame: RadarFrame) => Math.abs(frame.timestamp - time);
  return frames.reduce((nearest, frame) => (distance(frame) < distance(nearest) ? frame : nearest));
}

/** Puts the frames of the service, which come as they please, on an evenly spaced timeline around now. */
export function normalizeRadarTimeline(
  givenFrames: RadarFrame[],
  referenceTimeSeconds: number,
): RadarTimeline | null {
  if (givenFrames.length === 0) return null;
  const frames = [...givenFrames].sort((a, b) => a.timestamp - b.timestamp);
  const observed = frames.filter(({ timestamp }) => timestamp <= referenceTimeSeconds);
  const forecast = frames.slice(observed.length);
  const latest = observed.at(-1);

  const stepSeconds = Math.max(stepOf(observed), stepOf(forecast));
  const reach = Math.round(RADAR_TIMELINE_WINDOW_SECONDS / stepSeconds);
  const nowTime = Math.round((latest?.timestamp ?? referenceTimeSeconds) / stepSeconds) * stepSeconds;

  function findFrame(slot: number, time: number): RadarFrame | undefined {
    const nearest = nearestFrame(frames, time);
    if (slot === 0) return latest ?? nearest;
    if (Math.abs(nearest.timestamp - time) <= stepSeconds / 2) return nearest;
    // The first forecast may come early, but it must not be missing beside the latest observation.
    const [next] = forecast;
    return slot === 1 && latest && next && next.timestamp <= time + stepSeconds / 2 ? next : undefined;
  }

  const slots = Array.from({ length: 2 * reach + 1 }, (_, index) => {
    const time = nowTime + (index - reach) * stepSeconds;
    return { time, frame: findFrame(index - reach, time) };
  });
  const first = slots.findIndex(({ frame }) => frame);
  const last = slots.findLastIndex(({ frame }) => frame);
  return {
    frames: slots.slice(first, last + 1).map(({ time, frame = nearestFrame(frames, time) }) => ({
      timestamp: time,
      tileUrlTemplate: frame.tileUrlTemplate,
      key: frameKey(time, frame.tileUrlTemplate),
    })),
    nowIndex: reach - first,
    stepSeconds,
  };
}
