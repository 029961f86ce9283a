/** A longer word is hyphenated rather than shrunk. */
const LONGEST_WORD = 9;

/** The service joins a sun event's words with no-break spaces, which would prevent wrapping. */
export const normalizeSunLabel = (label: string): string => label.replace(/[\u00A0\u202F]/g, ' ');

export const sunLabelLineCount = (label: string, wrapLongWord: boolean): 1 | 2 =>
  /[ \n\u00AD-]/.test(label) || (wrapLongWord && label.length > LONGEST_WORD) ? 2 : 1;
