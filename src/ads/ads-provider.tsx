import { createContext, type PropsWithChildren, use, useEffect, useRef, useState } from 'react';
import { useAdsEnabled, useFeatureFlagsResolved, useTornelAdPlacement } from '@/core/features';
import { runWhenIdle } from '@packages/platform/idle';
import { reportFailure } from './report-failure';

/** "ready" and "failed" last for the rest of the launch. */
export type AdsStatus = 'pending' | 'ready' | 'failed';

const AdsStatusContext = createContext<AdsStatus>('pending');

async function loadAndStart(isTornelEnabled: boolean): Promise<AdsStatus> {
  try {
    // Imported here, so that a browser does not download the SDK's documents while ads are off.
    const { startAds } = await import('./start-ads');
    return await startAds(isTornelEnabled);
  } catch (error) {
    reportFailure(error, 'init');
    return 'failed';
  }
}

/** Starts the ad SDK once, after the remote configuration that it reads has been activated. */
export function AdsProvider({ children }: PropsWithChildren) {
  const isEnabled = useAdsEnabled();
  const areFlagsResolved = useFeatureFlagsResolved();
  const isTornelEnabled = useTornelAdPlacement();
  const [status, setStatus] = useState<AdsStatus>('pending');
  const hasStarted = useRef(false);

  useEffect(() => {
    if (!isEnabled || !areFlagsResolved || hasStarted.current) return;
    hasStarted.current = true;
    // Never cancelled: `hasStarted` would keep a later run of this effect from scheduling it again.
    runWhenIdle(() => void loadAndStart(isTornelEnabled).then(setStatus));
  }, [isEnabled, areFlagsResolved, isTornelEnabled]);

  return <AdsStatusContext value={status}>{children}</AdsStatusContext>;
}

export const useAdsStatus = () => use(AdsStatusContext);
