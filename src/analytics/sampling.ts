import { useEffect } from 'react';
import { scheduleOnUI } from 'react-native-worklets';
import { getAppState } from '@packages/platform/app-state';

const SAMPLE_MS = 100;

const samplers = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

function sampleAll() {
  // No frames run in the background, so scheduled worklets would queue up until the app returns.
  if (getAppState() !== 'background') for (const sample of samplers) scheduleOnUI(sample);
}

/**
 * Runs a worklet ten times a second while active. All samplers share one timer: `useFrameCallback` would request
 * 60 frames a second even while nothing moves.
 */
export function useSampling(sample: () => void, isActive: boolean): void {
  useEffect(() => {
    if (!isActive) return;
    samplers.add(sample);
    timer ??= setInterval(sampleAll, SAMPLE_MS);
    return () => {
      samplers.delete(sample);
      if (samplers.size > 0) return;
      clearInterval(timer);
      timer = undefined;
    };
  }, [sample, isActive]);
}
