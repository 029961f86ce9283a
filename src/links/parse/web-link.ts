import { getBuildExtras } from '@packages/platform/build-extras';

const escapeRegExp = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');

/**
 * Matched as text, not with `URL`: a parser normalises user parts, default ports, backslashes and Unicode dots,
 * and would let look-alike links pass as ours.
 */
function buildHostPattern(host: unknown): RegExp | null {
  if (typeof host !== 'string' || host === '') return null;
  return new RegExp(`^https?://${escapeRegExp(host)}(?:[/?#]|$)`, 'i');
}

const universalLinkPattern = buildHostPattern(getBuildExtras().universalLinkHost);

export const isWebUrl = (url: string): boolean => /^https?:\/\//i.test(url);

/** Whether the link points to the product's own web site. */
export const isUniversalLink = (url: string): boolean => universalLinkPattern?.test(url) ?? false;
