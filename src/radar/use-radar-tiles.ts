import { useQuery } from '@apollo/client/react';
import { useEffect, useEffectEvent, useState } from 'react';
import { useIsServiceOut } from '@/core/outage';
import { useRetries } from '@/core/use-retries';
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
  /** Freezes the time window and holds up retries, so that an off-screen radar requests nothing. */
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

type LatestTiles = {
  radarTiles: RadarTilesData;
  requestTime: number;
  /** The time of the last request that has ended, with newer tiles or without. */
  time: number;
};

/**
 * The last response stays while `received` is undefined: during a request and after a failure, as long as it reaches
 * to the current time.
 */
function useLatestTiles(received: RadarTilesData | undefined, isLoading: boolean, time: number) {
  const [latest, setLatest] = useState<LatestTiles | null>(null);
  if (received !== undefined) {
    if (received !== latest?.radarTiles || time !== latest.requestTime)
      setLatest({ radarTiles: received, requestTime: time, time });
    return { radarTiles: received, age: 0 };
  }
  if (!latest || time - latest.requestTime > RADAR_TIMELINE_WINDOW_SECONDS)
    return { radarTiles: null, age: 0 };
  // Only after a failure. A request in flight may bring other tiles for the frame that is now due.
  if (!isLoading && time !== latest.time) setLatest({ ...latest, time });
  return { radarTiles: latest.radarTiles, age: latest.time - latest.requestTime };
}

/**
 * Refetches with backoff while `missing` is set, and at once when it turns on without a request in flight: at the end of
 * an outage or a pause. Another value starts the backoff over.
 */
function useMissingTiles(missing: unknown, isLoading: boolean, refetch: () => Promise<unknown>) {
  const request = () => {
    if (!isLoading) void refetch();
  };
  const onMissing = useEffectEvent(request);
  useEffect(() => {
    if (missing) onMissing();
  }, [missing]);
  useRetries(missing, request);
}

/** Queries the radar frames of a bounding box around the current time. */
export function useRadarTiles({ boundingBox, zoom, paused = false }: RadarTilesOptions): RadarTiles {
  const time = usePausableTime(paused);
  const { data, loading, error, refetch } = useQuery(RadarTilesDocument, {
    variables: {
      ...(boundingBox ?? EMPTY_BOX),
      zoom,
      timestampFrom: time - RADAR_LOOKBACK_SECONDS,
      timestampTo: time + RADAR_LOOKAHEAD_SECONDS,
    },
    skip: !boundingBox,
    errorPolicy: 'all',
  });
  const response = data?.zarvoWeatherMap?.radarTiles ?? null;
  const isComplete = response?.frames && response.coverage;
  // Only a response without errors says that there is no radar here.
  const received = isComplete || !(loading || error) ? response : undefined;
  const { radarTiles: latest, age } = useLatestTiles(received, loading, time);
  const isHeldUp = useIsServiceOut() || paused;
  const isMissing = received === undefined && !latest && !isHeldUp;
  useMissingTiles(isMissing && boundingBox && JSON.stringify(boundingBox), loading, refetch);

  const radarTiles = latest ?? response;
  const referenceTime = radarTiles?.coverage?.referenceTime;
  return {
    frames: readFrames(radarTiles),
    // What was a forecast has been observed once its time has come.
    coverage: referenceTime ? { referenceTime: Number(referenceTime) + age } : null,
    loading: loading && !radarTiles,
    inFlight: loading,
    error: Boolean(error),
  };
}
