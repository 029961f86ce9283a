import { clamp, mix, smoothstep } from '../../model/math.ts';
import type { Atmosphere } from './atmosphere.ts';
import { brightness, type Colour, type FrameBuffer } from './frame-buffer.ts';
import type { Field } from './land.ts';
import { fractalNoise, sample } from './textures.ts';

export type Water = {
  /** The colours of deep water, and of shallow water near the shore. */
  deep: Colour;
  shallow: Colour;
  /** Steepness of the waves: a pond has 0.02, the open sea 0.1. */
  waves: number;
  /** How far surf runs from the shore, in metres of depth. */
  surf: number;
};

const ripples = fractalNoise({ seed: 51, size: 512, cells: 16, octaves: 5, gain: 0.6 });
const foamNoise = fractalNoise({ seed: 52, size: 512, cells: 32, octaves: 4, gain: 0.6 });

/** Screen-space reflection of the image above the horizon, perturbed by the slope of the waves. */
export function paintWater(
  { view, light, distance }: FrameBuffer,
  water: Water,
  ground: Field,
  cameraHeight: number,
  atmosphere: Atmosphere,
): void {
  const { width, height, horizon, focal } = view;
  const first = Math.ceil(horizon);
  const reflectable = light.slice(0, first * width * 3);
  const daylight = brightness(atmosphere.ambient) + brightness(atmosphere.sun) * atmosphere.direct * 0.4;
  for (let y = first; y < height; y++) {
    const down = (y + 0.5 - horizon) / focal;
    const away = cameraHeight / down;
    // Far away a single row covers many waves: there they blend into an even roughness.
    const metresPerRow = away / focal / down;
    const small = clamp(1.6 / metresPerRow) * 0.5;
    const large = clamp(14 / metresPerRow);
    for (let x = 0; x < width; x++) {
      const at = y * width + x;
      if (distance[at]! > 0 && distance[at]! < away) continue;
      const right = ((x - width / 2) / focal) * away;
      const tilt =
        (sample(ripples, right * 1.1, away * 2.9) * small +
          sample(ripples, right * 0.17 + 70, away * 0.43) * large) *
        water.waves;
      const sway =
        (sample(ripples, right * 1.1 + 200, away * 2.9) * small +
          sample(ripples, right * 0.17 + 270, away * 0.43) * large) *
        water.waves;
      const column = clamp(Math.round(x + sway * focal * 0.6), 0, width - 1);
      const blur = water.waves * (0.1 + 0.3 * (1 - small * 2));
      const fresnel = 0.03 + 0.97 * (1 - clamp(down + tilt, 0.01, 1)) ** 5;
      const depth = -ground(right, away);
      const clearness = water.surf > 0 ? smoothstep(water.surf * 4, 0, depth) : 0;
      const foam = water.surf > 0 ? foamAt(right, away, depth, water.surf) : 0;
      for (let k = 0; k < 3; k++) {
        let reflected = 0;
        for (let tap = -1; tap <= 1; tap++) {
          const up = Math.abs(down + 2 * (tilt + tap * blur));
          const row = Math.max(0, first - 1 - Math.floor(up * focal));
          reflected += reflectable[(row * width + column) * 3 + k]!;
        }
        const body = mix(water.deep[k]!, water.shallow[k]!, clearness) * daylight;
        light[at * 3 + k] = mix(mix(body, reflected / 3, fresnel), daylight * 0.85, foam);
      }
      distance[at] = away;
    }
  }
}

/** Lines of surf that follow the shore. */
function foamAt(right: number, away: number, depth: number, surf: number): number {
  const foamPattern = sample(foamNoise, right * 0.9, away * 0.9);
  const phase = depth / surf + sample(ripples, right * 0.08, away * 0.08) * 0.8;
  const along = phase - Math.floor(phase);
  const line = smoothstep(0.32, 0, along) * smoothstep(2.6, 0.4, phase);
  return clamp(line * (0.75 + foamPattern * 2.4) + smoothstep(surf * 0.22, 0, depth) * 0.9);
}
