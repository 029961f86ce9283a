import { useWindow } from '@packages/platform/window';
import { type TypographyKey, typography } from '../theme/typography';
import { DEFAULT_MAX_FONT_SCALE } from './font-scaling-limits';

/** From this font scale on, rows stack their contents vertically. */
const LARGE_TEXT_SCALE = 1.6;

/** The upper limits of Android's font scale steps. */
const sizeCategories: [number, string][] = [
  [0.85, 'Small'],
  [1, 'Default'],
  [1.15, 'Large'],
  [1.3, 'ExtraLarge'],
  [1.5, 'Huge'],
  [1.8, 'ExtraHuge'],
];

export const contentSizeCategoryOf = (fontScale: number): string =>
  sizeCategories.find(([limit]) => fontScale <= limit)?.[1] ?? 'ExtraExtraHuge';

/** The system's font scale, uncapped. */
export function useFontScale(): { fontScale: number; contentSizeCategory: string } {
  const { fontScale } = useWindow();
  return { fontScale, contentSizeCategory: contentSizeCategoryOf(fontScale) };
}

export const isAxCategory = (category: string | undefined): boolean =>
  category?.startsWith('accessibility') === true;

export const isLargeTextLayout = (category: string | undefined, fontScale: number): boolean =>
  isAxCategory(category) || fontScale >= LARGE_TEXT_SCALE;

export function useIsLargeTextLayout(): boolean {
  const { contentSizeCategory, fontScale } = useFontScale();
  return isLargeTextLayout(contentSizeCategory, fontScale);
}

/** A ramp's font size and line height at a font scale, for layouts that need them before measuring. */
export function cappedTextStyle(fontScale: number, ramp: TypographyKey, cap = DEFAULT_MAX_FONT_SCALE) {
  const { fontSize, lineHeight } = typography[ramp];
  const scale = Math.min(fontScale, cap);
  return { fontSize: Math.round(fontSize * scale), lineHeight: Math.round(lineHeight * scale) };
}
