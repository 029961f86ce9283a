import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';

const RADAR_FRAME_INTERVAL_SECONDS = 300;
const CLOCK_TICK_MS = 60_000;

const flooredRadarTimestampSeconds = (epochMilliseconds: number): number =>
  Math.floor(epochMilliseconds / 1000 / RADAR_FRAME_INTERVAL_SECONDS) * RADAR_FRAME_INTERVAL_SECONDS;

const readClock = () => flooredRadarTimestampSeconds(Date.now());

const RadarTimeContext = createContext<number | null>(null);

/** The time base of all radar queries. It advances in five-minute steps, the rate of new frames. */
export function RadarTimeProvider({ children }: PropsWithChildren) {
  const [timestamp, setTimestamp] = useState(readClock);

  useEffect(() => {
    // Monotonic: setting the device clock back must not request older frames.
    const advance = () => setTimestamp((previous) => Math.max(previous, readClock()));
    const timer = setInterval(advance, CLOCK_TICK_MS);
    const unsubscribe = onReturnToForeground(advance);
    return () => {
      clearInterval(timer);
      unsubscribe();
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
