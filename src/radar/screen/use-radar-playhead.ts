import { useState } from 'react';
import type { Coordinates } from '@/core/location';
import type { RadarFrame } from '../radar-frames';
import { normalizeRadarTimeline } from '../radar-timeline';
import type { RadarBoundingBox } from '../tile-math';
import { useRadarTiles } from '../use-radar-tiles';
import { coordinateKeyOf } from './radar-params';
import { useSelectedFrame } from './use-selected-frame';
import { useWarming } from './use-warming';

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

const NO_FRAMES: RadarFrame[] = [];

/** Numbers the visits to places. Each change to other coordinates begins one, also a return to earlier ones. */
function useVisit(coordinates: Coordinates | null): number {
  const coordinateKey = coordinateKeyOf(coordinates);
  const [latest, setLatest] = useState({ visit: 0, coordinateKey });
  if (coordinateKey !== latest.coordinateKey)
    setLatest({ visit: coordinateKey === null ? latest.visit : latest.visit + 1, coordinateKey });
  return latest.visit;
}

/** The radar's timeline, its selected frame, and whether the screen still has to wait for it. */
export function useRadarPlayhead({ coordinates, boundingBox, zoom }: RadarPlayheadInput): RadarPlayhead {
  const { frames, coverage, loading, inFlight } = useRadarTiles({ boundingBox, zoom });
  const timeline = coverage && normalizeRadarTimeline(frames, coverage.referenceTime);

  const visit = useVisit(coordinates);
  const { frameIndex, setFrameIndex, jumpCount } = useSelectedFrame({ timeline, inFlight, visit });
  const { isWarming, reportTilesReady } = useWarming({
    visit,
    hasCoordinates: coordinates !== null,
    isLoadingFrames: loading,
    jumpCount,
  });

  return {
    frames: timeline?.frames ?? NO_FRAMES,
    frameIndex,
    setFrameIndex,
    nowIndex: timeline?.nowIndex ?? 0,
    isWarming,
    reportTilesReady,
    referenceTimeSeconds: timeline && coverage.referenceTime,
  };
}
