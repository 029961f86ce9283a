import { createContext, type PropsWithChildren, use, useMemo } from 'react';
import { androidApiLevel, useWindow } from '@platform/window';
import { rampOf, type TypographyKey } from '../theme/typography';
import { convertAndroidSpToDp } from './android-text-size';
import {
  DEFAULT_CONTROL_MAX_FONT_SIZE_MULTIPLIER,
  DEFAULT_MAX_FONT_SIZE_MULTIPLIERS,
} from './font-scaling-limits';

/** How many times its size text may reach: 1 keeps it as it is, 0 and null set no limit. */
export type Multiplier = number | null;

export type FontScalingConfig = {
  /** False: nothing below grows with the user's text size. */
  enabled?: boolean;
  /** The limit of text. */
  default?: Multiplier;
  /** The limit of controls. */
  control?: Multiplier;
  disableDynamicTypeRamp?: boolean;
};

export const FontScalingContext = createContext<FontScalingConfig | undefined>(undefined);

export function LorixFontScalingProvider({
  config,
  children,
}: PropsWithChildren<{ config: FontScalingConfig }>) {
  return <FontScalingContext value={config}>{children}</FontScalingContext>;
}

/** Holds what a control is given to show to the control's own limit. */
export function ResolvedControlFontScalingProvider({
  maxFontSizeMultiplier,
  children,
}: PropsWithChildren<{ maxFontSizeMultiplier?: Multiplier }>) {
  const isEnabled = useFontScalingEnabled();
  // Made by hand: a new record would draw everything below again, also where the compiler is off.
  const config = useMemo<FontScalingConfig>(() => {
    if (!isEnabled && maxFontSizeMultiplier === undefined) return { enabled: false };
    const limit = maxFontSizeMultiplier === 0 ? null : maxFontSizeMultiplier;
    return { default: limit, control: limit, disableDynamicTypeRamp: true };
  }, [isEnabled, maxFontSizeMultiplier]);
  return <FontScalingContext value={config}>{children}</FontScalingContext>;
}

export const useFontScalingEnabled = (): boolean => use(FontScalingContext)?.enabled !== false;

export function useDynamicTypeRampEnabled(): boolean {
  const isEnabled = useFontScalingEnabled();
  return use(FontScalingContext)?.disableDynamicTypeRamp !== true && isEnabled;
}

/**
 * What a caller states holds, then what is stated around it, then the limit of its kind. 0 says that there is none,
 * also where scaling is off; nothing leaves it to whoever draws.
 */
export function resolveMaxFontSizeMultiplier(
  explicit: Multiplier | undefined,
  config: FontScalingConfig | undefined,
  variant: TypographyKey | 'control' | undefined,
): number | undefined {
  if (explicit !== undefined) return explicit ?? 0;
  if (config?.enabled === false) return 1;
  const isControl = variant === 'control';
  const stated = isControl ? config?.control : config?.default;
  if (stated !== undefined) return stated ?? 0;
  if (isControl) return DEFAULT_CONTROL_MAX_FONT_SIZE_MULTIPLIER;
  return variant && DEFAULT_MAX_FONT_SIZE_MULTIPLIERS[rampOf(variant)];
}

export const useMaxFontSizeMultiplier = (
  variant: TypographyKey | 'control' | undefined,
  explicit?: Multiplier,
): number | undefined => resolveMaxFontSizeMultiplier(explicit, use(FontScalingContext), variant);

/** How much larger a control of a size is drawn for the user's text scale. Controls never shrink. */
export function controlFontScale(
  fontScale: number,
  apiLevel: number | undefined,
  limit: Multiplier | undefined,
  baseSize: unknown,
): number {
  const isCurved = apiLevel !== undefined && apiLevel >= 34 && typeof baseSize === 'number' && baseSize > 0;
  const scale = isCurved ? convertAndroidSpToDp(baseSize, fontScale, apiLevel) / baseSize : fontScale;
  return Math.max(1, typeof limit === 'number' && limit >= 1 ? Math.min(scale, limit) : scale);
}

export function useFontScale(maxFontSizeMultiplier?: Multiplier, baseSize?: unknown): number {
  const isEnabled = useFontScalingEnabled();
  const { fontScale } = useWindow();
  return isEnabled ? controlFontScale(fontScale, androidApiLevel(), maxFontSizeMultiplier, baseSize) : 1;
}

/** Like `useFontScale`, but a control with a limit of its own grows also where scaling is off. */
export function useComponentFontScale(maxFontSizeMultiplier?: Multiplier, baseSize?: unknown): number {
  const isEnabled = useFontScalingEnabled() || maxFontSizeMultiplier !== undefined;
  const { fontScale } = useWindow();
  return isEnabled ? controlFontScale(fontScale, androidApiLevel(), maxFontSizeMultiplier, baseSize) : 1;
}
