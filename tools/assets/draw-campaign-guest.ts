// Draws the guest of the summer campaign: cut out for the card, and on a landscape for the sheet.
//   node tools/assets/draw-campaign-guest.ts

import { mkdir } from 'node:fs/promises';
import sharp from 'sharp';

/** Head and shoulders in a square of 100 units. The light comes from the upper right. */
const guest = `
  <path d="M10 101C12 88 24 79 40 75h20c16 4 28 13 30 26z" fill="#3a2bb0"/>
  <path d="M10 101C12 88 24 79 40 75l4 2c-12 7-17 14-18 24z" fill="#2c1f92"/>
  <path d="M40 60h20v15c0 7-4 13-10 17c-6-4-10-10-10-17z" fill="#d98d63"/>
  <path d="M40 66c6 7 14 7 20 0v6c-5 6-15 6-20 0z" fill="#b96f4c"/>
  <path d="M39 73l11 20l-7 8l-12-23zM61 73l-11 20l7 8l12-23z" fill="#5a49dd"/>
  <path d="M33 45c-5-1-6 9 1 10zM67 45c5-1 6 9-1 10z" fill="#d98d63"/>
  <path d="M33 28h34v22c0 12-8 20-17 20s-17-8-17-20z" fill="#eba77b"/>
  <path d="M33 34h6c-2 16 1 29 11 36c-9 0-17-8-17-20z" fill="#de966a"/>
  <path d="M32 46c-5-9-4-19 3-24c3-8 13-11 19-7c8-3 16 3 16 10c4 6 2 14-2 21l-2-9c-8 1-14-1-18-5c-3 4-8 6-13 6z" fill="#33202c"/>
  <path d="M54 15c8-3 16 3 16 10c4 6 2 14-2 21l-2-9c1-9-4-17-12-22z" fill="#432b39"/>
  <g fill="#1c1733">
    <rect x="35" y="42" width="13.500" height="10.500" rx="5"/>
    <rect x="51.500" y="42" width="13.500" height="10.500" rx="5"/>
    <path d="M33 43.500h34v2h-34z"/>
  </g>
  <path d="M44 43.500l3 0l-6 8l-3-.600zM60.500 43.500l3 0l-6 8l-3-.600z" fill="#8f83ff" opacity="0.700"/>
  <path d="M50 52c1.500 2 1.500 4-.500 4.500" stroke="#c97f57" stroke-width="1.200" stroke-linecap="round" fill="none"/>
  <path d="M43.500 60c4 4 9 4 13 0c-1.500 6-11.500 6-13 0z" fill="#ffffff"/>
`;

/**
 * The landscape fills the same square of 100 units as the guest and must come first in the markup,
 * since later shapes cover earlier ones. The sun stands at the upper right, where the light on the
 * guest comes from. The path of the land runs from 78 at the left edge to 70 at the right and
 * closes along the bottom.
 */
const scene = `
  <defs>
    <linearGradient id="sky" x1="0" y1="1" x2="0.400" y2="0">
      <stop offset="0" stop-color="#ffd9b0"/><stop offset="1" stop-color="#93a4ff"/>
    </linearGradient>
  </defs>
  <rect width="100" height="100" fill="url(#sky)"/>
  <circle cx="78" cy="24" r="11" fill="#ffdf5c"/>
  <path d="M0 78C20 68 36 72 52 76S84 74 100 70V100H0z" fill="#8fd3b5"/>
`;

/** At 4x, for the densest screens. The cutout is cropped closer. */
const pictures = {
  'orlo-vantis.png': { size: 96 * 4, view: '0 0 100 100', drawing: scene + guest },
  'orlo-vantis-cutout.png': { size: 64 * 4, view: '10 11 80 80', drawing: guest },
};

// An existing folder is no error here. The path is relative, so the script has to be started from
// the root of the project.
await mkdir('assets/campaign', { recursive: true });
for (const [name, { size, view, drawing }] of Object.entries(pictures)) {
  // The view box does the cropping. The full picture shows 100 units on 384 pixels, 3.84 for each
  // unit. The cutout shows 80 units on 256 pixels, 3.2 for each: x from 10 to 90, exactly the
  // width of the shoulders, and y from 11 to 91, which cuts off the lowest part of the body.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="${view}">${drawing}</svg>`;
  // The palette limits the picture to 256 colors for a smaller file, and keeps the transparency
  // around the cutout.
  await sharp(Buffer.from(svg)).png({ palette: true }).toFile(`assets/campaign/${name}`);
}
