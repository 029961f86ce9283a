import { useUnistyles } from 'react-native-unistyles';
import { useWindow } from '@platform/window';
import { type TypographyKey, typography } from '../theme/typography';
import { DEFAULT_MAX_FONT_SCALE } from './font-scaling-limits';

/** From this text scale on, rows lay their parts out below each other. */
const LARGE_TEXT_SCALE = 1.6;

/** The user's text size as the phone states it, without any limit. */
export function useFontScale(): { fontScale: number; contentSizeCategory: string } {
  const { fontScale } = useWindow();
  const { rt } = useUnistyles();
  return { fontScale, contentSizeCategory: rt.contentSizeCategory };
}

export const isAxCategory = (category: string | undefined): boolean =>
  category?.startsWith('accessibility') === true;

export const isLargeTextLayout = (category: string | undefined, fontScale: number): boolean =>
  isAxCategory(category) || fontScale >= LARGE_TEXT_SCALE;

export function useIsLargeTextLayout(): boolean {
  const { contentSizeCategory, fontScale } = useFontScale();
  return isLargeTextLayout(contentSizeCategory, fontScale);
}

/** The size and line height that text of a ramp has at a text scale, for layouts that must know it beforehand. */
export function cappedTextStyle(fontScale: number, ramp: TypographyKey, cap = DEFAULT_MAX_FONT_SCALE) {
  const { fontSize, lineHeight } = typography[ramp];
  const scale = Math.min(fontScale, cap);
  return { fontSize: Math.round(fontSize * scale), lineHeight: Math.round(lineHeight * scale) };
}
