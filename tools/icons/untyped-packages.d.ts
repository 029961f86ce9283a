declare module 'svg2ttf' {
  export default function svg2ttf(
    svgFont: string,
    options?: { ts?: number; description?: string; url?: string; copyright?: string },
  ): { buffer: Uint8Array };
}

declare module 'cubic2quad' {
  /** A cubic curve as quadratic ones: a start, then a control point and an end for each. */
  export default function cubic2quad(
    ...curve: [
      x1: number,
      y1: number,
      c1x: number,
      c1y: number,
      c2x: number,
      c2y: number,
      x2: number,
      y2: number,
      error: number,
    ]
  ): number[];
}
