export const clamp = (value: number, low = 0, high = 1) => Math.min(high, Math.max(low, value));

/** Linear interpolation. */
export const mix = (from: number, to: number, t: number) => from + (to - from) * t;

/** 0 at `from`, 1 at `to`, and a cubic ease between. `from` may be the greater one. */
export function smoothstep(from: number, to: number, value: number): number {
  const t = clamp((value - from) / (to - from));
  return t * t * (3 - 2 * t);
}

/** The quintic ease of gradient noise: its first and second derivatives are 0 at both ends. */
export const fade = (t: number) => t * t * t * (t * (t * 6 - 15) + 10);
