import { type ReactNode, useEffect } from 'react';
import { simulateNativeCall, logNativeCall } from './browser-phone';

/** The colour of the bars' icons and texts: "light" suits a dark background. */
export type SystemBarsStyle = 'light' | 'dark';

export const setSystemBarsStyle = (style: SystemBarsStyle): void =>
  logNativeCall('system-bars', 'setSystemBarsStyle', { style });

export function SystemBars({ style }: { style: SystemBarsStyle }): ReactNode {
  useEffect(() => setSystemBarsStyle(style), [style]);
  return null;
}

/** The window's color behind the root view. */
export const setRootBackgroundColor = (color: string): Promise<void> =>
  simulateNativeCall('system-bars', 'setRootBackgroundColor', { color }, () => {
    document.documentElement.style.backgroundColor = color;
  });
