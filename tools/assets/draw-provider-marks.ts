// Renders the weather provider's name in the application's display font, once for each theme.
//   node tools/assets/draw-provider-marks.ts

import { mkdir } from 'node:fs/promises';
import sharp from 'sharp';

const fontfile = 'node_modules/@expo-google-fonts/dm-sans/700Bold/DMSans_700Bold.ttf';
/** Four times the size in points, so that the largest text sizes stay sharp. */
const box = { width: 384, height: 56 };
/** Keeps the name a word's space away from the text before it. */
const MARGIN = 10;

const marks = { 'AccuWeather.png': 'white', 'AccuWeather-black.png': 'black' };

await mkdir('assets/icons', { recursive: true });
for (const [name, color] of Object.entries(marks)) {
  const text = `<span foreground="${color}">AccuWeather</span>`;
  await sharp({
    text: { text, font: 'DM Sans Bold', fontfile, rgba: true, ...box, width: box.width - 2 * MARGIN },
  })
    .resize({ ...box, fit: 'contain', withoutEnlargement: true, background: 'transparent' })
    .png({ palette: true })
    .toFile(`assets/icons/${name}`);
}
