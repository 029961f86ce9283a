const count = (text: string, characters: RegExp) => text.match(characters)?.length ?? 0;

/**
 * Estimates a text's width in ems: CJK characters are wider than the average, punctuation and thin letters narrower.
 */
const widthOf = (text: string): number =>
  0.61 * text.length +
  0.39 * count(text, /[\u1100-\u11FF\u2E80-\u9FFF\uAC00-\uD7AF\uFF00-\uFF60]/g) -
  0.28 * count(text, /[\s.,:;'’|!()\-fijlrtI]/g);

/**
 * The largest size up to `fontSize` that fits on one line. Unlike `adjustsFontSizeToFit` it needs no layout pass, and
 * works for a placeholder.
 */
export const fittingFontSize = (text: string, fontSize: number, width: number): number =>
  Math.min(fontSize, Math.floor(width / widthOf(text)));
