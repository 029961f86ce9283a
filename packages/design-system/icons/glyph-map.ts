import { glyphFor, glyphNames } from './glyphs';
import { ICON_PIXEL_SIZES } from './icon-sizes';

/**
 * Every glyph's character by "<name>-<variant>-<size>", such as "Cloud-outline-24". Too slow to build at start-up:
 * `Icon` calls `glyphFor` instead.
 */
export const glyphMap: Readonly<Record<string, string | undefined>> = Object.assign(
  Object.create(null),
  ...glyphNames.flatMap((name) =>
    ['fill', 'outline'].flatMap((variant) =>
      ICON_PIXEL_SIZES.map((size) => ({ [`${name}-${variant}-${size}`]: glyphFor(name, variant, size) })),
    ),
  ),
);
