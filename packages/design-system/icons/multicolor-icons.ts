import { ICON_PIXEL_SIZES } from './icon-sizes';
import { multicolorDrawings } from './multicolor-drawings';
import { svgGlyphNames } from './multicolor-names';
import { multicolorPalettes } from './multicolor-palettes';

export { type MulticolorIconName, svgGlyphNames } from './multicolor-names';

type Scheme = keyof typeof multicolorPalettes;

/** The drawings name their colours, so that both schemes share them. */
function documentOf(drawing: string, size: number, scheme: Scheme): string {
  const palette: Record<string, string> = multicolorPalettes[scheme];
  const coloured = drawing.replace(/"(\w+)@"/g, (_, role: string) => `"${palette[role]}"`);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" fill="none">${coloured}</svg>`;
}

/**
 * The icons as SVG documents, by "<name>-<scheme>-<size>", such as "Sun-dark-24".
 * Each is put together when it is read: a screen needs a few of the 512.
 */
export const svgMap: Readonly<Record<string, string | undefined>> = Object.create(null);

for (const name of svgGlyphNames)
  for (const scheme of ['light', 'dark'] as const)
    ICON_PIXEL_SIZES.forEach((size, index) =>
      Object.defineProperty(svgMap, `${name}-${scheme}-${size}`, {
        enumerable: true,
        get: () => documentOf(multicolorDrawings[name]()[index]!, size, scheme),
      }),
    );
