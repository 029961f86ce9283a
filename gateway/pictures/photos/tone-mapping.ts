/*
 * Turns a frame's linear light into bytes in two passes. The first spreads highlights into their
 * surroundings and writes the result back into the frame's own light array, so a second call on
 * the same frame would add bloom again. The second scales each pixel by exposure, filter and
 * vignette, then looks its channels up in a precomputed film curve.
 */
import { clamp, smoothstep } from '../../model/math.ts';
import { createRandom } from '../../model/noise.ts';
import { type FrameBuffer } from './frame-buffer.ts';

/**
 * Converts linear light to 8-bit RGB: bloom, auto-exposure, vignette, a filmic curve and grain. `topFilter` is the
 * strength of a graduated filter at the top edge, in stops.
 */
export function toneMap(frame: FrameBuffer, exposure: number, topFilter = 0): Buffer {
  const { view, light } = frame;
  addBloom(frame);
  // Measured after the bloom, so the added glow counts towards the exposure.
  const gain = exposure / logAverageLuminance(light);
  // The fixed seed gives the same grain, and so the same bytes, for the same frame.
  const random = createRandom(1);
  const bytes = Buffer.allocUnsafe(light.length);
  for (let y = 0, at = 0; y < view.height; y++) {
    const down = y / view.height - 0.5;
    // One stop halves the light: a topFilter of 1 gives a factor of 0.5 at the top edge and 1 from
    // 55% of the height down.
    const filter = 2 ** (-topFilter * filterDensity(y / view.height));
    for (let x = 0; x < view.width; x++, at += 3) {
      const aside = x / view.width - 0.5;
      const vignette = filter * (1 - 0.34 * (aside * aside + down * down));
      const r = light[at]! * gain * vignette;
      const g = light[at + 1]! * gain * vignette;
      const b = light[at + 2]! * gain * vignette;
      const luminance = r * 0.25 + g * 0.65 + b * 0.1;
      const grain = (random() - 0.5) * 2.6;
      // The curve yields 2 to 253 and the grain adds at most 1.3 either way, so the sum stays
      // within a byte and cannot wrap around. Sharing one grain value across the channels varies
      // brightness rather than hue.
      bytes[at] = tone(luminance + (r - luminance) * 1.12) + grain;
      bytes[at + 1] = tone(luminance + (g - luminance) * 1.12) + grain;
      bytes[at + 2] = tone(luminance + (b - luminance) * 1.12) + grain;
    }
  }
  return bytes;
}

/** Full behind the place name, fading out towards the horizon. */
function filterDensity(fromTop: number): number {
  return 1 - smoothstep(0.1, 0.55, fromTop);
}

/** A lookup table of the filmic curve with gamma, indexed by the square root of linear light. */
const filmCurve = Uint8Array.from({ length: 4096 }, (_, i) => {
  // Squaring the index spends more entries on dark tones: light 2, a quarter of the maximum of 8,
  // already sits halfway through the table.
  const light = (i / 4095) ** 2 * 8;
  const film = (light * (2.51 * light + 0.03)) / (light * (2.43 * light + 0.59) + 0.14);
  return 2 + Math.round(clamp(film) ** (1 / 2.2) * 251);
});

const tone = (light: number): number => filmCurve[Math.floor(Math.sqrt(clamp(light, 0, 8) / 8) * 4095)]!;

function logAverageLuminance(light: Float32Array): number {
  let sum = 0;
  let count = 0;
  for (let i = 0; i < light.length; i += 3 * 97) {
    // Averaging logarithms keeps a few bright pixels from dominating: 0.01 and 1 average to 0.1.
    // The small constant keeps the logarithm of black finite, and the step of 3 * 97 lands on a
    // red value each time.
    sum += Math.log(1e-4 + light[i]! * 0.25 + light[i + 1]! * 0.65 + light[i + 2]! * 0.1);
    count++;
  }
  return Math.exp(sum / count);
}

const BLOOM_DOWNSCALE = 8;

/** Blurs the highlights at a lower resolution and adds them back. */
function addBloom({ view, light }: FrameBuffer): void {
  const width = Math.ceil(view.width / BLOOM_DOWNSCALE);
  const height = Math.ceil(view.height / BLOOM_DOWNSCALE);
  // Light above five times the average glows, and the cap of twelve thresholds below limits what
  // one very bright pixel can add.
  const threshold = logAverageLuminance(light) * 5;
  const bloom = new Float32Array(width * height * 3);
  for (let y = 0; y < view.height; y++) {
    for (let x = 0; x < view.width; x++) {
      const from = (y * view.width + x) * 3;
      const to = (Math.floor(y / BLOOM_DOWNSCALE) * width + Math.floor(x / BLOOM_DOWNSCALE)) * 3;
      for (let k = 0; k < 3; k++)
        bloom[to + k]! += Math.max(0, Math.min(light[from + k]!, threshold * 12) - threshold);
    }
  }
  for (const radius of [2, 4, 9]) boxBlur(bloom, width, height, radius);
  for (let y = 0; y < view.height; y++) {
    // Stopping just short of the last row leaves a row below to blend with: for height 100, row
    // ends at 98.999 and top at 98.
    const row = Math.min(y / BLOOM_DOWNSCALE, height - 1.001);
    const top = Math.floor(row);
    for (let x = 0; x < view.width; x++) {
      const column = Math.min(x / BLOOM_DOWNSCALE, width - 1.001);
      const left = Math.floor(column);
      const u = column - left;
      const v = row - top;
      for (let k = 0; k < 3; k++) {
        const at = (top * width + left) * 3 + k;
        const upper = bloom[at]! * (1 - u) + bloom[at + 3]! * u;
        const lower = bloom[at + width * 3]! * (1 - u) + bloom[at + width * 3 + 3]! * u;
        // A coarse cell holds the sum of up to 64 pixels, so dividing by 8 ** 2 turns it back into
        // an average.
        light[(y * view.width + x) * 3 + k]! += ((upper * (1 - v) + lower * v) / BLOOM_DOWNSCALE ** 2) * 0.3;
      }
    }
  }
}

function boxBlur(data: Float32Array, width: number, height: number, radius: number): void {
  const blurLine = (start: number, stride: number, length: number) => {
    // The copy is needed because results overwrite data while the window still has to subtract the
    // old values.
    const line = Float32Array.from({ length }, (_, i) => data[start + i * stride]!);
    let sum = 0;
    for (let i = -radius; i < length + radius; i++) {
      // A running sum makes the cost independent of the radius. With radius 2, the sum at i = 0
      // holds elements 0 to 2; positions outside the line count as 0, so light fades at the
      // borders.
      sum += line[i + radius] ?? 0;
      sum -= line[i - radius - 1] ?? 0;
      if (i >= 0 && i < length) data[start + i * stride] = sum / (radius * 2 + 1);
    }
  };
  for (let k = 0; k < 3; k++) {
    for (let y = 0; y < height; y++) blurLine(y * width * 3 + k, 3, width);
    for (let x = 0; x < width; x++) blurLine(x * 3 + k, width * 3, height);
  }
}
