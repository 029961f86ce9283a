import { Dimensions, PixelRatio, Platform, useWindowDimensions } from 'react-native';
import type { WindowMetrics } from './window';

export const getWindow = (): WindowMetrics => Dimensions.get('window');

export function useWindow(): WindowMetrics {
  const { width, height, fontScale } = useWindowDimensions();
  return { width, height, fontScale };
}

export const getFontScale = (): number => PixelRatio.getFontScale();

export const androidApiLevel = (): number | undefined =>
  typeof Platform.Version === 'number' ? Platform.Version : undefined;
