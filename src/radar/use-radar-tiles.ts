import { useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { RadarTilesDocument } from '@/graphql/documents';
import type { RadarTilesQuery } from '@/graphql/generated/graphql';
import { useRadarNowTimestamp } from './radar-clock';
import { frameKey, type RadarFrame } from './radar-frames';
import { RADAR_TIMELINE_WINDOW_SECONDS } from './radar-timeline';
import type { RadarBoundingBox } from './tile-math';

// A little more than the timeline shows: frames may be late, and the clock moves on while they are on screen.
const RADAR_LOOKBACK_SECONDS = RADAR_TIMELINE_WINDOW_SECONDS + 1200;
const RADAR_LOOKAHEAD_SECONDS = RADAR_TIMELINE_WINDOW_SECONDS + 600;

const NOWHERE: RadarBoundingBox = { topLatitude: 0, bottomLatitude: 0, leftLongitude: 0, rightLongitude: 0 };

type RadarTilesOptions = {
  /** Nothing is asked for without it. */
  boundingBox?: RadarBoundingBox | null;
  zoom: number;
  /** Stops the clock, so that nobody fetches new frames that nobody sees. */
  paused?: boolean;
};

type RadarTiles = {
  /** In the order of the service. */
  frames: RadarFrame[];
  /** The reference time parts what was observed from what is forecast, in epoch seconds. */
  coverage: { referenceTime: number } | null;
  /** There is nothing to show yet. */
  loading: boolean;
  /** A request is under way, whether or not there are older frames to show meanwhile. */
  inFlight: boolean;
  error: boolean;
};

type Answer = NonNullable<RadarTilesQuery['zarvoWeatherMap']>['radarTiles'];

/** Times come as numbers or as texts of digits. A frame without a time or an address cannot be shown. */
const readFrames = (answer: Answer | undefined): RadarFrame[] =>
  (answer?.frames ?? []).flatMap((frame) => {
    const timestamp = Number(frame?.timestamp);
    const tileUrlTemplate = frame?.urlTemplate;
    if (!timestamp || !tileUrlTemplate) return [];
    return [{ timestamp, tileUrlTemplate, key: frameKey(timestamp, tileUrlTemplate) }];
  });

/** The time of the radar's clock, standing still while paused. */
function usePausableTime(isPaused: boolean): number {
  const now = useRadarNowTimestamp();
  const [held, setHeld] = useState(now);
  if (!isPaused && held !== now) setHeld(now);
  return isPaused ? held : now;
}

/** The frames around now for a part of the world. */
export function useRadarTiles({ boundingBox, zoom, paused = false }: RadarTilesOptions): RadarTiles {
  const time = usePausableTime(paused);
  const { data, previousData, loading, error } = useQuery(RadarTilesDocument, {
    variables: {
      ...(boundingBox ?? NOWHERE),
      zoom,
      timestampFrom: time - RADAR_LOOKBACK_SECONDS,
      timestampTo: time + RADAR_LOOKAHEAD_SECONDS,
    },
    skip: !boundingBox,
    errorPolicy: 'all',
  });
  const shown = loading ? (data ?? previousData) : data;
  const answer = shown?.zarvoWeatherMap?.radarTiles;
  const referenceTime = answer?.coverage?.referenceTime;
  return {
    frames: readFrames(answer),
    coverage: referenceTime ? { referenceTime: Number(referenceTime) } : null,
    loading: loading && !answer,
    inFlight: loading,
    error: Boolean(error),
  };
}
