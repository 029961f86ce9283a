const count = (text: string, signs: RegExp) => text.match(signs)?.length ?? 0;

/** About how wide a text runs, in parts of its font size. */
const widthOf = (text: string): number =>
  0.61 * text.length +
  0.39 * count(text, /[\u1100-\u11FF\u2E80-\u9FFF\uAC00-\uD7AF\uFF00-\uFF60]/g) -
  0.28 * count(text, /[\s.,:;'’|!()\-fijlrtI]/g);

/** The font size at which a text fits on one line of this width, at most the given one. */
export const fittingFontSize = (text: string, fontSize: number, width: number): number =>
  Math.min(fontSize, Math.floor(width / widthOf(text)));

/** Longer words are broken rather than shrunk. */
const LONGEST_WORD = 9;

/** The service ties the words of a sun event together with spaces that would keep them on one line. */
export const normalizeSunLabel = (label: string): string => label.replace(/[\u00A0\u202F]/g, ' ');

export const sunLabelLineCount = (label: string): 1 | 2 =>
  /[ \n\u00AD-]/.test(label) || label.length > LONGEST_WORD ? 2 : 1;
