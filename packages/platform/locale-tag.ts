/**
 * Cuts everything from the first single-character subtag on: "de-DE-u-fw-mon" becomes "de-DE".
 * Android appends such extensions for the regional preferences; they say nothing about the language.
 */
export const cutTagExtensions = (tag: string): string => tag.replace(/[-_][a-z0-9](?:[-_].*)?$/i, '');
