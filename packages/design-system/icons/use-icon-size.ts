import { useFontScale } from '../typography/font-scaling';
import { DEFAULT_CONTROL_MAX_FONT_SIZE_MULTIPLIER } from '../typography/font-scaling-limits';
import { ICON_SIZE_MAP, type IconSize } from './icon-sizes';

/** An icon's size at the user's font scale, in points. */
export function useIconSize(size: IconSize): number {
  const designSize = ICON_SIZE_MAP[size];
  return Math.round(designSize * useFontScale(DEFAULT_CONTROL_MAX_FONT_SIZE_MULTIPLIER, designSize));
}
