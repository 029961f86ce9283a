// Renders the moon as seen from the northern hemisphere, once for each day of the lunar month.
//   node tools/moon/draw-moon.ts

import { mkdir } from 'node:fs/promises';
import sharp from 'sharp';
import { toPalette } from './palette.ts';
import { shade, type Surface } from './shading.ts';
import { drawSurface } from './surface.ts';

const FOLDER = 'assets/moon';
const PHOTO_COUNT = 30;
const SYNODIC_MONTH_DAYS = 29.53;
/** Twice the size of the largest moon on screen. */
const SIZE = 400;
const SUPERSAMPLING = 2;

const square = (size: number) => ({ raw: { width: size, height: size, channels: 4 as const } });

async function drawPhoto(surface: Surface, age: number) {
  // Each image shows the phase at the middle of its day.
  const pixels = shade(surface, ((age + 0.5) / SYNODIC_MONTH_DAYS) * 2 * Math.PI);
  const resized = await sharp(pixels, square(surface.size)).resize(SIZE).raw().toBuffer();
  await sharp(toPalette(resized), square(SIZE))
    .png({ palette: true, dither: 0, effort: 10, compressionLevel: 9 })
    .toFile(`${FOLDER}/moon-${String(age).padStart(2, '0')}.png`);
}

const surface = drawSurface(SIZE * SUPERSAMPLING);
await mkdir(FOLDER, { recursive: true });
for (let age = 0; age < PHOTO_COUNT; age += 1) await drawPhoto(surface, age);
