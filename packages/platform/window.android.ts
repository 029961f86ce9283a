import { Platform, useWindowDimensions } from 'react-native';
import type { WindowMetrics } from './window';

export function useWindow(): WindowMetrics {
  const { width, height, fontScale } = useWindowDimensions();
  return { width, height, fontScale };
}

export const androidApiLevel = (): number | undefined =>
  typeof Platform.Version === 'number' ? Platform.Version : undefined;
