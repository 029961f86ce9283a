import { findNativeModule } from './native-module';

export type ScreenCornersModule = { getRadius: () => number | null };

/** The radius of the display's rounded corners in points, 0 when it is not known. */
export const getScreenCornerRadius = (): number => findNativeModule('ScreenCorners')?.getRadius?.() ?? 0;
