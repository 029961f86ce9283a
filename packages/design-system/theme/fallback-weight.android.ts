import { androidApiLevel } from '@packages/platform/window';

/** Before Android 9, bold adds to the font's own weight: a bold font would be emboldened once more. */
const HEAVIEST_WEIGHT = (androidApiLevel() ?? 28) < 28 ? 600 : 900;

/** React Native knows only multiples of 100. */
export const fallbackWeight = (rampWeight: number): number =>
  Math.min(Math.floor(rampWeight / 100) * 100, HEAVIEST_WEIGHT);
