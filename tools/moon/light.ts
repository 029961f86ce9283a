import { clamp, smoothstep } from '../../gateway/model/math.ts';
import { dot, normalize, type Vector } from './vector.ts';

/** The side of the moon that faces us, in rows of square pixels. */
export type Surface = {
  size: number;
  /** Of the moon, in pixels. */
  radius: number;
  /** How bright the ground is, from 0 to about 1. */
  albedo: Float32Array;
  /** In radii of the moon. */
  height: Float32Array;
};

/** What the sunlit earth sends back: enough to see the whole ball. */
const EARTHSHINE = 0.1;
const EXPOSURE = 0.8;

/** The moon in the light of a sun that has gone round it by an angle, from behind the moon at 0. */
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
      // At the very edge there is nothing to compare with on the other side.
      const relief = (radius / 2) * smoothstep(0.05, 0.25, point[2]);
      const slopeX = (height[index + 1]! - height[index - 1]!) * relief;
      const slopeY = (height[index + size]! - height[index - size]!) * relief;
      // Only what lies along the ground tilts it.
      const outward = slopeX * x + slopeY * y;
      const ground = normalize([
        point[0] - slopeX + outward * point[0],
        point[1] - slopeY + outward * point[1],
        point[2] + outward * point[2],
      ]);
      const toSun = Math.max(0, dot(ground, sun));
      // Dust sends light back to where it comes from: a full moon is as bright at its edge as in the middle.
      const dusty = (2 * toSun) / (toSun + Math.max(ground[2], 0.05));
      const day = dot(point, sun);
      // Low hills throw long shadows: behind the edge of the day next to nothing reaches the light.
      const light = Math.min(dusty, 1.2) * smoothstep(-0.06, 0.13, day) * (0.68 + 0.32 * Math.max(0, day));
      const brightness = albedo[index]! * (light * EXPOSURE + EARTHSHINE);
      const tone = clamp(brightness) ** 0.85 * 255;
      pixels.set([tone, tone, tone, 255], index * 4);
    }
  return pixels;
}
