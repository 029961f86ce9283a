/**
 * How far above the bottom edge an element of this width, centred, must stay
 * so that the display's rounded corners don't cut it.
 */
export function cornerClearance(cornerRadius: number, windowWidth: number, elementWidth: number): number {
  const sideGap = Math.max(0, (windowWidth - elementWidth) / 2);
  if (sideGap >= cornerRadius) return 0;
  // The height of the corner's quarter circle at the element's edge.
  return cornerRadius - Math.sqrt(cornerRadius ** 2 - (cornerRadius - sideGap) ** 2);
}
