import { clamp, smoothstep } from '../../gateway/model/math.ts';
import { dot, normalize, type Vector } from './vector.ts';

/** The near side as square, row-major maps. */
export type Surface = {
  size: number;
  /** Of the moon, in pixels. */
  radius: number;
  /** From 0 to about 1. */
  albedo: Float32Array;
  /** In radii of the moon. */
  height: Float32Array;
};

/** Enough to make the night side visible. */
const EARTHSHINE = 0.1;
const EXPOSURE = 0.8;

/** Renders RGBA pixels for a phase angle in radians, where 0 is the new moon. */
export function shade({ size, radius, albedo, height }: Surface, phase: number): Buffer {
  const sun: Vector = [Math.sin(phase), 0, -Math.cos(phase)];
  const pixels = Buffer.alloc(size * size * 4);
  const half = size / 2;
  for (let row = 0; row < size; row += 1)
    for (let column = 0; column < size; column += 1) {
      const [x, y] = [(column + 0.5 - half) / radius, (row + 0.5 - half) / radius];
      const fromCenter = Math.hypot(x, y);
      if (fromCenter >= 1) continue;
      const index = row * size + column;
      const point: Vector = [x, y, Math.sqrt(1 - fromCenter * fromCenter)];
      // Fades the relief at the limb, where the gradient would read outside the disc.
      const relief = (radius / 2) * smoothstep(0.05, 0.25, point[2]);
      const slopeX = (height[index + 1]! - height[index - 1]!) * relief;
      const slopeY = (height[index + size]! - height[index - size]!) * relief;
      // Only the tangential part of the gradient tilts the normal.
      const outward = slopeX * x + slopeY * y;
      const normal = normalize([
        point[0] - slopeX + outward * point[0],
        point[1] - slopeY + outward * point[1],
        point[2] + outward * point[2],
      ]);
      const cosIncidence = Math.max(0, dot(normal, sun));
      // The Lommel-Seeliger law: regolith scatters backwards, so a full moon has no limb darkening.
      const reflectance = (2 * cosIncidence) / (cosIncidence + Math.max(normal[2], 0.05));
      const sunHeight = dot(point, sun);
      // Approximates self-shadowing: almost no light reaches beyond the terminator.
      const light =
        Math.min(reflectance, 1.2) *
        smoothstep(-0.06, 0.13, sunHeight) *
        (0.68 + 0.32 * Math.max(0, sunHeight));
      const brightness = albedo[index]! * (light * EXPOSURE + EARTHSHINE);
      const tone = clamp(brightness) ** 0.85 * 255;
      pixels.set([tone, tone, tone, 255], index * 4);
    }
  return pixels;
}
