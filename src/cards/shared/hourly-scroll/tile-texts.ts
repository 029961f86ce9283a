const count = (text: string, characters: RegExp) => text.match(characters)?.length ?? 0;

/**
 * Estimates a text's width in ems: CJK characters are wider than the average, punctuation and thin letters narrower.
 */
const widthOf = (text: string): number =>
  0.61 * text.length +
  0.39 * count(text, /[\u1100-\u11FF\u2E80-\u9FFF\uAC00-\uD7AF\uFF00-\uFF60]/g) -
  0.28 * count(text, /[\s.,:;'’|!()\-fijlrtI]/g);

/** The largest size up to `fontSize` that fits on one line. Browsers lack `adjustsFontSizeToFit`. */
export const fittingFontSize = (text: string, fontSize: number, width: number): number =>
  Math.min(fontSize, Math.floor(width / widthOf(text)));

/** A longer word is hyphenated rather than shrunk. */
const LONGEST_WORD = 9;

/** The service joins a sun event's words with no-break spaces, which would prevent wrapping. */
export const normalizeSunLabel = (label: string): string => label.replace(/[\u00A0\u202F]/g, ' ');

export const sunLabelLineCount = (label: string, wrapLongWord: boolean): 1 | 2 =>
  /[ \n\u00AD-]/.test(label) || (wrapLongWord && label.length > LONGEST_WORD) ? 2 : 1;
