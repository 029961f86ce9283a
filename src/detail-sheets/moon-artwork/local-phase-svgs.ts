const drawing = (shapes: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="32" height="32" fill="none">${shapes}</svg>`;

/** The one phase that the kit has no icon for. On a dark ground it is told by its rim. */
export const localPhaseSvgs = {
  light: drawing('<circle cx="16" cy="16" r="14" fill="#000"/>'),
  dark: drawing(
    '<circle cx="16" cy="16" r="14" fill="#000"/><circle cx="16" cy="16" r="12.3" fill="#5B636A"/>',
  ),
};
