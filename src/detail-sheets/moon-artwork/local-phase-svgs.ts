const svg = (shapes: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="32" height="32" fill="none">${shapes}</svg>`;

const BLACK_DISC = '<circle cx="16" cy="16" r="14" fill="#000"/>';

/** The one phase that `svgMap` lacks, keyed like it. The grey fill keeps it visible on a dark background. */
export const localPhaseSvgs: Record<string, string> = {
  'NewMoon-light-32': svg(BLACK_DISC),
  'NewMoon-dark-32': svg(`${BLACK_DISC}<circle cx="16" cy="16" r="12.3" fill="#5B636A"/>`),
};
