// Draws the pictures of the application's empty states.
//   node tools/assets/draw-illustrations.ts

import { mkdir } from 'node:fs/promises';
import sharp from 'sharp';

/** Hills under a low sun, with a pin on one of them. Works on light and dark backgrounds. */
const noPlaces = `
  <svg xmlns="http://www.w3.org/2000/svg" width="400" height="400" viewBox="0 0 100 100">
    <defs>
      <linearGradient id="sky" x1="0" y1="1" x2="0.5" y2="0">
        <stop offset="0" stop-color="#dcdcff"/><stop offset="1" stop-color="#93a4ff"/>
      </linearGradient>
      <linearGradient id="sun" x1="0" y1="1" x2="1" y2="0">
        <stop offset="0" stop-color="#ffb52e"/><stop offset="1" stop-color="#ffdf5c"/>
      </linearGradient>
      <linearGradient id="pin" x1="0" y1="1" x2="1" y2="0">
        <stop offset="0" stop-color="#6a1fe6"/><stop offset="1" stop-color="#a06bff"/>
      </linearGradient>
      <clipPath id="globe"><circle cx="50" cy="50" r="46"/></clipPath>
    </defs>
    <g clip-path="url(#globe)">
      <rect width="100" height="100" fill="url(#sky)"/>
      <circle cx="74" cy="34" r="10" fill="url(#sun)"/>
      <path d="M16 38a6 6 0 0 1 1-11.900a8.500 8.500 0 0 1 16-1.600a6.800 6.800 0 0 1 1.500 13.500z" fill="#ffffff" opacity="0.9"/>
      <path d="M0 66C16 52 30 52 46 62S80 58 100 52V100H0z" fill="#8fd3b5"/>
      <path d="M0 80C22 66 44 68 62 74S88 74 100 70V100H0z" fill="#4fae8c"/>
    </g>
    <ellipse cx="48" cy="74" rx="8" ry="2.400" fill="#1d5b48" opacity="0.45"/>
    <path d="M48 74C40 62 34.500 55.500 34.500 47.500a13.500 13.500 0 0 1 27 0C61.500 55.500 56 62 48 74z" fill="url(#pin)"/>
    <circle cx="48" cy="47.500" r="5.200" fill="#ffffff"/>
  </svg>`;

/**
 * The key is the name of the file written. Each drawing carries its own pixel size, so the loop
 * needs nothing but the markup; here 100 units become 400 pixels, four for each unit.
 */
const pictures: Record<string, string> = { 'no-places.png': noPlaces };

// Needed before the loop, because sharp does not create missing folders.
await mkdir('assets/illustrations', { recursive: true });
// Pictures are written one after another, and a failure ends the script before the later ones.
for (const [name, svg] of Object.entries(pictures)) {
  // The markup goes in as a buffer, since sharp would take a string for the path of a file. The
  // area outside the round clip has no background and stays transparent.
  await sharp(Buffer.from(svg)).png({ palette: true }).toFile(`assets/illustrations/${name}`);
}
