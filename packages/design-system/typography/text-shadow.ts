/**
 * Parts text from the photo behind it. A browser cuts the shadow of text off wherever it limits the number of
 * lines, so there a filter draws it, which blurs twice as far for the same number.
 */
export const textShadow = (color: string, offset: number, radius: number) => ({
  textShadowColor: color,
  textShadowOffset: { width: 0, height: offset },
  textShadowRadius: radius,
  _web: { textShadow: 'none', filter: `drop-shadow(0px ${offset}px ${radius / 2}px ${color})` },
});
