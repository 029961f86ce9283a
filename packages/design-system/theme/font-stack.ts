/** The display faces (DM Sans) lack Greek, Cyrillic and Vietnamese, which the text faces (Inter) have. Neither has CJK. */
const fallbacks = {
  ZarvoProductSans: 'sans-serif',
  'ZarvoProductSans-Medium': 'sans-serif',
  'CentraNo2-Book': 'ZarvoProductSans, sans-serif',
  // Inter's semibold would stand out within a Vietnamese word, which mixes both fonts.
  'CentraNo2-Medium': 'ZarvoProductSans, sans-serif',
  'CentraNo2-Bold': 'ZarvoProductSans-Medium, sans-serif',
  'Gelica-Regular': 'serif',
  'RobotoMono-Regular': 'monospace',
};

export type TextFace = keyof typeof fallbacks;

/**
 * The `fontFamily` value for a face. Without a fallback list a browser uses its default serif for characters that the
 * face lacks, and for all text while the face is loading.
 */
export const fontStack = (face: TextFace): string => `${face}, ${fallbacks[face]}`;
