/**
 * Since Android 14 (API level 34) large text grows less than small text. These are the platform's own tables:
 * the size that each of `sizes` has on screen at a text scale.
 */
const sizes = [8, 10, 12, 14, 18, 20, 24, 30, 100];
const curves = [
  { scale: 1, shown: sizes },
  { scale: 1.15, shown: [9.2, 11.5, 13.8, 16.4, 19.8, 21.8, 25.2, 30, 100] },
  { scale: 1.3, shown: [10.4, 13, 15.6, 18.8, 21.6, 23.6, 26.4, 30, 100] },
  { scale: 1.5, shown: [12, 15, 18, 22, 24, 26, 28, 30, 100] },
  { scale: 1.8, shown: [14.4, 18, 21.6, 24.4, 27.6, 30.8, 32.8, 34.8, 100] },
  { scale: 2, shown: [16, 20, 24, 26, 30, 34, 36, 38, 100] },
];
const SMALLEST_CURVED_SCALE = 1.03;

/** Piecewise linear interpolation from the origin. Past the last point it keeps that point's ratio. */
function interpolate(x: number, xs: number[], ys: number[]): number {
  const next = xs.findIndex((value) => value >= x);
  if (next < 0) return (x * ys.at(-1)!) / xs.at(-1)!;
  const [x0, y0] = next > 0 ? [xs[next - 1]!, ys[next - 1]!] : [0, 0];
  return y0 + ((x - x0) / (xs[next]! - x0)) * (ys[next]! - y0);
}

/** A text size in points as it appears on an Android phone at the user's text scale. */
export function convertAndroidSpToDp(size: number, fontScale: number, apiLevel: number): number {
  const upper = curves.findIndex(({ scale }) => scale >= fontScale);
  if (apiLevel < 34 || fontScale < SMALLEST_CURVED_SCALE || upper < 1) return size * fontScale;
  const [from, to] = [curves[upper - 1]!, curves[upper]!];
  const share = (fontScale - from.scale) / (to.scale - from.scale);
  const shown = from.shown.map((value, index) => value + share * (to.shown[index]! - value));
  return interpolate(size, sizes, shown);
}
