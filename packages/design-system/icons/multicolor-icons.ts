import { ICON_PIXEL_SIZES } from './icon-sizes';
import { multicolorDrawings } from './multicolor-drawings';
import { svgGlyphNames } from './multicolor-names';
import { svgDocument } from './multicolor-palettes';

export { type MulticolorIconName, svgGlyphNames } from './multicolor-names';

/**
 * The icons as SVG documents, by "<name>-<scheme>-<size>", such as "Sun-dark-24".
 * Lazy getters: a screen needs only a few of the 512.
 */
export const svgMap: Readonly<Record<string, string | undefined>> = Object.create(null);

for (const name of svgGlyphNames)
  for (const scheme of ['light', 'dark'] as const)
    ICON_PIXEL_SIZES.forEach((size, index) =>
      Object.defineProperty(svgMap, `${name}-${scheme}-${size}`, {
        enumerable: true,
        get: () => svgDocument(multicolorDrawings[name]()[index]!, size, scheme),
      }),
    );
