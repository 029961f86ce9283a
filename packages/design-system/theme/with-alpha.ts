/** The colour at an opacity. Only "rgb(" colours can take one: others, and an alpha outside 0 to 1, change nothing. */
export function withAlpha(color: string, alpha: unknown): string {
  const isAlpha = typeof alpha === 'number' && alpha >= 0 && alpha <= 1;
  if (!isAlpha || !color.startsWith('rgb(')) return color;
  return color.replace('rgb(', 'rgba(').replace(')', `, ${alpha})`);
}
