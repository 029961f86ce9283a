// Draws the moon as it looks from the northern half of the earth, once for each day of its month.
//   node tools/moon/draw-moon.ts

import { mkdir } from 'node:fs/promises';
import sharp from 'sharp';
import { shade, type Surface } from './light.ts';
import { toPalette } from './palette.ts';
import { drawSurface } from './surface.ts';

const FOLDER = 'assets/moon';
const PHOTO_COUNT = 30;
/** From one new moon to the next, in days. */
const MONTH = 29.53;
/** Twice the size of the largest moon on screen. */
const SIZE = 400;
/** Drawn larger and then reduced, for smooth edges. */
const DETAIL = 2;

const square = (size: number) => ({ raw: { width: size, height: size, channels: 4 as const } });

async function drawPhoto(surface: Surface, age: number) {
  // The moon of a day is the one in the middle of it.
  const pixels = shade(surface, ((age + 0.5) / MONTH) * 2 * Math.PI);
  const resized = await sharp(pixels, square(surface.size)).resize(SIZE).raw().toBuffer();
  await sharp(toPalette(resized), square(SIZE))
    .png({ palette: true, dither: 0, effort: 10, compressionLevel: 9 })
    .toFile(`${FOLDER}/moon-${String(age).padStart(2, '0')}.png`);
}

const surface = drawSurface(SIZE * DETAIL);
await mkdir(FOLDER, { recursive: true });
for (let age = 0; age < PHOTO_COUNT; age += 1) await drawPhoto(surface, age);
