/*
 * Changes a plate's `light` in place to add weather: one function veils the sky in fog, the other
 * draws lightning and then rain or snow over it. Lightning reads `distance` to stay behind the
 * land, so the land has to be painted before. Bolt and drops share one random sequence, so a
 * change in how many numbers the bolt takes also moves the drops.
 */
import { clamp, randomNumbers, smoothstep } from '../../model/noise.ts';
import type { Atmosphere } from './atmosphere.ts';
import { mix, type Random } from './textures.ts';
import { brightness, visitSpot, type Plate } from './view.ts';

/** Everything that is in the air between the camera and the land. */
export function paintFalling(plate: Plate, air: Atmosphere, seed: number): void {
  const random = randomNumbers(seed + 700);
  if (air.lightning) strike(plate, air, random);
  if (air.falling === 'rain') rain(plate, air, random);
  if (air.falling === 'snow') snow(plate, air, random);
}

/** Fog swallows the sky too: all of it at the horizon, less overhead. */
export function fogSky({ view, light }: Plate, air: Atmosphere): void {
  for (let y = 0; y < view.horizon; y++) {
    const up = (view.horizon - y) / view.focal;
    // A sight of 3000 or less gives the full veil, 9000 or more gives none.
    const veil = Math.exp(-up * 1.9) * smoothstep(9000, 3000, air.sight);
    if (veil < 0.01) continue;
    for (let at = y * view.width * 3; at < (y + 1) * view.width * 3; at++) {
      light[at]! += (air.air[at % 3]! - light[at]!) * veil;
    }
  }
}

const glowOf = (air: Atmosphere): number => brightness(air.ambient) + brightness(air.horizon) * 0.6;

function rain({ view, light }: Plate, air: Atmosphere, random: Random): void {
  const { width, height } = view;
  const glow = glowOf(air);
  const slant = 0.16;
  for (let drop = 0; drop < width * 2.6; drop++) {
    // The power favours small values, so most drops are far away: short, thin and faint.
    const near = random() ** 2.4;
    const length = height * mix(0.012, 0.085, near);
    // Streaks lean to the left on their way down, so some start beyond the right edge to fill that
    // side.
    const startX = random() * width * 1.2;
    const startY = (random() * 1.1 - 0.1) * height;
    const strength = glow * mix(0.05, 0.2, near) * (0.5 + random() * 0.5);
    const thick = Math.max(1, Math.round((near * height) / 800));
    for (let step = 0; step < length; step++) {
      const y = Math.floor(startY + step);
      const x = startX - step * slant;
      const left = Math.floor(x);
      if (y < 0 || y >= height || left < 0 || left + thick >= width) continue;
      const bright = strength * Math.sin((step / length) * Math.PI);
      for (let column = 0; column <= thick; column++) {
        // Spreads the streak over `thick` + 1 pixels by overlap: at x = 10.3 with `thick` 1, pixel
        // 10 gets 0.7 and pixel 11 gets 0.3.
        const share = column === 0 ? 1 - (x - left) : column === thick ? x - left : 1;
        for (let k = 0; k < 3; k++)
          light[(y * width + left + column) * 3 + k]! += bright * share * (0.92 + k * 0.06);
      }
    }
  }
}

function snow({ view, light }: Plate, air: Atmosphere, random: Random): void {
  const { width, height } = view;
  const glow = glowOf(air) * 1.15;
  for (let flake = 0; flake < width * 2.4; flake++) {
    const near = random() ** 7;
    const radius = height * mix(0.0009, 0.0075, near);
    const centreX = random() * width;
    const centreY = random() * height;
    const strength = mix(0.8, 0.3, near) * (0.4 + random() * 0.6);
    visitSpot(view, centreX, centreY, radius + 1, (pixel, away) => {
      // Blends towards the glow instead of adding, so a flake can also darken a brighter sky. With
      // radius 1 the share falls from full at 0.4 pixels to zero at 1.7.
      const share = strength * clamp((radius + 0.7 - away) / (0.8 + radius * 0.5));
      for (let at = pixel * 3; at < pixel * 3 + 3; at++) light[at]! += (glow - light[at]!) * share;
    });
  }
}

/** A bolt of lightning that forks on its way down, and lights the cloud that it comes from. */
function strike({ view, light, distance }: Plate, air: Atmosphere, random: Random): void {
  const { width, height, horizon } = view;
  const glow = glowOf(air);
  const startX = width * (0.66 + random() * 0.14);
  const startY = horizon * (0.22 + random() * 0.08);
  const shine = (x: number, y: number, radius: number, strength: number) =>
    visitSpot(view, x, y, radius, (pixel, away) => {
      // Sky has depth 0; whatever has a depth hides the bolt.
      if (distance[pixel]! > 0) return;
      const share = strength * clamp(1 - away / radius) ** 2;
      light[pixel * 3]! += share * 0.82;
      light[pixel * 3 + 1]! += share * 0.86;
      light[pixel * 3 + 2]! += share * 1.12;
    });
  shine(startX, startY, height * 0.34, glow * 0.9);
  // Walks down row by row, with spots that overlap into a line. `sway` changes at about one row in
  // 17, around the steady `drift`. Only a strength above 0.5 forks, and a branch gets 0.45, so the
  // recursion ends after one level.
  const fork = (fromX: number, fromY: number, toY: number, drift: number, strength: number): void => {
    let x = fromX;
    let sway = drift;
    for (let y = fromY; y < toY; y++) {
      if (random() < 0.06) sway = drift + (random() - 0.5) * 2.6;
      x += sway * 0.6;
      shine(x, y, Math.max(1.6, (height / 560) * strength), glow * 9 * strength);
      if (strength > 0.5 && random() < 0.012) {
        fork(x, y, y + (toY - y) * (0.2 + random() * 0.4), drift + (random() - 0.5) * 2.4, strength * 0.45);
      }
    }
  };
  fork(startX, startY, horizon, (random() - 0.6) * 0.3, 1);
}
