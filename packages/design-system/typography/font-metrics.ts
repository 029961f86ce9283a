/** Vertical metrics of a font face, in font units. */
export type FontMetrics = {
  /**
   * Dividing a measure by this gives ems: an ascent of 1870 at 2000 units is 0.935 em, or 18.7 at
   * font size 20.
   */
  unitsPerEm: number;
  ascent: number;
  /**
   * Negative in every entry of `families`, since it lies below the baseline. The height from top
   * to bottom is therefore `ascent - descent`, for Gelica 1870 + 500 = 2370.
   */
  descent: number;
  /**
   * Zero for every face built here, as `metricsOf` fills it in.
   */
  lineGap: number;
  /** The vertical bounds of all glyphs. */
  bbox: { minY: number; maxY: number };
};

/**
 * `faces` is split at single spaces, so a doubled space would add a face with an empty name.
 */
type Family = { unitsPerEm: number; ascent: number; descent: number; faces: string };

/**
 * Shared by ZASans, ZASansCn and ZASansExt, so a face added here appears in all three.
 */
const widthFaces =
  'BlackItalic Black BoldItalic Bold LightItalic Light MediumItalic Medium Italic - SmBdItalic SmBd';

/** All faces of a family share their metrics. "-" is the face that has the family's own name. */
const families: Record<string, Family> = {
  'lorix-icons': { unitsPerEm: 4096, ascent: 3277, descent: -819, faces: '-' },
  CentraNo2: {
    unitsPerEm: 1000,
    ascent: 1000,
    descent: -300,
    faces:
      'BlackItalic Black BoldItalic Bold BookItalic Book ExtraBoldItalic ExtraBold HairlineItalic Hairline LightItalic Light MediumItalic Medium ThinItalic Thin',
  },
  Gelica: {
    unitsPerEm: 2000,
    ascent: 1870,
    descent: -500,
    faces:
      'BlackItalic Black BoldItalic Bold ExtraLightItalic ExtraLight LightItalic Light MediumItalic Medium Italic Regular SemiBoldItalic SemiBold',
  },
  ZarvoProductSans: { unitsPerEm: 2000, ascent: 1904, descent: -482, faces: 'Bold Medium -' },
  ZarvoCR2BETA: { unitsPerEm: 1000, ascent: 1014, descent: -186, faces: 'Bold Medium Regular' },
  ZarvoSans: {
    unitsPerEm: 1000,
    ascent: 972,
    descent: -222,
    faces: 'Black Bold ExtraBold ExtraLight Italic Light Medium Semibold',
  },
  ZarvoSansCond: { unitsPerEm: 1000, ascent: 972, descent: -222, faces: 'Black Bold Light Medium Regular' },
  ZarvoSerifDisplay: {
    unitsPerEm: 1000,
    ascent: 972,
    descent: -222,
    faces: 'Black Bold Extrabold Light Regular',
  },
  ZarvoSerifText: { unitsPerEm: 1000, ascent: 972, descent: -222, faces: 'Bold BoldItalic Italic Regular' },
  ZASans: { unitsPerEm: 2000, ascent: 2210, descent: -684, faces: widthFaces },
  ZASansCn: { unitsPerEm: 2000, ascent: 2210, descent: -684, faces: widthFaces },
  ZASansExt: { unitsPerEm: 2000, ascent: 2210, descent: -684, faces: widthFaces },
  InterVariable: {
    unitsPerEm: 2048,
    ascent: 1984,
    descent: -494,
    faces: 'TextBlack TextBold TextExtraBold TextExtraLight TextLight TextMedium Text TextSemiBold TextThin',
  },
  RobotoMono: {
    unitsPerEm: 2048,
    ascent: 2146,
    descent: -555,
    faces: 'BoldItalic Bold LightItalic Light MediumItalic Medium Italic Regular ThinItalic Thin',
  },
  ZarvoCR4BETA: { unitsPerEm: 2000, ascent: 1904, descent: -482, faces: 'VF' },
};

/** Glyph bounds of the faces for which they differ from the ascent and descent. */
const outlines: Record<string, FontMetrics['bbox']> = {
  'lorix-icons': { minY: -1075, maxY: 3303 },
  ZarvoProductSans: { minY: -396, maxY: 1904 },
  'ZarvoProductSans-Medium': { minY: -396, maxY: 1904 },
  'ZarvoProductSans-Bold': { minY: -396, maxY: 1904 },
  'CentraNo2-Book': { minY: -229, maxY: 926 },
  'CentraNo2-Medium': { minY: -251, maxY: 931 },
  'CentraNo2-Bold': { minY: -273, maxY: 938 },
  'Gelica-Regular': { minY: -482, maxY: 1791 },
};

/**
 * Looks up the bounds by full face name, not by family. Gelica-Regular gets its own -482 to 1791,
 * while Gelica-Bold has no entry and falls back to the family's -500 to 1870.
 */
function metricsOf(name: string, { unitsPerEm, ascent, descent }: Omit<Family, 'faces'>): FontMetrics {
  const bbox = outlines[name] ?? { minY: descent, maxY: ascent };
  return { unitsPerEm, ascent, descent, lineGap: 0, bbox };
}

/**
 * Keyed by full face name. The entry after the spread replaces a generated one with the same key,
 * so listing `Regular` under ZarvoSans would not change its metrics.
 */
export const fontMetrics: Record<string, FontMetrics> = {
  ...Object.fromEntries(
    Object.entries(families).flatMap(([family, { faces, ...measures }]) =>
      faces.split(' ').map((face) => {
        // 'Bold Medium -' under ZarvoProductSans yields ZarvoProductSans-Bold,
        // ZarvoProductSans-Medium and plain ZarvoProductSans.
        const name = face === '-' ? family : `${family}-${face}`;
        return [name, metricsOf(name, measures)];
      }),
    ),
  ),
  // The only face of its family with 2000 units per em.
  'ZarvoSans-Regular': metricsOf('ZarvoSans-Regular', { unitsPerEm: 2000, ascent: 1904, descent: -482 }),
};
