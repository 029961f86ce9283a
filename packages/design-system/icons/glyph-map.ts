import { glyphFor, glyphNames } from './glyphs';
import { ICON_PIXEL_SIZES } from './icon-sizes';

/**
 * The character of every glyph, by "<name>-<variant>-<size>", such as "Cloud-outline-24". For whoever lists them all:
 * building it takes longer than a start can spare, so icons ask for their own character.
 */
export const glyphMap: Readonly<Record<string, string | undefined>> = Object.assign(
  Object.create(null),
  ...glyphNames.flatMap((name) =>
    ['fill', 'outline'].flatMap((variant) =>
      ICON_PIXEL_SIZES.map((size) => ({ [`${name}-${variant}-${size}`]: glyphFor(name, variant, size) })),
    ),
  ),
);
