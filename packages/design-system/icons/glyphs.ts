import { glyphNames } from './glyph-names';
import { ICON_PIXEL_SIZES } from './icon-sizes';

export { glyphNames, type IconName } from './glyph-names';

const FIRST_CODE_POINT = 0xf0000;
const variants = ['fill', 'outline'];
const sizes: readonly number[] = ICON_PIXEL_SIZES;
const glyphsOfName = variants.length * sizes.length;

let positions: Map<string, number> | undefined;

/**
 * The character that draws an icon, or nothing where the font has none.
 * It is worked out, since a table of all 5,048 would take longer to build than the first screen needs.
 */
export function glyphFor(name: string, variant: string, size: number): string | undefined {
  positions ??= new Map(glyphNames.map((each, position) => [each, position]));
  const place = [positions.get(name) ?? -1, variants.indexOf(variant), sizes.indexOf(size)] as const;
  if (place.includes(-1)) return undefined;
  const [position, variantIndex, sizeIndex] = place;
  return String.fromCodePoint(
    FIRST_CODE_POINT + position * glyphsOfName + variantIndex * sizes.length + sizeIndex,
  );
}
