/*
 * Puts weather into a frame by changing its light values in place. `fogSky` veils the rows above
 * the horizon regardless of what they show, so it has to run before land is painted there.
 * `paintPrecipitation` comes last, and its effects draw from one seeded generator in a fixed
 * order, which makes a picture repeatable.
 */
import { clamp, mix, smoothstep } from '../../model/math.ts';
import { createRandom, type Random } from '../../model/noise.ts';
import type { Atmosphere } from './atmosphere.ts';
import { brightness, forEachPixelInRadius, type FrameBuffer } from './frame-buffer.ts';

/** Rain, snow and lightning, in front of the finished scene. */
export function paintPrecipitation(frame: FrameBuffer, atmosphere: Atmosphere, seed: number): void {
  const random = createRandom(seed + 700);
  if (atmosphere.lightning) paintLightning(frame, atmosphere, random);
  if (atmosphere.precipitation === 'rain') paintRain(frame, atmosphere, random);
  if (atmosphere.precipitation === 'snow') paintSnow(frame, atmosphere, random);
}

/** Fog hides the sky too: completely at the horizon, less overhead. */
export function fogSky({ view, light }: FrameBuffer, atmosphere: Atmosphere): void {
  for (let y = 0; y < view.horizon; y++) {
    const up = (view.horizon - y) / view.focal;
    // The edges are reversed, so the fog is full up to a visibility of 3000 and gone from 9000 on.
    // In full fog the share is 1 at the horizon and exp(-1.9) = 0.15 at 45 degrees up.
    const fog = Math.exp(-up * 1.9) * smoothstep(9000, 3000, atmosphere.visibility);
    if (fog < 0.01) continue;
    for (let at = y * view.width * 3; at < (y + 1) * view.width * 3; at++) {
      light[at]! += (atmosphere.haze[at % 3]! - light[at]!) * fog;
    }
  }
}

/**
 * Drops, flakes and bolts take their brightness from the surroundings, so they dim along with the
 * scene.
 */
const glowOf = (atmosphere: Atmosphere): number =>
  brightness(atmosphere.ambient) + brightness(atmosphere.horizon) * 0.6;

function paintRain({ view, light }: FrameBuffer, atmosphere: Atmosphere, random: Random): void {
  const { width, height } = view;
  const glow = glowOf(atmosphere);
  const slant = 0.16;
  for (let drop = 0; drop < width * 2.6; drop++) {
    // The power favours far drops, which are short and faint: 0.5 becomes 0.19.
    const near = random() ** 2.4;
    const length = height * mix(0.012, 0.085, near);
    const startX = random() * width * 1.2;
    const startY = (random() * 1.1 - 0.1) * height;
    const strength = glow * mix(0.05, 0.2, near) * (0.5 + random() * 0.5);
    const thick = Math.max(1, Math.round((near * height) / 800));
    for (let step = 0; step < length; step++) {
      const y = Math.floor(startY + step);
      const x = startX - step * slant;
      const left = Math.floor(x);
      // The loop below writes the column `left + thick` too. Past the right edge it would land in
      // the next row.
      if (y < 0 || y >= height || left < 0 || left + thick >= width) continue;
      const bright = strength * Math.sin((step / length) * Math.PI);
      for (let column = 0; column <= thick; column++) {
        // A streak between two pixels is shared out over `thick + 1` columns: x = 10.3 with a
        // thickness of 1 gives 0.7 to column 10 and 0.3 to column 11.
        const coverage = column === 0 ? 1 - (x - left) : column === thick ? x - left : 1;
        for (let k = 0; k < 3; k++)
          light[(y * width + left + column) * 3 + k]! += bright * coverage * (0.92 + k * 0.06);
      }
    }
  }
}

function paintSnow({ view, light }: FrameBuffer, atmosphere: Atmosphere, random: Random): void {
  const { width, height } = view;
  const glow = glowOf(atmosphere) * 1.15;
  for (let flake = 0; flake < width * 2.4; flake++) {
    const near = random() ** 7;
    const radius = height * mix(0.0009, 0.0075, near);
    const centreX = random() * width;
    const centreY = random() * height;
    const strength = mix(0.8, 0.3, near) * (0.4 + random() * 0.6);
    forEachPixelInRadius(view, centreX, centreY, radius + 1, (pixel, away) => {
      // With a radius of 2 the flake is at full strength up to 0.9 pixels from its centre, and
      // fades to nothing at 2.7.
      const coverage = strength * clamp((radius + 0.7 - away) / (0.8 + radius * 0.5));
      // Blending towards the glow, unlike the adding done for rain, lets flakes look darker than a
      // bright background.
      for (let at = pixel * 3; at < pixel * 3 + 3; at++) light[at]! += (glow - light[at]!) * coverage;
    });
  }
}

/** A bolt of lightning that forks on its way down, and lights the cloud that it comes from. */
function paintLightning(
  { view, light, distance }: FrameBuffer,
  atmosphere: Atmosphere,
  random: Random,
): void {
  const { width, height, horizon } = view;
  const glow = glowOf(atmosphere);
  const startX = width * (0.66 + random() * 0.14);
  const startY = horizon * (0.22 + random() * 0.08);
  const addGlow = (x: number, y: number, radius: number, strength: number) =>
    forEachPixelInRadius(view, x, y, radius, (pixel, away) => {
      // Pixels that have a distance are skipped, which keeps the bolt and its glow behind the
      // things painted there.
      if (distance[pixel]! > 0) return;
      const coverage = strength * clamp(1 - away / radius) ** 2;
      light[pixel * 3]! += coverage * 0.82;
      light[pixel * 3 + 1]! += coverage * 0.86;
      light[pixel * 3 + 2]! += coverage * 1.12;
    });
  addGlow(startX, startY, height * 0.34, glow * 0.9);
  const fork = (fromX: number, fromY: number, toY: number, drift: number, strength: number): void => {
    let x = fromX;
    let sway = drift;
    for (let y = fromY; y < toY; y++) {
      if (random() < 0.06) sway = drift + (random() - 0.5) * 2.6;
      x += sway * 0.6;
      addGlow(x, y, Math.max(1.6, (height / 560) * strength), glow * 9 * strength);
      // A side branch starts at a strength of 0.45, below this limit, so branches do not fork
      // again and the recursion ends after one level.
      if (strength > 0.5 && random() < 0.012) {
        fork(x, y, y + (toY - y) * (0.2 + random() * 0.4), drift + (random() - 0.5) * 2.4, strength * 0.45);
      }
    }
  };
  fork(startX, startY, horizon, (random() - 0.6) * 0.3, 1);
}
