/*
 * Develops a plate of linear light into RGB bytes, three to a pixel. The glare goes first and is
 * added to the plate's own light, so the exposure is measured with it, and developing one plate
 * twice would add it twice. Each pixel then passes through gain, top filter, darker corners, extra
 * saturation, film curve and grain.
 */
import { clamp, randomNumbers } from '../../model/noise.ts';
import { type Plate } from './view.ts';

/**
 * Turns light into a picture, as a film would: soft in the highlights, a little glare, a little grain.
 * `topFilter` is the strength of a graduated filter at the top edge, in stops.
 */
export function develop(plate: Plate, exposure: number, topFilter = 0): Buffer {
  const { view, light } = plate;
  addGlare(plate);
  const gain = exposure / typicalLight(light);
  const random = randomNumbers(1);
  const bytes = Buffer.allocUnsafe(light.length);
  for (let y = 0, at = 0; y < view.height; y++) {
    const down = y / view.height - 0.5;
    // With a `topFilter` of 1 the top tenth gets half the light, and nothing changes from 55%
    // down.
    const filter = 2 ** (-topFilter * filterDensity(y / view.height));
    for (let x = 0; x < view.width; x++, at += 3) {
      const aside = x / view.width - 0.5;
      const corner = filter * (1 - 0.34 * (aside * aside + down * down));
      const r = light[at]! * gain * corner;
      const g = light[at + 1]! * gain * corner;
      const b = light[at + 2]! * gain * corner;
      const grey = r * 0.25 + g * 0.65 + b * 0.1;
      const grain = (random() - 0.5) * 2.6;
      // A Buffer wraps around instead of clamping. `tone` yields 2 to 253 and the grain stays
      // within 1.3, so the sum can't leave the byte.
      bytes[at] = tone(grey + (r - grey) * 1.12) + grain;
      bytes[at + 1] = tone(grey + (g - grey) * 1.12) + grain;
      bytes[at + 2] = tone(grey + (b - grey) * 1.12) + grain;
    }
  }
  return bytes;
}

/** Full where the name of the place stands, and fading out smoothly towards the horizon. */
function filterDensity(fromTop: number): number {
  const fade = clamp((fromTop - 0.1) / 0.45);
  return 1 - fade * fade * (3 - 2 * fade);
}

/** From linear light to a byte, along the curve of a film. */
const filmCurve = Uint8Array.from({ length: 4096 }, (_, i) => {
  // Squaring the index gives the shadows finer steps, and `tone` undoes it with a square root.
  // Light 1 lands on entry 1447, which holds 229.
  const light = (i / 4095) ** 2 * 8;
  const film = (light * (2.51 * light + 0.03)) / (light * (2.43 * light + 0.59) + 0.14);
  return 2 + Math.round(clamp(film) ** (1 / 2.2) * 251);
});

const tone = (light: number): number => filmCurve[Math.floor(Math.sqrt(clamp(light, 0, 8) / 8) * 4095)]!;

/**
 * Geometric mean of the brightness of every 97th pixel, so a few bright spots hardly raise it. The
 * 1e-4 keeps the logarithm finite on black.
 */
function typicalLight(light: Float32Array): number {
  let sum = 0;
  let count = 0;
  for (let i = 0; i < light.length; i += 3 * 97) {
    sum += Math.log(1e-4 + light[i]! * 0.25 + light[i + 1]! * 0.65 + light[i + 2]! * 0.1);
    count++;
  }
  return Math.exp(sum / count);
}

const GLARE = 8;

/** Very bright spots spill over, as in every lens. */
function addGlare({ view, light }: Plate): void {
  const width = Math.ceil(view.width / GLARE);
  const height = Math.ceil(view.height / GLARE);
  const limit = typicalLight(light) * 5;
  const spill = new Float32Array(width * height * 3);
  for (let y = 0; y < view.height; y++) {
    for (let x = 0; x < view.width; x++) {
      const from = (y * view.width + x) * 3;
      const to = (Math.floor(y / GLARE) * width + Math.floor(x / GLARE)) * 3;
      for (let k = 0; k < 3; k++)
        spill[to + k]! += Math.max(0, Math.min(light[from + k]!, limit * 12) - limit);
    }
  }
  for (const radius of [2, 4, 9]) blur(spill, width, height, radius);
  for (let y = 0; y < view.height; y++) {
    // Stops short of the last cell, because the interpolation also reads the one below: 13 rows of
    // cells end at 11.999, so `top` is at most 11.
    const row = Math.min(y / GLARE, height - 1.001);
    const top = Math.floor(row);
    for (let x = 0; x < view.width; x++) {
      const column = Math.min(x / GLARE, width - 1.001);
      const left = Math.floor(column);
      const u = column - left;
      const v = row - top;
      for (let k = 0; k < 3; k++) {
        const at = (top * width + left) * 3 + k;
        const upper = spill[at]! * (1 - u) + spill[at + 3]! * u;
        const lower = spill[at + width * 3]! * (1 - u) + spill[at + width * 3 + 3]! * u;
        light[(y * view.width + x) * 3 + k]! += ((upper * (1 - v) + lower * v) / GLARE ** 2) * 0.3;
      }
    }
  }
}

/**
 * Running mean over 2 × `radius` + 1 cells, along rows and then columns. Cells outside count as 0,
 * so the glare weakens at the border.
 */
function blur(data: Float32Array, width: number, height: number, radius: number): void {
  const slide = (start: number, stride: number, length: number) => {
    // A copy, since the results overwrite `data` while the window still needs the old values.
    const line = Float32Array.from({ length }, (_, i) => data[start + i * stride]!);
    let sum = 0;
    for (let i = -radius; i < length + radius; i++) {
      sum += line[i + radius] ?? 0;
      sum -= line[i - radius - 1] ?? 0;
      if (i >= 0 && i < length) data[start + i * stride] = sum / (radius * 2 + 1);
    }
  };
  for (let k = 0; k < 3; k++) {
    for (let y = 0; y < height; y++) slide(y * width * 3 + k, 3, width);
    for (let x = 0; x < width; x++) slide(x * 3 + k, width * 3, height);
  }
}
