import { useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { RadarTilesDocument } from '@/graphql/documents';
import type { RadarTilesData } from '@/graphql/documents/radar';
import { useRadarNowTimestamp } from './radar-clock';
import { frameKey, type RadarFrame } from './radar-frames';
import { RADAR_TIMELINE_WINDOW_SECONDS } from './radar-timeline';
import type { RadarBoundingBox } from './tile-math';

// Wider than the timeline: frames can arrive late, and the clock advances while they are on screen.
const RADAR_LOOKBACK_SECONDS = RADAR_TIMELINE_WINDOW_SECONDS + 1200;
const RADAR_LOOKAHEAD_SECONDS = RADAR_TIMELINE_WINDOW_SECONDS + 600;

const EMPTY_BOX: RadarBoundingBox = {
  topLatitude: 0,
  bottomLatitude: 0,
  leftLongitude: 0,
  rightLongitude: 0,
};

type RadarTilesOptions = {
  /** The query is skipped without it. */
  boundingBox?: RadarBoundingBox | null;
  zoom: number;
  /** Freezes the time window, so that an off-screen radar does not refetch. */
  paused?: boolean;
};

type RadarTiles = {
  /** In response order. */
  frames: RadarFrame[];
  /** `referenceTime` separates observed from forecast frames, in epoch seconds. */
  coverage: { referenceTime: number } | null;
  /** A request is in flight and there is no data, current or previous. */
  loading: boolean;
  /** A request is in flight, even if previous frames are still returned. */
  inFlight: boolean;
  error: boolean;
};

/** A BigInteger arrives as a number or a string. Frames without a timestamp or a URL are dropped. */
const readFrames = (radarTiles: RadarTilesData | undefined): RadarFrame[] =>
  (radarTiles?.frames ?? []).flatMap((frame) => {
    const timestamp = Number(frame?.timestamp);
    const tileUrlTemplate = frame?.urlTemplate;
    if (!timestamp || !tileUrlTemplate) return [];
    return [{ timestamp, tileUrlTemplate, key: frameKey(timestamp, tileUrlTemplate) }];
  });

/** The radar clock, frozen while paused. */
function usePausableTime(isPaused: boolean): number {
  const now = useRadarNowTimestamp();
  const [frozenTime, setFrozenTime] = useState(now);
  if (!isPaused && frozenTime !== now) setFrozenTime(now);
  return isPaused ? frozenTime : now;
}

/** Queries the radar frames of a bounding box around the current time. */
export function useRadarTiles({ boundingBox, zoom, paused = false }: RadarTilesOptions): RadarTiles {
  const time = usePausableTime(paused);
  const { data, previousData, loading, error } = useQuery(RadarTilesDocument, {
    variables: {
      ...(boundingBox ?? EMPTY_BOX),
      zoom,
      timestampFrom: time - RADAR_LOOKBACK_SECONDS,
      timestampTo: time + RADAR_LOOKAHEAD_SECONDS,
    },
    skip: !boundingBox,
    errorPolicy: 'all',
  });
  const payload = loading ? (data ?? previousData) : data;
  const radarTiles = payload?.zarvoWeatherMap?.radarTiles;
  const referenceTime = radarTiles?.coverage?.referenceTime;
  return {
    frames: readFrames(radarTiles),
    coverage: referenceTime ? { referenceTime: Number(referenceTime) } : null,
    loading: loading && !radarTiles,
    inFlight: loading,
    error: Boolean(error),
  };
}
