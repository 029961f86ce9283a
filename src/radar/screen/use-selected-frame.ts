import { useLayoutEffect, useRef, useState } from 'react';
import { triggerSelectionHaptics } from '@packages/platform/haptics';
import type { RadarTimeline } from '../radar-timeline';

type SelectedFrameInput = {
  /** Null before the first frames arrive, and during a gap. */
  timeline: RadarTimeline | null;
  /** A newer timeline is on its way. */
  inFlight: boolean;
  /** Each new number selects the now frame of the next timeline. */
  visit: number;
};

type Selection = {
  index: number;
  isByUser: boolean;
  /** The visit in which the selection last jumped to now. Null when it has to jump again in the same one. */
  jumpedIn: number | null;
  jumpCount: number;
};

const INITIAL_SELECTION: Selection = { index: 0, isByUser: false, jumpedIn: null, jumpCount: 0 };

const highestIndexOf = (timeline: RadarTimeline | null) => (timeline ? timeline.frames.length - 1 : 0);

/**
 * Jumps to now once in each visit, and again after a gap unless the user has selected a frame. Otherwise keeps the
 * index, as far as the timeline reaches.
 */
function followTimeline(selection: Selection, { timeline, inFlight, visit }: SelectedFrameInput): Selection {
  const { index, isByUser, jumpedIn, jumpCount } = selection;
  const isJumpDue = jumpedIn !== visit;
  const highestIndex = highestIndexOf(timeline);

  if (timeline && isJumpDue && !inFlight)
    return { index: timeline.nowIndex, isByUser: false, jumpedIn: visit, jumpCount: jumpCount + 1 };
  if (timeline && index > highestIndex) return { ...selection, index: highestIndex };
  if (!timeline && !isJumpDue && !isByUser) return { ...selection, jumpedIn: null };
  return selection;
}

/** Holds the index of the selected frame, and adjusts it to every new timeline. */
export function useSelectedFrame(input: SelectedFrameInput) {
  const [selection, setSelection] = useState(INITIAL_SELECTION);
  // Adjusted during render: from an effect, the map would first request the tiles around the wrong index.
  const adjusted = followTimeline(selection, input);
  if (adjusted !== selection) setSelection(adjusted);

  // A slider may report several values between two renders. Each is compared with the one before it.
  const latestIndex = useRef(selection.index);
  useLayoutEffect(() => {
    latestIndex.current = selection.index;
  }, [selection.index]);

  const highestIndex = highestIndexOf(input.timeline);

  function setFrameIndex(value: number) {
    if (!Number.isFinite(value)) return;
    const index = Math.min(Math.max(Math.round(value), 0), highestIndex);
    if (index === latestIndex.current) return;
    latestIndex.current = index;
    setSelection((current) => ({ ...current, index, isByUser: true }));
    triggerSelectionHaptics();
  }

  return {
    frameIndex: Math.min(selection.index, highestIndex),
    setFrameIndex,
    /** How often the selection has jumped to now. */
    jumpCount: selection.jumpCount,
  };
}
