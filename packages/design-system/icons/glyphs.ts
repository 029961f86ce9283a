import { FIRST_CODE_POINT, glyphNames } from './glyph-names';
import { ICON_PIXEL_SIZES } from './icon-sizes';

export { glyphNames, type IconName } from './glyph-names';

const variants = ['fill', 'outline'];
const sizes: readonly number[] = ICON_PIXEL_SIZES;

let positions: Map<string, number> | undefined;

/**
 * An icon's character, or undefined if the font has none. Computed, because building a table of all 5,048 would delay
 * the first render.
 */
export function glyphFor(name: string, variant: string, size: number): string | undefined {
  positions ??= new Map(glyphNames.map((each, position) => [each, position]));
  const position = positions.get(name);
  const variantIndex = variants.indexOf(variant);
  const sizeIndex = sizes.indexOf(size);
  if (position === undefined || variantIndex < 0 || sizeIndex < 0) return undefined;
  const offset = (position * variants.length + variantIndex) * sizes.length + sizeIndex;
  return String.fromCodePoint(FIRST_CODE_POINT + offset);
}
