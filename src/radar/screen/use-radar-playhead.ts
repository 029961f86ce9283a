import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { Coordinates } from '@/core/location';
import { triggerSelectionHaptics } from '@platform/haptics';
import type { RadarFrame } from '../radar-frames';
import { normalizeRadarTimeline } from '../radar-timeline';
import type { RadarBoundingBox } from '../tile-math';
import { useRadarTiles } from '../use-radar-tiles';
import { coordinateKeyOf } from './radar-params';

type RadarPlayheadInput = {
  coordinates: Coordinates | null;
  boundingBox: RadarBoundingBox | null;
  zoom: number;
};

export type RadarPlayhead = {
  /** Oldest first. */
  frames: RadarFrame[];
  frameIndex: number;
  /** Rounds and clamps the value. Ignores one that is not finite. */
  setFrameIndex: (value: number) => void;
  nowIndex: number;
  /** The frames or the map's tiles are still loading. */
  isWarming: boolean;
  /** Call it whenever the map becomes idle. */
  reportTilesReady: () => void;
  referenceTimeSeconds: number | null;
};

/** A map whose style fails to load never becomes idle. */
const WARMING_TIMEOUT_MS = 8000;
const NO_FRAMES: RadarFrame[] = [];

/**
 * The radar's timeline and the selected frame. New coordinates restart warming and select the now frame. Frames that
 * return after a gap select it too, unless the user has selected another.
 */
export function useRadarPlayhead({ coordinates, boundingBox, zoom }: RadarPlayheadInput): RadarPlayhead {
  const { frames: tileFrames, coverage, loading, inFlight } = useRadarTiles({ boundingBox, zoom });
  const referenceTime = coverage?.referenceTime ?? null;
  const timeline = referenceTime === null ? null : normalizeRadarTimeline(tileFrames, referenceTime);
  const frames = timeline?.frames ?? NO_FRAMES;
  const highestIndex = Math.max(0, frames.length - 1);

  const coordinateKey = coordinateKeyOf(coordinates);
  const [armedKey, setArmedKey] = useState(coordinateKey);
  const [selectedIndex, setSelectedIndex] = useState(0);
  const [isJumpPending, setIsJumpPending] = useState(true);
  const [hasUserSelected, setHasUserSelected] = useState(false);
  const [isAwaitingTiles, setIsAwaitingTiles] = useState(true);
  const [hasTimedOut, setHasTimedOut] = useState(false);

  // Adjusted during render: from an effect, the map would first request the tiles around the wrong index.
  if (coordinateKey !== armedKey) {
    setArmedKey(coordinateKey);
    if (coordinateKey !== null) {
      setIsJumpPending(true);
      setIsAwaitingTiles(true);
      setHasTimedOut(false);
    }
  } else if (!timeline) {
    if (!isJumpPending && !hasUserSelected) setIsJumpPending(true);
  } else if (isJumpPending && !inFlight) {
    setIsJumpPending(false);
    setHasUserSelected(false);
    // The map may have been idle before it had these layers.
    setIsAwaitingTiles(true);
    setSelectedIndex(timeline.nowIndex);
  } else if (selectedIndex > highestIndex) {
    setSelectedIndex(highestIndex);
  }

  useEffect(() => {
    if (coordinateKey === null) return;
    const timer = setTimeout(() => setHasTimedOut(true), WARMING_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [coordinateKey]);

  // A slider may report several values between two renders. Each is compared with the one before it.
  const latestIndex = useRef(selectedIndex);
  useLayoutEffect(() => {
    latestIndex.current = selectedIndex;
  }, [selectedIndex]);

  function setFrameIndex(value: number) {
    if (!Number.isFinite(value)) return;
    const target = Math.min(Math.max(Math.round(value), 0), highestIndex);
    if (target === latestIndex.current) return;
    latestIndex.current = target;
    setSelectedIndex(target);
    setHasUserSelected(true);
    triggerSelectionHaptics();
  }

  return {
    frames,
    frameIndex: Math.min(selectedIndex, highestIndex),
    setFrameIndex,
    nowIndex: timeline?.nowIndex ?? 0,
    isWarming: !hasTimedOut && (isAwaitingTiles || loading),
    reportTilesReady: () => setIsAwaitingTiles(false),
    referenceTimeSeconds: timeline ? referenceTime : null,
  };
}
