import { useSyncExternalStore } from 'react';
import { getPhoneSetup, onPhoneAction } from './browser-phone';

declare module './browser-phone' {
  interface PhoneSetup {
    /** The user's font scale, which a browser does not expose. */
    fontScale?: number;
  }
}

export type WindowMetrics = { width: number; height: number; fontScale: number };

let metrics: WindowMetrics = { width: 0, height: 0, fontScale: 1 };

/** The object keeps its identity until a value changes. */
function getWindow(): WindowMetrics {
  const { innerWidth: width, innerHeight: height } = globalThis;
  const fontScale = getPhoneSetup().fontScale ?? 1;
  if (width !== metrics.width || height !== metrics.height || fontScale !== metrics.fontScale)
    metrics = { width, height, fontScale };
  return metrics;
}

function onWindowChange(listener: () => void): () => void {
  const stopPhone = onPhoneAction('change', listener);
  addEventListener('resize', listener);
  return () => {
    stopPhone();
    removeEventListener('resize', listener);
  };
}

export const useWindow = (): WindowMetrics => useSyncExternalStore(onWindowChange, getWindow);

/** The Android API level; undefined in a browser. */
export const androidApiLevel = (): number | undefined => undefined;
