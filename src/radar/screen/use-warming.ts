import { useEffect, useState } from 'react';

type WarmingInput = {
  /** Each new number starts the warming anew. */
  visit: number;
  hasCoordinates: boolean;
  isLoadingFrames: boolean;
  /** How often the timeline has jumped to now. */
  jumpCount: number;
};

/** A map whose style fails to load never becomes idle. */
const WARMING_TIMEOUT_MS = 8000;

/** Whether the radar still loads its frames or the map their tiles. Ends in any case after a while. */
export function useWarming({ visit, hasCoordinates, isLoadingFrames, jumpCount }: WarmingInput) {
  const [timedOutVisit, setTimedOutVisit] = useState<number | null>(null);
  useEffect(() => {
    if (!hasCoordinates) return;
    const timer = setTimeout(() => setTimedOutVisit(visit), WARMING_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [visit, hasCoordinates]);

  // A map that was idle before the jump may not have had the layers of the frames.
  const expectedTiles = `${visit}/${jumpCount}`;
  const [readyTiles, setReadyTiles] = useState<string | null>(null);

  return {
    isWarming: timedOutVisit !== visit && (isLoadingFrames || readyTiles !== expectedTiles),
    reportTilesReady: () => setReadyTiles(expectedTiles),
  };
}
