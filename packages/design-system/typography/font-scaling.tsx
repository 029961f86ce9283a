import { createContext, type PropsWithChildren, use, useMemo } from 'react';
import { androidApiLevel, useWindow } from '@packages/platform/window';
import { rampOf, type TypographyKey } from '../theme/typography';
import { convertAndroidSpToDp } from './android-text-size';
import {
  DEFAULT_CONTROL_MAX_FONT_SIZE_MULTIPLIER,
  DEFAULT_MAX_FONT_SIZE_MULTIPLIERS,
} from './font-scaling-limits';

/** A maximum font size multiplier: 1 prevents growth, 0 and null mean no limit. */
export type Multiplier = number | null;

export type FontScalingConfig = {
  /** False turns font scaling off for the subtree. */
  enabled?: boolean;
  /** The cap for text. */
  default?: Multiplier;
  /** The cap for controls. */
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

/** Applies a control's font scale cap to its custom children. */
export function ResolvedControlFontScalingProvider({
  maxFontSizeMultiplier,
  children,
}: PropsWithChildren<{ maxFontSizeMultiplier?: Multiplier }>) {
  const isEnabled = useFontScalingEnabled();
  // Memoized by hand as well: a new context value re-renders every text in the subtree.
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
 * The explicit prop wins, then the context, then the default of the ramp or of controls. 0 means no cap; undefined
 * leaves the platform's default.
 */
export function resolveMaxFontSizeMultiplier(
  explicit: Multiplier | undefined,
  config: FontScalingConfig | undefined,
  variant: TypographyKey | 'control' | undefined,
): number | undefined {
  if (explicit !== undefined) return explicit ?? 0;
  if (config?.enabled === false) return 1;
  const isControl = variant === 'control';
  const inherited = isControl ? config?.control : config?.default;
  if (inherited !== undefined) return inherited ?? 0;
  if (isControl) return DEFAULT_CONTROL_MAX_FONT_SIZE_MULTIPLIER;
  return variant && DEFAULT_MAX_FONT_SIZE_MULTIPLIERS[rampOf(variant)];
}

export const useMaxFontSizeMultiplier = (
  variant: TypographyKey | 'control' | undefined,
  explicit?: Multiplier,
): number | undefined => resolveMaxFontSizeMultiplier(explicit, use(FontScalingContext), variant);

/** The scale of a control at the user's font scale, following Android 14's non-linear curve. Never below 1. */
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

/** Like `useFontScale`, but an explicit cap enables scaling even where the context turns it off. */
export function useComponentFontScale(maxFontSizeMultiplier?: Multiplier, baseSize?: unknown): number {
  const isEnabled = useFontScalingEnabled() || maxFontSizeMultiplier !== undefined;
  const { fontScale } = useWindow();
  return isEnabled ? controlFontScale(fontScale, androidApiLevel(), maxFontSizeMultiplier, baseSize) : 1;
}
