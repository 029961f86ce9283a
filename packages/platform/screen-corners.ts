import { useState } from 'react';
import { findNativeModule } from './native-module';

export type ScreenCornersModule = { getRadius: () => number | null };

/** The radius of the display's rounded corners in points; null when it is unknown or the module is missing. */
export const getCornerRadiusSync = (): number | null =>
  findNativeModule('ScreenCorners')?.getRadius?.() ?? null;

export const getCornerRadius = async (): Promise<number | null> => getCornerRadiusSync();

/** Read once, on mount. 0 when it is unknown. */
export function useScreenCornerRadius(): number {
  const [radius] = useState(getCornerRadiusSync);
  return radius ?? 0;
}
