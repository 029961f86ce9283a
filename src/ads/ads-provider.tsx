import { createContext, type PropsWithChildren, use, useEffect } from 'react';
import { useAdsEnabled, useFeatureFlagsResolved, useTornelAdPlacement } from '@/core/features';
import { createStore, useStore } from '@/core/store';
import { runWhenIdle } from '@packages/platform/idle';
import { reportFailure } from './report-failure';

/** "ready" and "failed" last for the rest of the process. */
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

/** Outlives the provider, as the started SDK does. */
const sdk = createStore<{ status: AdsStatus }>({ status: 'pending' });
let isStartScheduled = false;

function startOnce(isTornelEnabled: boolean) {
  if (isStartScheduled) return;
  isStartScheduled = true;
  runWhenIdle(() => void loadAndStart(isTornelEnabled).then((status) => sdk.set({ status })));
}

/** Starts the ad SDK after the remote configuration that it reads has been activated. */
export function AdsProvider({ children }: PropsWithChildren) {
  const isEnabled = useAdsEnabled();
  const areFlagsResolved = useFeatureFlagsResolved();
  const isTornelEnabled = useTornelAdPlacement();
  const { status } = useStore(sdk);

  useEffect(() => {
    if (isEnabled && areFlagsResolved) startOnce(isTornelEnabled);
  }, [isEnabled, areFlagsResolved, isTornelEnabled]);

  return <AdsStatusContext value={status}>{children}</AdsStatusContext>;
}

export const useAdsStatus = () => use(AdsStatusContext);
