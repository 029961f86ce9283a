/*
 * Checks the path from raw frames to scrubber labels: resampling onto even slots, choosing the
 * latest observed frame, and formatting a frame's time. Frames are built from offsets in seconds
 * to the reference time `R`, and results are turned back into offsets, so the tables stay
 * readable.
 */
import { i18n } from '@/i18n';
import '@/i18n/set-up';
import { formatFrameTimeParts, scrubberLabelParts } from './frame-labels';
import { frameKey, latestObservedFrame, type RadarFrame } from './radar-frames';
import { normalizeRadarTimeline } from './radar-timeline';

/** The reference time, a multiple of 600. All offsets are relative to it. */
const R = 1_776_175_200;
/**
 * The template holds the frame's own offset, which lets a test see which source frame ended up in
 * a slot.
 */
function frameAt(offset: number): RadarFrame {
  const template = `${offset}`;
  return { timestamp: R + offset, tileUrlTemplate: template, key: frameKey(R + offset, template) };
}
/**
 * Includes both ends, provided that `step` divides the distance: `range(-1200, 0, 300)` gives five
 * offsets.
 */
const range = (from: number, to: number, step: number) =>
  Array.from({ length: (to - from) / step + 1 }, (_, index) => from + index * step);

/** Each slot as a pair: its own offset, and the offset of the frame that fills it. */
function timelineOf(offsets: number[], reference = 0) {
  // `reference` moves the reference time but not the offsets, which stay relative to `R`. The
  // assertion excludes an empty list, for which the result is null.
  const timeline = normalizeRadarTimeline(offsets.map(frameAt), R + reference)!;
  return {
    slots: timeline.frames.map((frame) => [frame.timestamp - R, Number(frame.tileUrlTemplate)]),
    nowIndex: timeline.nowIndex,
    stepSeconds: timeline.stepSeconds,
  };
}

/**
 * For slots that are filled by a frame at exactly their own time.
 */
const exactSlots = (offsets: number[]) => offsets.map((offset) => [offset, offset]);

describe('the timeline', () => {
  // In the rounding case the latest observation at 150 is half a step past 0, so now becomes 300.
  // The slot at 0 is 150 from both frames and takes the earlier. In the early forecast case the
  // slot at 300 is 160 from the frame at 460, over the limit of 150, so the slot beside now takes
  // the frame at 100. With nothing observed that exception does not apply: the slot at 300 stays a
  // gap at first and is then filled with its nearest frame, 460.
  it.each([
    [
      'takes the wider spacing of the two sides',
      { offsets: [...range(-3600, 0, 300), ...range(600, 3600, 600)] },
      { slots: exactSlots(range(-3600, 3600, 600)), nowIndex: 6, stepSeconds: 600 },
    ],
    [
      'trims empty slots at its ends',
      { offsets: range(-1200, 0, 300), reference: 200 },
      { slots: exactSlots(range(-1200, 0, 300)), nowIndex: 4, stepSeconds: 300 },
    ],
    [
      'fills gaps with the nearest frame, the earlier one on a tie',
      { offsets: [0, -1200, -900] },
      {
        slots: [
          [-1200, -1200],
          [-900, -900],
          [-600, -900],
          [-300, 0],
          [0, 0],
        ],
        nowIndex: 4,
        stepSeconds: 300,
      },
    ],
    [
      'rounds the time of the latest observation up, and takes frames half a step away',
      { offsets: [-150, 150], reference: 150 },
      {
        slots: [
          [-300, -150],
          [0, -150],
          [300, 150],
        ],
        nowIndex: 2,
        stepSeconds: 300,
      },
    ],
    [
      'puts an early first forecast beside the latest observation',
      { offsets: [-300, 0, 100, 460, 760], reference: 50 },
      {
        slots: [
          [-300, -300],
          [0, 0],
          [300, 100],
          [600, 460],
          [900, 760],
        ],
        nowIndex: 1,
        stepSeconds: 300,
      },
    ],
    [
      'starts with the first forecast when nothing was observed',
      { offsets: [100, 460, 760], reference: 50 },
      {
        slots: [
          [0, 100],
          [300, 460],
          [600, 460],
          [900, 760],
        ],
        nowIndex: 0,
        stepSeconds: 300,
      },
    ],
    [
      'drops frames outside the window',
      { offsets: [-7200, 0] },
      { slots: [[0, 0]], nowIndex: 0, stepSeconds: 600 },
    ],
  ])('%s', (_, { offsets, reference }: { offsets: number[]; reference?: number }, expected) => {
    expect(timelineOf(offsets, reference)).toEqual(expected);
  });

  it('uses the coarse step only for a median gap above 450 seconds, and is null without frames', () => {
    // Both gaps of each list are equal, so the median is the gap itself: 450 still gets the base
    // step, 451 does not.
    expect([450, 451].map((gap) => timelineOf([-2 * gap, -gap, 0]).stepSeconds)).toEqual([300, 600]);
    expect(normalizeRadarTimeline([], R)).toBeNull();
  });
});

it('the latest observed frame is the last one before the reference time, in response order', () => {
  // Deliberately unsorted: at `R` the frame at -600 wins over the one at 0 because it comes later
  // in the list.
  const frames = [-300, 0, -600, 600].map(frameAt);
  expect(latestObservedFrame(frames, R)).toBe(frames[2]);
  expect(latestObservedFrame(frames, null)).toBe(frames[3]);
  expect(latestObservedFrame(frames, R - 9000)).toBe(frames[0]);
  expect(latestObservedFrame([], R)).toBeNull();
});

describe('the label of a frame', () => {
  const options = { locale: 'en-GB', uses24HourClock: true, t: i18n.t as never, referenceTimeSeconds: R };
  // Matches the form only, because the hour depends on the time zone of the machine.
  const clock = /^\d\d?:\d\d$/;

  // Minutes are rounded: 90 seconds become 2 minutes, 30 become 1, and 20 become 0, which leaves
  // out the second label. "Now" needs less than 60 seconds and permission to use it.
  it.each([
    [-59, true, { primary: 'Now' }],
    [-90, true, { primary: expect.stringMatching(clock), secondary: '2 min ago' }],
    [600, true, { primary: expect.stringMatching(clock), secondary: 'in 10 min' }],
    [20, false, { primary: expect.stringMatching(clock) }],
    [-30, false, { primary: expect.stringMatching(clock), secondary: '1 min ago' }],
  ])('%i seconds from now', (offset, allowNowLabel, label) => {
    expect(formatFrameTimeParts({ ...options, timestamp: R + offset, allowNowLabel })).toEqual(label);
  });

  it('is "Now" for the now frame only, and empty without a frame', () => {
    const labelOf = (offset: number, isNowFrame: boolean) =>
      scrubberLabelParts({ ...options, activeFrame: frameAt(offset), isNowFrame }).primary;
    // The flag decides, not the distance: a now frame five minutes old reads "Now", while a frame
    // exactly at the reference time shows its clock time.
    expect(labelOf(-300, true)).toBe('Now');
    expect(labelOf(0, false)).toMatch(clock);
    expect(scrubberLabelParts({ ...options, activeFrame: null, isNowFrame: true })).toEqual({ primary: '' });
  });
});
