import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { onReturnToForeground } from '@/core/return-to-foreground';

const RADAR_FRAME_INTERVAL_SECONDS = 300;
const CLOCK_TICK_MS = 60_000;

const flooredRadarTimestampSeconds = (epochMilliseconds: number): number =>
  Math.floor(epochMilliseconds / 1000 / RADAR_FRAME_INTERVAL_SECONDS) * RADAR_FRAME_INTERVAL_SECONDS;

const readClock = () => flooredRadarTimestampSeconds(Date.now());

const RadarTimeContext = createContext<number | null>(null);

/** Holds the one time that every radar asks for. It moves on every five minutes, when there is a new picture. */
export function RadarTimeProvider({ children }: PropsWithChildren) {
  const [timestamp, setTimestamp] = useState(readClock);

  useEffect(() => {
    // A device clock that was set back must not bring old pictures back.
    const moveOn = () => setTimestamp((held) => Math.max(held, readClock()));
    const timer = setInterval(moveOn, CLOCK_TICK_MS);
    const stopListening = onReturnToForeground(moveOn);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, []);

  return <RadarTimeContext value={timestamp}>{children}</RadarTimeContext>;
}

/** In epoch seconds. */
export function useRadarNowTimestamp(): number {
  const timestamp = use(RadarTimeContext);
  if (timestamp === null) throw new Error('useRadarNowTimestamp must be used within a RadarTimeProvider');
  return timestamp;
}
