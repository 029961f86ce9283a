import { useEffect } from 'react';
import { scheduleOnUI } from 'react-native-worklets';
import { getAppState } from '@platform/app-state';

const SAMPLE_MS = 100;

const samplers = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

function sampleAll() {
  // Without frames, samples would pile up until the user comes back.
  if (getAppState() !== 'background') for (const sample of samplers) scheduleOnUI(sample);
}

/**
 * Runs a worklet ten times a second while active. All of them share one frame: with frame callbacks of their own they
 * would keep the phone drawing 60 times a second, also while nothing moves.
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
